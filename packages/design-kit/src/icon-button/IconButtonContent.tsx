import type { ColorKey } from '@ledgora/design-tokens';
import { isValidElement, type ReactElement } from 'react';
import type { ImageSourcePropType } from 'react-native';
import { Box } from '../box';
import { type GlyphName, Icon, type IconSize } from '../icons';
import { Touchable, type TouchableProps } from '../touchable';
import { BADGE_HEIGHT, calculateBadgeSize, DOT_SIZE } from './indicators';

type Passed =
  | 'ref'
  | 'onPress'
  | 'disabled'
  | 'accessible'
  | 'accessibilityLabel'
  | 'accessibilityHint'
  | 'importantForAccessibility'
  | 'throttlingDisabled'
  | 'testID'
  | 'testOnlyPressed'
  | 'hitSlop';

export interface IconButtonContentProps extends Pick<TouchableProps, Passed> {
  type?: GlyphName;
  source?: ImageSourcePropType;
  size?: IconSize;
  color?: ColorKey;
  fontScaling?: boolean;
  /** Pinned to the icon's upper right corner. */
  indicator?: ReactElement;
  touchFeedbackMode?: 'opacity' | 'color';
}

interface IndicatorProps {
  value?: number;
  size?: number;
  accessibilityLabel?: string;
  extendsIntrinsicSize?: boolean;
}

function measure(indicator: ReactElement | undefined) {
  if (!isValidElement<IndicatorProps>(indicator)) return { width: 0, height: 0, reserved: 0 };
  const { value, size, extendsIntrinsicSize } = indicator.props;
  const isBadge = 'value' in indicator.props;
  const width = isBadge ? calculateBadgeSize(value) : size || DOT_SIZE;
  return {
    width,
    height: isBadge ? BADGE_HEIGHT : width,
    reserved: extendsIntrinsicSize ? width / 2 + 2 : 0,
    label: isBadge ? value : indicator.props.accessibilityLabel,
  };
}

export function IconButtonContent({
  type,
  source,
  size,
  color = 'icon',
  fontScaling,
  indicator,
  touchFeedbackMode = 'opacity',
  disabled = false,
  accessibilityLabel,
  ...touchable
}: IconButtonContentProps) {
  const { width, height, reserved, label } = measure(indicator);
  const labels = [accessibilityLabel, label].filter((part) => part !== undefined);
  return (
    <Touchable
      {...touchable}
      disabled={disabled}
      accessibilityLabel={labels.length > 0 ? labels.join(', ') : undefined}
      style={{ alignSelf: 'center' }}
    >
      {({ pressed }) => {
        const dims = pressed && !disabled && touchFeedbackMode === 'opacity';
        const colors = pressed && touchFeedbackMode === 'color';
        return (
          <Box
            opacity={dims ? 0.4 : 1}
            paddingVertical={indicator ? height / 2 + 2 : 0}
            paddingRight={reserved}
          >
            <Box position="relative">
              <Icon
                type={type}
                source={source}
                size={size}
                fontScaling={fontScaling}
                color={disabled ? 'icon-disabled' : colors ? 'icon-active' : color}
              />
              {indicator && (
                <Box
                  accessible
                  position="absolute"
                  top={-height / 2}
                  right={-width / 2}
                  minWidth={width}
                  alignItems="center"
                >
                  {indicator}
                </Box>
              )}
            </Box>
          </Box>
        );
      }}
    </Touchable>
  );
}
