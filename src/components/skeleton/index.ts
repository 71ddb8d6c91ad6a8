export { Pulse } from './Pulse';
export { SkeletonBone, type SkeletonBoneProps } from './SkeletonBone';
export { SkeletonCrossfade, type SkeletonCrossfadeProps } from './SkeletonCrossfade';
export { SkeletonListAnimated } from './SkeletonListAnimated';
