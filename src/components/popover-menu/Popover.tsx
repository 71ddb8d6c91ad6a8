import { AnchoredPanel, type AnchoredPanelProps } from '@ledgora/design-kit';
import { type SpacingKey, useValtrioTheme } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';

export interface PopoverProps
  extends Pick<
    AnchoredPanelProps,
    'active' | 'anchorRef' | 'children' | 'contentHeight' | 'label' | 'onClose'
  > {
  activator: ReactNode;
  spacing?: SpacingKey;
}

/**
 * Opens content next to its activator: the kit's `AnchoredPanel` in the app's theme. The kit's
 * `Popover` is in the kit's.
 */
export function Popover({ activator, spacing = '200', ...panel }: PopoverProps) {
  const theme = useValtrioTheme();
  return (
    <>
      {activator}
      <AnchoredPanel
        {...panel}
        gap={theme.spacing[spacing]}
        theme={theme}
        style={{
          borderRadius: theme.borderRadii['rounded-sm'],
          borderCurve: 'continuous',
          backgroundColor: theme.colors['surface-elevated-on-base'],
          boxShadow: `0 0 12px ${theme.colors['special-shadow-default']}`,
          overflow: 'hidden',
        }}
      />
    </>
  );
}
