import { Box, ReanimatedText } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import { Pressable, TextInput } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { type TextFieldProps, useTextFieldState } from './useTextFieldState';

const FLOATED_SCALE = 10 / 14;
const LABEL_LIFT = -17;
const LABEL_TOP = 22;
const ICON_DROP = 8;

/** All measures are for the usual text size and grow with it. */
const MIN_HEIGHT = 64;

/** A text field whose label makes room for the text by moving to the upper edge. */
export function TextFieldLarge(props: TextFieldProps) {
  const field = useTextFieldState(props);
  const { borderRadii, spacing } = useValtrioTheme();
  const isFloated = field.focused || !!field.value || !!field.placeholder;
  const scale = useDeviceValue(fontScale);
  const { labelStyle, iconStyle, setLabelWidth } = useFloating(isFloated, !!field.icon, scale);

  return (
    <Box testID={field.testID} gap="100">
      <Pressable
        accessible={false}
        tabIndex={-1}
        disabled={field.disabled}
        onPress={field.handlePress}
        onPressIn={field.handlePressIn}
        onPressOut={field.handlePressOut}
        style={[
          {
            flexDirection: 'row',
            alignItems: 'center',
            minHeight: MIN_HEIGHT * scale,
            paddingHorizontal: spacing['400'],
            gap: spacing['200'],
            borderRadius: borderRadii['rounded-md'],
          },
          field.containerStyle,
        ]}
      >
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
            style={[{ pointerEvents: 'none' }, labelStyle]}
            onLayout={({ nativeEvent }) => setLabelWidth(nativeEvent.layout.width)}
          >
            {field.label}
          </ReanimatedText>
          <TextInput
            ref={field.setInput}
            accessibilityLabel={field.accessibleLabel}
            accessibilityHint={field.accessibleHint}
            aria-disabled={field.disabled}
            value={field.value}
            onChangeText={field.onChange}
            placeholder={field.placeholder}
            placeholderTextColor={field.placeholderColor}
            editable={!field.disabled}
            onFocus={field.handleFocus}
            onBlur={field.handleBlur}
            style={[
              field.inputStyle,
              isFloated
                ? { paddingTop: spacing['500'] * scale, paddingBottom: spacing['100'] }
                : { paddingVertical: spacing['400'] },
            ]}
            {...field.textInputProps}
          />
        </Box>
        {field.rightContent}
      </Pressable>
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
