/** Where there is no room beside its button, a pop-over lies over it: nothing of it is outside a small window. */
export const inWindow = {
  modifiers: [{ name: 'preventOverflow', options: { altAxis: true, tether: false, padding: 4 } }],
}
