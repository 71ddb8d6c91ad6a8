import { ReanimatedBox } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Pressable, StyleSheet, type ViewStyle } from 'react-native';
import type { AnimatedStyle } from 'react-native-reanimated';
import { moveMoneyStrings } from './strings';

interface MoveMoneyBackdropProps {
  disabled: boolean;
  onPress: () => void;
  style: AnimatedStyle<ViewStyle>;
}

/** Dims the screen behind the sheet. A press on it closes the sheet. */
export function MoveMoneyBackdrop({ disabled, onPress, style }: MoveMoneyBackdropProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={i18n.translate('MoveMoneyBackdrop.dismiss')}
      disabled={disabled}
      onPress={onPress}
      style={StyleSheet.absoluteFill}
    >
      <ReanimatedBox
        backgroundColor="surface-backdrop-base"
        style={[StyleSheet.absoluteFill, style]}
      />
    </Pressable>
  );
}
