/*
 * Builds loading placeholders from grey shapes. Skeleton wraps its children in a Glint that shows
 * only shapes, and every Bone inside draws its own part of the moving light through ShapeShine.
 * List and ListItem are ready arrangements of bones that bring no light themselves, so they need a
 * Skeleton around them to shine. A Bone without such a Glint above it stays a plain shape.
 */
import { type ColorKey, theme as kitTheme } from '@ledgora/design-tokens';
import { type ReactNode, useRef } from 'react';
import { type DimensionValue, type HostInstance, View } from 'react-native';
import { Box, type BoxProps } from '../box';
import { useSafeAreaInsets } from '../layout/safeArea';
import { Glint, ShapeShine } from './Glint';

export interface BoneProps extends Omit<BoxProps, 'width' | 'height'> {
  type?: 'line' | 'box';
  width?: DimensionValue;
  height?: DimensionValue;
}

/** One grey shape of a placeholder. */
export function Bone({ type = 'line', width = '100%', height = 18, style, ...box }: BoneProps) {
  // ShapeShine measures this view, so it must exist natively: collapsable is off. The hidden
  // overflow cuts the light to the rounded shape.
  const shape = useRef<HostInstance>(null);
  return (
    <Box
      ref={shape}
      collapsable={false}
      width={width}
      height={height}
      overflow="hidden"
      backgroundColor="bg-surface-active"
      {...box}
      style={[{ borderRadius: type === 'line' ? 100 : 4 }, style]}
    >
      <ShapeShine shape={shape} />
    </Box>
  );
}

/** A placeholder in the shape of the content that is loading, with a light that passes over it. */
function BoneSkeleton({
  children,
  backgroundColor,
}: {
  children?: ReactNode;
  /**
   * Replaces the grey of the bones; left undefined, the default colour of Glint applies.
   */
  backgroundColor?: ColorKey;
}) {
  const { left, right } = useSafeAreaInsets();
  return (
    <View style={{ paddingLeft: left, paddingRight: right }}>
      <Glint contentOpacity={0} backgroundColor={backgroundColor}>
        {children}
      </Glint>
    </View>
  );
}

/**
 * Only the last row goes without a bottom margin: three items get 600, 600 and 0. With no items
 * the result is an empty array.
 */
const SkeletonList = ({ numberOfItems }: { numberOfItems: number }) =>
  Array.from({ length: numberOfItems }, (_, row) => (
    <Box key={row} flexDirection="row" marginBottom={row === numberOfItems - 1 ? '0' : '600'}>
      <Bone type="box" width={20} height={20} marginRight="300" />
      <Box flexShrink={1} flexBasis="100%">
        <Bone width="50%" height={18} marginBottom="200" />
        <Bone width="75%" height={12} />
      </Box>
    </Box>
  ));

const SkeletonListItem = () => (
  <Box flexDirection="row" gap="300" paddingHorizontal="100">
    <Bone type="box" width={kitTheme.dimensions.icon} height={kitTheme.dimensions.icon} />
    <Box flexShrink={1} flexBasis="100%" gap="200">
      <Bone width="50%" height={18} />
      <Bone width="35%" height={12} />
    </Box>
  </Box>
);

export const Skeleton = Object.assign(BoneSkeleton, {
  Bone,
  List: SkeletonList,
  ListItem: SkeletonListItem,
});
