import { Box, type GlyphName, type TrackingProps } from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';

const looks = {
  active: ['arrow-down', 'icon'],
  idle: ['arrow-down', 'icon-secondary'],
  inTransit: ['clock', 'icon-brand'],
  requiresAction: ['alert-circle', 'icon-warning'],
  failed: ['minus-circle', 'icon-critical'],
  canceled: ['stop-circle', 'icon-secondary'],
} as const satisfies Record<string, readonly [GlyphName, ColorKey]>;

export interface TransferDirectionIconProps extends TrackingProps {
  variant: keyof typeof looks;
  /** Replaces the variant's colour. */
  color?: ColorKey;
  /** Makes the icon a button. */
  onPress?: () => unknown;
  accessibilityLabel?: string;
}

/** Shown between two rows, overlapping both: money goes from the upper one to the lower. */
export function TransferDirectionIcon({
  variant,
  color,
  onPress,
  accessibilityLabel,
  ...tracking
}: TransferDirectionIconProps) {
  const { effectStyles } = useValtrioTheme();
  const [glyph, ownColor] = looks[variant];
  const isActive = variant === 'active';
  const size = isActive ? 44 : 28;

  const badge = (pressed: boolean) => {
    const outline = pressed ? 'borders-strong' : isActive && 'borders-subtle';
    // Opaque, so that the borders of both rows don't show through.
    const raised = isActive ? 'surface-elevated-strong' : 'surface-elevated-on-base';
    return (
      <Box
        width={size}
        height={size}
        borderRadius="full"
        alignItems="center"
        justifyContent="center"
        backgroundColor={pressed ? 'surface-sunken' : raised}
        style={outline && effectStyles[outline]}
      >
        <Icon type={glyph} color={color ?? ownColor} fontScaling={false} />
      </Box>
    );
  };
  return (
    <Box
      testID="transfer-direction-icon"
      alignSelf="center"
      zIndex={1}
      style={{ marginVertical: -size / 2 }}
    >
      {onPress ? (
        <SinglePressable
          {...tracking}
          accessibilityLabel={accessibilityLabel}
          hitSlop={(44 - size) / 2}
          onPress={onPress}
        >
          {({ pressed }) => badge(pressed)}
        </SinglePressable>
      ) : (
        badge(false)
      )}
    </Box>
  );
}
