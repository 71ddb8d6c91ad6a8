import { Box, type BoxProps } from '../box';
import { useDividerHeight } from './safeArea';

/** The kit's divider: a line that is thicker than a hairline by one device pixel. */
export const Divider = (props: BoxProps) => (
  <Box height={useDividerHeight()} backgroundColor="border-secondary" {...props} />
);
