// Installs the page's road to the program. Only pages of the program's own scheme get it.
const { contextBridge, ipcRenderer } = require('electron')

if (location.protocol === 'app:') {
  contextBridge.exposeInMainWorld('hostBridge', {
    store: {
      get: (key) => ipcRenderer.sendSync('host-store-get', String(key)),
      set: (key, value) => ipcRenderer.send('host-store-set', String(key), String(value)),
      delete: (key) => ipcRenderer.send('host-store-delete', String(key)),
    },
    updater: {
      downloadUpdate: () => ipcRenderer.send('host-update-download'),
      quitAndInstall: () => ipcRenderer.send('host-update-install'),
      saveDownloadSuccess: () => ipcRenderer.send('host-update-postpone'),
    },
    hostEvents: {
      on: (channel, listener) => void ipcRenderer.on(channel, (_event, payload) => listener(payload)),
    },
  })
}
