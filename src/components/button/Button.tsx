import {
  ComponentType,
  InteractionType,
  NativeButton,
  type NativeButtonProps,
  resolveNativeTrackingProps,
  type TrackingProps,
} from '@ledgora/design-kit';
import { StyleSheet, View } from 'react-native';

export interface ButtonProps extends TrackingProps {
  /** The label. */
  children?: string;
  emphasis?: 'high' | 'medium' | 'tertiary' | 'low';
  destructive?: boolean;
  type?: 'pill' | '';
  disabled?: boolean;
  loading?: boolean;
  loadingText?: string;
  size?: NativeButtonProps['size'];
  icon?: NativeButtonProps['icon'];
  iconPosition?: 'leading' | 'trailing';
  fullWidth?: boolean;
  /** If it returns a promise, the button shows that it loads and ignores presses until that has settled. */
  onPress?: () => unknown;
  /** For a button that replaces another one and submits something: ignores even a slow double tap. */
  debouncesLonger?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
  onContentSizeChange?: NativeButtonProps['onContentSizeChange'];
}

/**
 * The button of the app's screens: the kit's `NativeButton`, which fills its parent's width and
 * reports presses.
 */
export function Button({
  children = '',
  emphasis,
  destructive = false,
  type = '',
  disabled = false,
  loading = false,
  loadingText = '',
  size = 'regular',
  icon = '',
  iconPosition = 'leading',
  fullWidth = true,
  onPress,
  debouncesLonger,
  accessibilityLabel = '',
  accessibilityHint = '',
  testID,
  trackingContext,
  trackingName,
  disableTracking,
  onContentSizeChange,
}: ButtonProps) {
  const onButtonPress = disabled || loading ? undefined : onPress;
  const tracking = resolveNativeTrackingProps({
    trackingContext,
    trackingName,
    disableTracking: disableTracking || !onButtonPress,
    componentType: ComponentType.Button,
    interactionType: InteractionType.Press,
  });
  const stretches = fullWidth && emphasis !== 'low';
  return (
    <View style={stretches ? styles.stretching : styles.hugging}>
      <NativeButton
        {...tracking}
        label={children}
        emphasis={emphasis}
        size={size}
        fullWidth={stretches}
        type={type}
        icon={icon}
        iconPosition={iconPosition}
        isDisabled={disabled}
        isDestructive={destructive}
        isLoading={loading}
        loadingText={loadingText}
        onButtonPress={onButtonPress}
        debouncesLonger={debouncesLonger}
        accessibilityLabelText={accessibilityLabel}
        accessibilityHintText={accessibilityHint}
        testID={testID}
        onContentSizeChange={onContentSizeChange}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  stretching: { alignSelf: 'stretch' },
  // As wide as its content, wherever its parent puts it.
  hugging: { alignItems: 'flex-start', maxWidth: '100%' },
});
