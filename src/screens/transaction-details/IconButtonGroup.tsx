import { Box, type GlyphName, type TrackingProps } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import type { Ref } from 'react';
import type { HostInstance } from 'react-native';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';

interface GroupedButton extends TrackingProps {
  type: GlyphName;
  accessibilityLabel: string;
  onPress: () => void;
  /** Shows the button as pressed, for example while its menu is open. */
  active?: boolean;
  /** The round button itself, as an anchor for a menu. */
  anchorRef?: Ref<HostInstance>;
}

/** Round buttons joined in one pill. */
export function IconButtonGroup({ buttons }: { buttons: readonly GroupedButton[] }) {
  const { effectStyles } = useValtrioTheme();
  return (
    <Box
      flexDirection="row"
      padding="100"
      borderRadius="rounded-full"
      backgroundColor="surface-elevated-strong"
      style={effectStyles['borders-subtle']}
    >
      {buttons.map(({ type, active = false, anchorRef, ...button }) => (
        <SinglePressable key={type} {...button} accessibilityState={{ selected: active }}>
          {({ pressed }) => (
            <Box
              ref={anchorRef}
              collapsable={false}
              alignItems="center"
              justifyContent="center"
              padding="150"
              borderRadius="rounded-full"
              overflow="hidden"
              {...look(active, pressed)}
              style={
                active
                  ? effectStyles['effects-highlight']
                  : pressed && effectStyles['borders-strong']
              }
            >
              <Icon type={type} color={active ? 'icon-inverse' : 'icon'} fontScaling={false} />
            </Box>
          )}
        </SinglePressable>
      ))}
    </Box>
  );
}

function look(active: boolean, pressed: boolean) {
  if (!active) return { backgroundColor: pressed ? 'bg-fill-tertiary' : undefined } as const;
  return {
    backgroundColor: pressed ? 'bg-surface-highlight-active' : 'bg-surface-highlight',
  } as const;
}
