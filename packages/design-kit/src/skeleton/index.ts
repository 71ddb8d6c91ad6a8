export { Glint, type GlintProps } from './Glint';
export { Bone, type BoneProps, Skeleton } from './Skeleton';
