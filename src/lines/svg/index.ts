export * from './LineFactory'
export * from './LineShape'
export * from './SvgDrawShape'
export * from './SvgRoot'
