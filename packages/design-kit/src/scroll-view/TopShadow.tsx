import { gradient, useTheme } from '@ledgora/design-tokens';
import { type Ref, useImperativeHandle, useState } from 'react';
import { Box } from '../box';

export interface TopShadowHandle {
  setVisible(visible: boolean): void;
}

/** A hint that content goes on below the header. It is told by hand, so that only it draws anew. */
export function TopShadow({ ref }: { ref: Ref<TopShadowHandle> }) {
  const { colors } = useTheme();
  const [isVisible, setVisible] = useState(false);
  useImperativeHandle(ref, () => ({ setVisible }), []);
  return (
    <Box
      testID="scroll-shadow"
      pointerEvents="none"
      position="absolute"
      top={0}
      left={0}
      right={0}
      zIndex={1}
      opacity={isVisible ? 1 : 0}
    >
      <Box
        height={2}
        style={gradient(
          `linear-gradient(180deg, ${colors['mobile-hint-from-direct-light']}, rgba(0, 0, 0, 0))`,
        )}
      />
    </Box>
  );
}
