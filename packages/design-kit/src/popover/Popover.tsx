import { type SpacingKey, useAurelinTheme } from '@ledgora/design-tokens';
import { type ReactNode, useRef } from 'react';
import { type HostInstance, View } from 'react-native';
import { AnchoredPanel } from './AnchoredPanel';

const CORNER = 20;

export interface PopoverProps {
  children: ReactNode;
  active: boolean;
  /** The panel's name for screen readers in a browser, usually that of the button that opens it. */
  label?: string;
  /** Stays where it is; the panel opens beside it. */
  activator: ReactNode;
  onClose: () => void;
  contentHeight: number;
  spacing?: SpacingKey;
}

/** The kit's popover: a floating panel in the kit's own theme. */
export function Popover({ activator, spacing = '200', ...panel }: PopoverProps) {
  const theme = useAurelinTheme();
  const anchor = useRef<HostInstance>(null);
  return (
    <>
      <View ref={anchor} collapsable={false}>
        {activator}
      </View>
      <AnchoredPanel
        {...panel}
        anchorRef={anchor}
        gap={(theme.spacing as Record<string, number>)[spacing] ?? 0}
        theme={theme}
        style={{
          borderRadius: CORNER,
          backgroundColor: theme.colors['bg-surface'],
          overflow: 'hidden',
          boxShadow: '0 0 6px rgba(0, 0, 0, 0.15)',
        }}
      />
    </>
  );
}
