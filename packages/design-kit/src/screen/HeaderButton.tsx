import { Box } from '../box';
import { type GlyphName, Icon } from '../icons';
import { Text } from '../text';
import { Touchable, type TouchableProps } from '../touchable';

export interface HeaderButtonProps extends Pick<TouchableProps, 'onPress' | 'disabled' | 'testID'> {
  icon?: GlyphName;
  /** Shown beside the icon, or alone. */
  text?: string;
  /** By default the text. */
  accessibilityLabel?: string;
}

/** A button at either end of a page's header. */
export function HeaderButton({
  icon,
  text,
  accessibilityLabel = text,
  disabled,
  ...touchable
}: HeaderButtonProps) {
  return (
    <Touchable
      {...touchable}
      disabled={disabled}
      accessibilityLabel={accessibilityLabel}
      hitSlop={12}
    >
      <Box flexDirection="row" alignItems="center" gap="100" marginHorizontal="400">
        {icon && <Icon type={icon} color={disabled ? 'icon-disabled' : 'icon'} />}
        {text && (
          <Text variant="body-md" color={disabled ? 'text-disabled' : 'text'}>
            {text}
          </Text>
        )}
      </Box>
    </Touchable>
  );
}
