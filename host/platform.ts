import type { AppUpdater } from 'electron-updater'

/** What the desktop program needs of the system it runs on. */
export interface Platform {
  /** Whether a closed window can go on living in a tray; without one, closing it ends the program. */
  readonly hasTray: boolean
  /**
   * Claims to be the one running instance. Another one running gets `data` instead, and the answer is false. With
   * the answer true the system is ready for windows.
   */
  claimInstance(data: InstanceData, onSecond: (data: unknown) => void): Promise<boolean>
  createWindow(events: WindowEvents): Promise<AppWindow>
  createTray?(menu: { toggle(): void; open(): void; quit(): void }): { destroy(): void }
  /** A path that the operating system hands over, also one from before the listener. */
  onOpenFile?(listener: (path: string) => void): void
  onActivate?(listener: () => void): void
  /** The system wants the program to end; the listener brings it to `quit`. */
  onQuitting?(listener: () => void): void
  /** Finds newer versions of the program; undefined where none are published. */
  updater?(): AppUpdater | undefined
  /** Ends the program, whose window is closed, with the downloaded update taking its place. */
  quitAndInstall?(): void
  quit(): void
}

export interface InstanceData {
  myKey: 'zorvaClientInstance'
  /** The file named on the command line, with its whole path; empty without one. */
  filePath: string
}

export interface WindowEvents {
  store: PageStore
  updater: UpdateRequests
  /** Pressed keys of the program's table. */
  shortcuts: Record<string, (window: AppWindow) => void>
  /** Answers whether the window may close. */
  mayClose(window: AppWindow): boolean
  /** The page has something that is not saved, and its user wants to stay. */
  stays(): void
  closed(): void
}

/** The page's road to the program's store. */
export interface PageStore {
  get(key: string): string | undefined
  set(key: string, value: string): void
  delete(key: string): void
}

/** What the page asks of the update client. */
export interface UpdateRequests {
  download(): void
  install(): void
  postpone(): void
}

export interface AppWindow {
  readonly visible: boolean
  /** Shows the window, brings it to the front and lists it in the task bar. */
  show(): void
  hide(): void
  /** Closes the window after its page has said what it still has to say. */
  close(): void
  reload(): void
  toggleDevTools(): void
  send(channel: string, payload: string): void
}
