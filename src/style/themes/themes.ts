/** Colours for a whole drawing. Laid over the style of a node, it gives that its look. */
export interface StyleTheme {
  /** Of the texts in nodes. */
  color: string
  fill: string
  border: { size: number; color: string; style: string }
  line: { color: string }
}

/** Text, fill and border; the lines, where they have another colour than the borders; `-` for nodes without border. */
const table = `
#000000 #ffffff #000000
#0061FF #FCF8F8 #5D61FF
#202611 #e3edcd #202611
#2d2a25 #fff2e2 #2d2a25
#1f1e02 #faf9de #1f1e02
#47180b #fde6e0 #47180b
#020624 #e9ebfe #020624
#06061c #eaeaef #06061c
#eefbf3 #22cb64 #22cb64
#eefbf3 #0b6f33 #0b6f33
#091638 #dce2f1 #091638
#eff1f6 #121215 #eff1f6 #4b4b5a -
#423f3f #efd7d7 #423f3f
#aa2e1d #c5e5c6 #aa2e1d
#6d1c87 #c3b2d4 #6d1c87
#a3212f #f3a6b8 #a3212f
#18357d #a0b3ce #18357d
#3d6c20 #61e232 #3d6c20
#eff1f6 #3a5790 #eff1f6 #84868d
#a5442b #f6f6a1 #a5442b
#1e3831 #c9eee5 #1e3831
#ced1e3 #243aad #1e3831 #243aad -
#eee8e7 #6e6e6f #eee8e7 #6e6e6f -
#484b53 #dcaf82 #484b53 #484b53 -
#000000 #F1CFA8 #000000
#000000 #FFE696 #000000
#5e5c5c #E2E2E2 #5e5c5c
#107252 #d9eee7 #107252
`

export const styleThemes: readonly StyleTheme[] = table
  .trim()
  .split('\n')
  .map((row) => {
    const [color, fill, border, line = border, bare] = row.split(' ')
    return {
      color,
      fill,
      border: { size: bare ? 0 : 1, color: border, style: 'solid' },
      line: { color: line },
    }
  })
