/** What the desktop program installs in its own page before the page's scripts run. */
export interface HostBridge {
  store: {
    get(key: string): string | null | undefined
    set(key: string, value: string): void
    delete(key: string): void
  }
  updater: { downloadUpdate(): void; quitAndInstall(): void; saveDownloadSuccess(): void }
  hostEvents: { on(channel: string, listener: (payload: string) => void): void }
}

declare global {
  var hostBridge: HostBridge | undefined
}
