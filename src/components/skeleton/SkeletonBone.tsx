import { Box, type BoxProps } from '@ledgora/design-kit';

type SkeletonBoneProps = Pick<
  BoxProps,
  'width' | 'height' | 'borderRadius' | 'backgroundColor' | 'testID'
>;

/** A placeholder in the shape of one part of the content. */
export const SkeletonBone = ({
  borderRadius = 'rounded-sm',
  backgroundColor = 'surface-sunken',
  ...size
}: SkeletonBoneProps) => (
  <Box {...size} borderRadius={borderRadius} backgroundColor={backgroundColor} />
);
