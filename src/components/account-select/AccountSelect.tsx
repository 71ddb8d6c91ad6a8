import {
  Box,
  ComponentType,
  type GlyphName,
  Text,
  type TrackingProps,
  useTextScaleSettings,
} from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { Avatar, type AvatarProps } from '#components/avatar';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';

type Shape = AvatarProps['shape'];
type AccountAvatar =
  | { icon: GlyphName; shape?: Shape }
  | (Pick<AvatarProps, 'name' | 'entityType' | 'variant'> & { shape?: Shape });

interface AccountSelectProps extends TrackingProps {
  title?: string;
  /** Shown until the user has selected an account. */
  label?: string;
  description?: string;
  balance?: string;
  selected?: boolean;
  disabled?: boolean;
  avatar?: AccountAvatar;
  onPress?: () => void;
  accessoryIcon?: GlyphName;
  surface?: 'default' | 'elevated';
  accessibilityLabelPrefix?: string;
  testID?: string;
}

/** The account field of a form; a press opens its picker. */
export function AccountSelect({
  title,
  label,
  selected = true,
  disabled = false,
  onPress,
  surface = 'default',
  accessibilityLabelPrefix,
  testID,
  trackingContext,
  trackingName,
  disableTracking,
  ...content
}: AccountSelectProps) {
  const isInteractive = !!onPress && !disabled;
  const labelParts = selected ? [title, content.description, content.balance] : [label];
  const accessibilityLabel = [accessibilityLabelPrefix, ...labelParts].filter(Boolean).join(', ');
  const field = { ...content, surface, selected, isInteractive, name: selected ? title : label };

  if (!isInteractive)
    return (
      <Box accessible testID={testID} aria-label={accessibilityLabel}>
        <AccountField {...field} isPressed={false} />
      </Box>
    );
  return (
    <SinglePressable
      testID={testID}
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ disabled: false }}
      componentType={ComponentType.ListItem}
      trackingContext={trackingContext}
      trackingName={trackingName}
      disableTracking={disableTracking}
      onPress={onPress}
    >
      {({ pressed }) => <AccountField {...field} isPressed={pressed} />}
    </SinglePressable>
  );
}

interface AccountFieldProps
  extends Pick<AccountSelectProps, 'description' | 'balance' | 'avatar' | 'accessoryIcon'> {
  name?: string;
  selected: boolean;
  surface: 'default' | 'elevated';
  isInteractive: boolean;
  isPressed: boolean;
}

function AccountField({
  name,
  description,
  balance,
  avatar = { icon: 'bank' },
  accessoryIcon = 'select',
  selected,
  surface,
  isInteractive,
  isPressed,
}: AccountFieldProps) {
  const { effectStyles } = useValtrioTheme();
  const { isAccessibleFontScale } = useTextScaleSettings();
  const [ground, effect] = fieldLook(surface, isInteractive, isPressed);
  // With large texts, names aren't cut off: the user must see whom they pay.
  const lines = isAccessibleFontScale ? undefined : 1;
  // Never cut off: half an amount would be read as another amount.
  const amount = balance && <Text variant="body+">{balance}</Text>;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="300"
      padding="300"
      borderRadius="rounded-md"
      backgroundColor={ground}
      style={effect && effectStyles[effect]}
    >
      {selected ? (
        <Avatar size="large" shape="rectangle" {...avatar} />
      ) : (
        <Avatar size="large" shape="rectangle" placeholder />
      )}
      <Box flex={1}>
        <Text variant="body+" numberOfLines={lines}>
          {name}
        </Text>
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" columnGap="200">
          {description && (
            // Not cut off: its last digits tell accounts apart.
            <Text variant="bodySmall" color="text-secondary">
              {description}
            </Text>
          )}
          {isAccessibleFontScale && amount}
        </Box>
      </Box>
      {(balance || isInteractive) && (
        <Box flexDirection="row" alignItems="center" gap="200">
          {!isAccessibleFontScale && amount}
          {isInteractive && <Icon type={accessoryIcon} color="icon-secondary" />}
        </Box>
      )}
    </Box>
  );
}

function fieldLook(surface: 'default' | 'elevated', isInteractive: boolean, isPressed: boolean) {
  if (surface === 'elevated')
    return ['surface-elevated', isPressed ? 'shadow-large' : 'shadow-default'] as const;
  if (!isInteractive) return ['surface-sunken', undefined] as const;
  return isPressed
    ? (['surface-sunken', 'borders-strong'] as const)
    : (['surface-elevated-strong', 'borders-subtle'] as const);
}
