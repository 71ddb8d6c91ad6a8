export { getActionRevealMetrics } from './actionReveal';
export { EntityItem, type EntityItemProps } from './EntityItem';
