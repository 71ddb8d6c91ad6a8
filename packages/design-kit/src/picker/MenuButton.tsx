import type { NativeMenuHandle } from '@ledgora/platform/components';
import type { ReactNode, RefObject } from 'react';
import { Box, type BoxProps } from '../box';

export interface MenuButtonProps
  extends Pick<BoxProps, 'accessibilityLabel' | 'accessibilityHint' | 'accessibilityValue'> {
  menu: RefObject<NativeMenuHandle | null>;
  disabled?: boolean;
  expanded: boolean;
  children: ReactNode;
}

/**
 * What people hear of an element that opens the system's menu. Fingers reach the menu itself, keys
 * don't.
 */
export const MenuButton = ({ menu, disabled, expanded, children, ...spoken }: MenuButtonProps) => (
  <Box
    accessible
    accessibilityRole="button"
    accessibilityState={{ disabled }}
    aria-disabled={disabled}
    aria-haspopup="menu"
    aria-expanded={expanded}
    tabIndex={disabled ? -1 : 0}
    onKeyDown={(event) => {
      if (event.nativeEvent.key !== 'Enter' && event.nativeEvent.key !== ' ') return;
      event.preventDefault();
      menu.current?.launchMenu();
    }}
    {...spoken}
  >
    <Box aria-hidden importantForAccessibility="no-hide-descendants">
      {children}
    </Box>
  </Box>
);
