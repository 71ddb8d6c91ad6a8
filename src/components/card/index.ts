export { Card, type CardProps } from './Card';
export { useItemAnimation } from './itemAnimation';
export { PriorityGlow } from './PriorityGlow';
