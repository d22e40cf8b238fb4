/** What the desktop program needs of the system it runs on. */
export interface Platform {
  readonly isMac: boolean
  /** Whether a closed window can go on living in a tray; without one, closing it ends the program. */
  readonly hasTray: boolean
  /** Claims to be the one running instance. Another one running gets `data` instead, and the answer is false. */
  claimInstance(data: InstanceData, onSecond: (data: unknown) => void): Promise<boolean>
  createWindow(events: WindowEvents): Promise<AppWindow>
  createTray?(menu: { toggle(): void; open(): void; quit(): void }): { destroy(): void }
  /** A path that the operating system hands over while the program runs. */
  onOpenFile?(listener: (path: string) => void): void
  onActivate?(listener: () => void): void
  /** The program is about to end for another reason than its own menu (update, system shutdown). */
  onQuitting?(listener: () => void): void
  quit(): void
}

export interface InstanceData {
  myKey: 'zorvaClientInstance'
  /** The file named on the command line, with its whole path; empty without one. */
  filePath: string
}

export interface WindowEvents {
  store: PageStore
  /** Pressed keys of the program's table. */
  shortcuts: Record<string, (window: AppWindow) => void>
  /** Answers whether the window may close. */
  mayClose(window: AppWindow): boolean
  closed(): void
}

/** The page's road to the program's store. */
export interface PageStore {
  get(key: string): string | undefined
  set(key: string, value: string): void
  delete(key: string): void
}

export interface AppWindow {
  readonly visible: boolean
  /** Shows the window, brings it to the front and lists it in the task bar. */
  show(): void
  hide(): void
  destroy(): void
  reload(): void
  toggleDevTools(): void
  send(channel: string, payload: string): void
}
