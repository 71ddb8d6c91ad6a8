export { Pulse } from './Pulse';
export { SkeletonBone } from './SkeletonBone';
export { SkeletonCrossfade } from './SkeletonCrossfade';
export { SkeletonListAnimated } from './SkeletonListAnimated';
