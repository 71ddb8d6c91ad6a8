import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Pressable } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { Icon } from '#components/icons';
import { entityItemStrings } from './strings';

interface DeleteAffordanceProps {
  disabled: boolean;
  onPress?: () => void;
  revealsActions: boolean;
}

/** Shown while the list is edited. */
export function DeleteAffordance({ disabled, onPress, revealsActions }: DeleteAffordanceProps) {
  const [i18n] = useI18n(entityItemStrings);
  const label = revealsActions ? 'EntityItem.revealActionsLabel' : 'EntityItem.deleteLabel';
  return (
    <Pressable
      role="button"
      aria-label={i18n.translate(label)}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={{ opacity: disabled ? 0.5 : 1 }}
    >
      <Icon type="minus-circle-filled" color="text-critical" />
    </Pressable>
  );
}

/** Hidden while the row is swiped. */
export function DragHandle({
  translation,
  disabled,
}: {
  translation: SharedValue<number>;
  disabled: boolean;
}) {
  const { dimensions, spacing } = useValtrioTheme();
  const width = dimensions.iconMedium;
  const gap = spacing['200'];
  const style = useAnimatedStyle(() => {
    const shown = 1 - Math.min(Math.max(-translation.value, 0) / (width + gap), 1);
    return {
      marginLeft: gap * shown,
      width: width * shown,
      opacity: disabled ? shown / 2 : shown,
    };
  });
  return (
    <Animated.View style={[{ overflow: 'hidden' }, style]}>
      <Box width={width} alignItems="center">
        <Icon type="drag-handle" color="icon-disabled" />
      </Box>
    </Animated.View>
  );
}
