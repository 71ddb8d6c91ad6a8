import { Box, type BoxProps } from '@ledgora/design-kit';

export type SkeletonBoneProps = Pick<
  BoxProps,
  'width' | 'height' | 'borderRadius' | 'backgroundColor' | 'testID'
>;

/** Stands in the shape of something that is still to come. */
export const SkeletonBone = ({
  borderRadius = 'rounded-sm',
  backgroundColor = 'surface-sunken',
  ...size
}: SkeletonBoneProps) => (
  <Box {...size} borderRadius={borderRadius} backgroundColor={backgroundColor} />
);
