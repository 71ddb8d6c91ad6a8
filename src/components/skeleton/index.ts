export { SkeletonBone, type SkeletonBoneProps } from './SkeletonBone';
export { SkeletonCrossfade, type SkeletonCrossfadeProps } from './SkeletonCrossfade';
