export { Card, type CardProps, type CardVariant } from './Card';
export type { CornerRadii, GlowKind } from './glow';
export { useItemAnimation } from './itemAnimation';
export { PriorityGlow, type PriorityGlowProps } from './PriorityGlow';
