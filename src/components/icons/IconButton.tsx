import { Box, type GlyphName, type TrackingProps } from '@ledgora/design-kit';
import { borderWithoutShadows, type ColorKey, useValtrioTheme } from '@ledgora/design-tokens';
import type { Ref } from 'react';
import type { HostInstance, PressableProps } from 'react-native';
import { SinglePressable } from '#components/tracked-pressable';
import { Icon, type IconProps } from './Icon';
import { Spinner } from './Spinner';

/** The diameters of the circle. */
export const BUTTON_SIZE = { small: 32, medium: 44, large: 56 };
const glyphSizes = { small: 'medium', medium: 'medium', large: 36 } as const;

type Emphasis = 'primary' | 'secondary' | 'tertiary' | 'ghost';
type Tone = 'default' | 'critical';

export interface IconButtonProps extends TrackingProps, Omit<PressableProps, 'children' | 'style'> {
  type: GlyphName;
  size?: keyof typeof BUTTON_SIZE;
  emphasis?: Emphasis;
  tone?: Tone;
  accessibilityLabel: string;
  loading?: boolean;
  /** The round body, for menus that open beside it. */
  anchorRef?: Ref<HostInstance>;
}

/**
 * A glyph in a circle, which keeps its size when texts grow. The kit's `IconButton` has no circle.
 */
export function IconButton({
  type,
  size = 'medium',
  emphasis = 'tertiary',
  tone = 'default',
  disabled = false,
  loading = false,
  anchorRef,
  ...pressable
}: IconButtonProps) {
  const { effectStyles, colors } = useValtrioTheme();
  const isDisabled = loading || !!disabled;
  const glyph: Omit<IconProps, 'type'> = {
    size: glyphSizes[size],
    color: isDisabled ? 'icon-disabled' : glyphColor(emphasis, tone),
    fontScaling: false,
  };

  return (
    <SinglePressable disabled={isDisabled} {...pressable}>
      {({ pressed }) => {
        const { ground, outline } = bodyLook(emphasis, tone, isDisabled, pressed);
        const ring = (width: number, color: string) => ({
          boxShadow: `0 0 0 ${width}px ${color}`,
          ...borderWithoutShadows(width, color),
        });
        const rings = {
          thin: ring(0.5, colors['border-tertiary']),
          strong: ring(1, colors['border-secondary']),
          highlight: effectStyles['effects-highlight'],
        };
        return (
          <Box
            ref={anchorRef}
            collapsable={false}
            width={BUTTON_SIZE[size]}
            height={BUTTON_SIZE[size]}
            borderRadius="full"
            overflow="hidden"
            alignItems="center"
            justifyContent="center"
            backgroundColor={ground}
            style={outline && rings[outline]}
          >
            {loading ? <Spinner {...glyph} /> : <Icon type={type} {...glyph} />}
          </Box>
        );
      }}
    </SinglePressable>
  );
}

function glyphColor(emphasis: Emphasis, tone: Tone): ColorKey {
  if (emphasis === 'primary') return 'icon-inverse';
  return tone === 'critical' ? 'icon-critical' : 'icon';
}

interface Look {
  ground?: ColorKey;
  outline?: 'thin' | 'strong' | 'highlight';
}

function bodyLook(emphasis: Emphasis, tone: Tone, isDisabled: boolean, pressed: boolean): Look {
  if (isDisabled) return { ground: 'surface-elevated-strong', outline: 'strong' };
  if (emphasis === 'primary') {
    const isCritical = tone === 'critical';
    if (!pressed)
      return {
        ground: isCritical ? 'surface-critical' : 'bg-surface-highlight',
        outline: 'highlight',
      };
    return {
      ground: isCritical ? 'surface-critical' : 'bg-surface-highlight-active',
      outline: 'thin',
    };
  }
  if (pressed) return { ground: 'bg-fill-tertiary', outline: 'thin' };
  if (emphasis === 'secondary') return { ground: 'surface-elevated-strong', outline: 'strong' };
  return emphasis === 'tertiary' ? { ground: 'bg-fill-tertiary' } : {};
}
