import { Box, type GlyphName, Text, type TrackingProps } from '@ledgora/design-kit';
import { type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import type { Ref } from 'react';
import { type HostInstance, StyleSheet } from 'react-native';
import { SinglePressable } from '#components/tracked-pressable';
import { Icon } from './Icon';
import { BUTTON_SIZE } from './IconButton';
import { Spinner } from './Spinner';

const looks = {
  default: { icon: 'icon', caption: 'text', ground: 'surface-elevated-strong' },
  critical: { icon: 'icon-critical', caption: 'text-critical', ground: 'surface-elevated-strong' },
  disabled: { icon: 'icon-disabled', caption: 'text-disabled', ground: 'surface-sunken' },
} as const satisfies Record<string, Record<string, ColorKey>>;

interface IconButtonWithLabelProps extends TrackingProps {
  type: GlyphName;
  label: string;
  onPress: () => unknown;
  emphasis?: keyof typeof looks;
  loading?: boolean;
  /** How much larger than usual the label may become for people who read large texts. */
  maxLabelScale?: number;
  testID?: string;
  /** The circle, for menus that open beside it. */
  anchorRef?: Ref<HostInstance>;
}

/** A glyph in a circle with what it does below it, for the main actions of a screen. */
export function IconButtonWithLabel({
  type,
  label,
  onPress,
  emphasis = 'default',
  loading = false,
  maxLabelScale,
  testID,
  anchorRef,
  ...tracking
}: IconButtonWithLabelProps) {
  const { effectStyles } = useValtrioTheme();
  const look = looks[emphasis];
  const isDisabled = loading || emphasis === 'disabled';
  return (
    <SinglePressable
      {...tracking}
      testID={testID}
      accessibilityLabel={label}
      accessibilityState={{ disabled: isDisabled, busy: loading }}
      disabled={isDisabled}
      onPress={onPress}
    >
      {({ pressed }) => (
        <Box alignItems="center" gap="200">
          <Box
            ref={anchorRef}
            collapsable={false}
            width={BUTTON_SIZE.large}
            height={BUTTON_SIZE.large}
            borderRadius="full"
            overflow="hidden"
            alignItems="center"
            justifyContent="center"
            backgroundColor={pressed ? 'bg-surface-secondary' : look.ground}
            style={effectStyles[pressed ? 'borders-strong' : 'borders-subtle']}
          >
            <Box style={loading && { opacity: 0 }}>
              <Icon type={type} size="regular" color={look.icon} fontScaling={false} />
            </Box>
            {loading && (
              <Box style={StyleSheet.absoluteFill} alignItems="center" justifyContent="center">
                <Spinner size="medium" color={look.icon} fontScaling={false} />
              </Box>
            )}
          </Box>
          <Text
            variant="body+"
            textAlign="center"
            color={look.caption}
            maxFontSizeMultiplier={maxLabelScale}
          >
            {label}
          </Text>
        </Box>
      )}
    </SinglePressable>
  );
}
