import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { type ReactNode, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** The least height of the row. */
export const HEADER_ROW_HEIGHT = 44;
/** A page's title has one line between two buttons: larger ones would lose their end. */
export const LARGEST_TITLE_SCALE = 1.4;

export interface ScreenHeaderSlots {
  left?: ReactNode;
  middle?: ReactNode;
  right?: ReactNode;
}

/** Three slots in a row. The middle one stays centred on the screen, clear of the other two. */
export function ScreenHeader({
  left,
  middle,
  right,
  sheet = false,
}: ScreenHeaderSlots & { sheet?: boolean }) {
  const { spacing } = useValtrioTheme();
  const { top } = useSafeAreaInsets();
  const [leftWidth, onLeftLayout] = useWidth();
  const [rightWidth, onRightLayout] = useWidth();
  const inset = Math.max(left ? leftWidth : 0, right ? rightWidth : 0) + spacing['100'];

  return (
    <Box
      testID="screen-header-root"
      paddingTop={sheet ? '400' : undefined}
      paddingHorizontal="400"
      style={!sheet && { paddingTop: top }}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        justifyContent="space-between"
        gap="600"
        minHeight={HEADER_ROW_HEIGHT}
      >
        {left && (
          <Box testID="left-slot" flexShrink={1} onLayout={onLeftLayout}>
            {left}
          </Box>
        )}
        {middle && (
          <Box
            testID="middle-slot"
            position="absolute"
            // Higher than the row, since a phone would cut off two lines of large text.
            top={-8}
            bottom={-8}
            left={inset}
            right={inset}
            alignItems="center"
            justifyContent="center"
            style={{ pointerEvents: 'box-none' }}
          >
            {middle}
          </Box>
        )}
        {right && (
          <Box
            testID="right-slot"
            flexShrink={0}
            style={!left && { marginLeft: 'auto' }}
            onLayout={onRightLayout}
          >
            {right}
          </Box>
        )}
      </Box>
    </Box>
  );
}

function useWidth() {
  const [width, setWidth] = useState(0);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width);
  return [width, onLayout] as const;
}
