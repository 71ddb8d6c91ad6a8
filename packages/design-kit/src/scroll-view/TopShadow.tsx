import { gradient, useTheme } from '@ledgora/design-tokens';
import { type Ref, useImperativeHandle, useState } from 'react';
import { Box } from '../box';

export interface TopShadowHandle {
  setVisible(visible: boolean): void;
}

/**
 * A shadow below the header, shown while content is scrolled under it. It is controlled through its
 * ref, so that only the shadow is redrawn.
 */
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
