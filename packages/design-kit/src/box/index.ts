export { AnimatedBox } from './AnimatedBox';
export { Box, type BoxProps } from './Box';
export { dropShadow } from './dropShadow';
export { ReanimatedBox } from './ReanimatedBox';
