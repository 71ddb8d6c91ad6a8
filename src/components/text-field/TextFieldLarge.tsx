import { Box, ReanimatedText, useTextScaleSettings } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { FieldFrame, FieldInput } from './FieldFrame';
import { type TextFieldProps, useTextFieldState } from './useTextFieldState';

// Measures at the usual text size; they grow with it.
const FLOATED_SCALE = 10 / 14;
const LABEL_LIFT = -17;
const LABEL_TOP = 22;
const ICON_DROP = 8;

const MIN_HEIGHT = 64;
const wholeWidth = `${100 / FLOATED_SCALE}%` as const;
/** The label is as wide as the field once it has shrunk. */
const wholeLine = { width: wholeWidth, maxWidth: wholeWidth };

/** A text field whose label makes room for the text by moving to the upper edge. */
export function TextFieldLarge(props: TextFieldProps) {
  const field = useTextFieldState(props);
  const { spacing } = useValtrioTheme();
  const scale = useDeviceValue(fontScale);
  // Many a label is longer than the field in the largest texts: there it stays small, and is read whole.
  const { isAccessibleFontScale: staysSmall } = useTextScaleSettings();
  const isFloated = staysSmall || field.focused || !!field.value || !!field.placeholder;
  const { labelStyle, iconStyle, setLabelWidth } = useFloating(isFloated, !!field.icon, scale);

  return (
    <Box testID={field.testID} gap="100">
      <FieldFrame field={field} minHeight={MIN_HEIGHT}>
        {field.leftIcon && <Animated.View style={iconStyle}>{field.leftIcon}</Animated.View>}
        <Box flex={1} justifyContent="center" alignSelf="stretch">
          <ReanimatedText
            aria-hidden
            variant={field.hasError ? 'body+' : 'body'}
            color={field.hasError ? 'text-critical' : 'content-secondary'}
            numberOfLines={1}
            position="absolute"
            left={0}
            top={LABEL_TOP * scale}
            // biome-ignore lint/plugin: only a browser needs it; on a phone the input lies above the label
            style={[{ pointerEvents: 'none' }, staysSmall && wholeLine, labelStyle]}
            onLayout={({ nativeEvent }) => setLabelWidth(nativeEvent.layout.width)}
          >
            {field.label}
          </ReanimatedText>
          <FieldInput
            field={field}
            style={
              isFloated
                ? { paddingTop: spacing['500'] * scale, paddingBottom: spacing['100'] }
                : { paddingVertical: spacing['400'] }
            }
          />
        </Box>
        {field.rightContent}
      </FieldFrame>
      {field.descriptionContent}
    </Box>
  );
}

function useFloating(isFloated: boolean, hasIcon: boolean, scale: number) {
  const { dimensions, durations, spacing } = useValtrioTheme();
  const progress = useSharedValue(isFloated ? 1 : 0);
  const [labelWidth, setLabelWidth] = useState(0);
  useEffect(() => {
    progress.value = withTiming(isFloated ? 1 : 0, { duration: durations.md });
  }, [isFloated, progress, durations]);

  const iconOffset = hasIcon ? dimensions.iconMedium * scale + spacing['200'] : 0;
  // The label shrinks about its centre; this keeps its left edge in place.
  const correction = (labelWidth * (1 - FLOATED_SCALE)) / 2;
  const labelStyle = useAnimatedStyle(() => ({
    transform: [
      { translateY: LABEL_LIFT * scale * progress.value },
      { translateX: -(iconOffset + correction) * progress.value },
      { scale: 1 - (1 - FLOATED_SCALE) * progress.value },
    ],
  }));
  const iconStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: ICON_DROP * scale * progress.value }],
  }));
  return { labelStyle, iconStyle, setLabelWidth };
}
