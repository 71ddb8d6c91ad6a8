/*
 * Draws a toast as its parent dictates: the texts, the icon types and the animated styles come in
 * as props, and no state is kept here. Two icons share one cell, the next lying over the current,
 * so that a swap can move between them. The next content is laid out in an invisible row, whose
 * width goes back through toastWidthUpdated; the parent then starts the motion and passes the same
 * content as the visible one.
 */
import { type ColorKey, useTheme } from '@ledgora/design-tokens';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Box, ReanimatedBox } from '../box';
import { BaseButton, type ButtonStyle } from '../button';
import { type GlyphName, Icon } from '../icons';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { ReanimatedText, Text } from '../text';
import { Touchable } from '../touchable';
import type { ToastAction, ToastType } from './toastTypes';

/**
 * The colour applies to the icon of the next type; the current one is drawn in the text's colour.
 */
const kinds: Record<ToastType, { icon: GlyphName; color: ColorKey }> = {
  success: { icon: 'check-circle-filled', color: 'icon-success' },
  error: { icon: 'alert-circle-filled', color: 'icon-critical' },
  info: { icon: 'info-filled', color: 'icon-secondary' },
  magic: { icon: 'sparkles', color: 'icon-ai' },
  loading: { icon: 'loading', color: 'icon-inverse' },
};

/**
 * Toast adds the same spacing step twice to get its collapsed width, so the two must change
 * together or the closed capsule no longer fits the icon.
 */
export const TOAST_ICON_PADDING = '200';
type AnimatedStyle = ComponentProps<typeof ReanimatedBox>['style'];

export interface ToastContent {
  message: string;
  action?: ToastAction;
}

export interface ToastBubbleProps {
  /** The type whose icon is shown. */
  currentType?: ToastType;
  /** The type whose icon is shown next. */
  type?: ToastType;
  mainAnimatedIconStyle?: AnimatedStyle;
  swapAnimatedIconStyle?: AnimatedStyle;
  textAnimationStyle?: AnimatedStyle;
  /**
   * Undefined until a first toast has been measured and again after the last one has left.
   */
  content?: ToastContent;
  onMessagePress: () => void;
  /** Measured off screen before it is shown. */
  nextContent?: ToastContent;
  /**
   * Gets the width of the whole capsule: the measured row, the icon cell, the right padding and 1
   * to spare. A row of 120, a cell of 36 and a padding of 16 give 173.
   */
  toastWidthUpdated: (width: number) => void;
}

/** The dark capsule of a toast. It moves nothing by itself. */
export function ToastBubble({
  currentType,
  type,
  mainAnimatedIconStyle,
  swapAnimatedIconStyle,
  textAnimationStyle,
  content,
  onMessagePress,
  nextContent,
  toastWidthUpdated,
}: ToastBubbleProps) {
  const { dimensions, spacing } = useTheme();
  const { fontScale } = useTextScaleSettings();
  // A known basis, so that the message starts at the same place for each type and the cell can be
  // added to the width of the measured row.
  const iconCell = 2 * spacing[TOAST_ICON_PADDING] + dimensions.iconMedium * fontScale;
  return (
    <Box
      borderRadius="full"
      backgroundColor="icon"
      style={{ boxShadow: '0 4px 8px rgba(0, 0, 0, 0.15)' }}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        paddingRight="400"
        paddingVertical="200"
        borderRadius="full"
        overflow="hidden"
      >
        <Box paddingHorizontal={TOAST_ICON_PADDING} flexShrink={0} flexBasis={iconCell}>
          <ReanimatedBox alignItems="center" justifyContent="center" style={mainAnimatedIconStyle}>
            {currentType && <Icon type={kinds[currentType].icon} color="text-brand-on-bg-fill" />}
          </ReanimatedBox>
          <ReanimatedBox
            alignItems="center"
            justifyContent="center"
            style={[StyleSheet.absoluteFill, swapAnimatedIconStyle]}
          >
            {type && <Icon type={kinds[type].icon} color={kinds[type].color} />}
          </ReanimatedBox>
        </Box>
        <Touchable
          tabIndex={type ? 0 : -1}
          onPress={onMessagePress}
          style={{ flexGrow: 1, flexShrink: 1 }}
        >
          <ReanimatedText
            variant="body-xs"
            color="text-brand-on-bg-fill"
            numberOfLines={1}
            style={textAnimationStyle}
          >
            {content?.message}
          </ReanimatedText>
        </Touchable>
        {content?.action && <ToastActionButton {...content.action} />}
        {/* As wide as any text can be, so that what is measured in it keeps to one line. */}
        <Box
          aria-hidden
          importantForAccessibility="no-hide-descendants"
          pointerEvents="none"
          position="absolute"
          flexDirection="row"
          width={10_000}
          opacity={0}
          zIndex={-1}
        >
          {nextContent && (
            <Box
              testID="next-toast"
              flexDirection="row"
              onLayout={({ nativeEvent }) =>
                toastWidthUpdated(nativeEvent.layout.width + iconCell + spacing['400'] + 1)
              }
            >
              <Text variant="body-xs">{nextContent.message}</Text>
              {nextContent.action && <ToastActionButton label={nextContent.action.label} />}
            </Box>
          )}
        </Box>
      </Box>
    </Box>
  );
}

const actionStyle: ButtonStyle = {
  normal: {
    borderRadius: 'full',
    innerBoxStyling: {
      paddingHorizontal: '200',
      style: { paddingVertical: 2, backgroundColor: 'rgba(255, 255, 255, 0.12)' },
    },
    textStyling: {
      textAlign: 'center',
      variant: 'heading-xs',
      color: 'text-brand-on-bg-fill',
      numberOfLines: 1,
    },
  },
  pressed: { backgroundColor: 'icon', opacity: 0.4 },
};

/**
 * The measured copy gets no onPress, since it can't be touched. The gap before the button lies
 * inside, so that it counts in the measured width.
 */
const ToastActionButton = ({ label, onPress }: Partial<ToastAction>) => (
  <Box paddingLeft="400" flexShrink={0}>
    <BaseButton style={actionStyle} onPress={onPress}>
      {label}
    </BaseButton>
  </Box>
);
