/** What the makers work for: the last word of the pages about them. */
export const aims =
  'ZORVA，致力于打造简单易用的设计工具，以低代码、无代码、人工智能让设计更高效、更智能。免费不是初衷，让大家能用上称心如意的免费画图工具，才是我们需要努力奋斗的目标！'
export const desktopAims =
  'ZORVA，致力于打造简单易用的画图工具，以低代码、无代码、人工智能让设计更高效、更智能！'
