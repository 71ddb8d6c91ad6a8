import { Box, type BoxProps } from '../box';
import { useDividerHeight } from './safeArea';

export const Divider = (props: BoxProps) => (
  <Box height={useDividerHeight()} backgroundColor="border-secondary" {...props} />
);
