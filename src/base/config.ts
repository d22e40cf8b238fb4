// Settings of the page. Those shared with the web service come from the service at run time: the script
// /config.js, loaded before the page's own, sets `window.zorvaConfig` to a record with any of the members
// below. What it leaves out comes from the build's environment (VITE_ and the name in capitals with
// underscores, such as VITE_SERVICE_URL), else from the defaults here. An empty setting hides or names
// what needs it.

export const configDefaults = {
  /** The web service's address; the endpoints' paths follow it. */
  serviceUrl: '/zorva',
  /** Signs the calls and encrypts single values: 16 letters and digits, the same in the service. */
  signKey: '',
  appId: 'webApp',
  /** The code-hosting service's authorize address with the program's client id, for signing in through it. */
  githubAuthUrl: '',
  /** A code to scan that leads to the service's account on the messaging platform, for signing in through it. */
  wechatSignInPicture: '',
  /** Where the pictures of guides and demos lie. */
  demoImageUrl: '/ad/images/demos/',
  /** Named as the author in generated code and in the archives that hold it. */
  generatedCodeAuthor: 'ZORVA',

  /** A service that finds pictures by a word (its "/api/search"), and the program's key there. */
  iconSearchAddress: '',
  iconSearchAppKey: '',

  /** How to reach the makers. */
  contactGroup: '',
  contactAccount: '',
  /** Codes to scan for the two */
  contactGroupPicture: '',
  contactAccountPicture: '',
  contactEmail: '',
  webSite: '',
  videoChannel: '',
  /** Codes to scan and a page, by which users can thank the makers. */
  wechatPayPicture: '',
  alipayPicture: '',
  paypalPicture: '',
  paypalUrl: '',
  /** The site's registration line and the public register that it stands in. */
  registration: '',
  registrationUrl: '',
}

export type Config = typeof configDefaults

/** Whether the page runs in the desktop program, which says so in its /config.js. */
export const isDesktopBuild = globalThis.zorvaConfig?.desktop === true

declare global {
  var zorvaConfig: (Partial<Config> & { desktop?: boolean }) | undefined
}

/** How the environment names a setting, behind VITE_ or ZORVA_. */
export const environmentName = (name: string) => name.replace(/[A-Z]/g, '_$&').toUpperCase()

export const config = Object.fromEntries(
  Object.entries(configDefaults).map(([name, value]) => [
    name,
    globalThis.zorvaConfig?.[name as keyof Config] ??
      import.meta.env?.[`VITE_${environmentName(name)}`] ??
      value,
  ]),
) as Config

/** The desktop program has the pictures with it. */
export const demoImageBase = () => (isDesktopBuild ? configDefaults : config).demoImageUrl
