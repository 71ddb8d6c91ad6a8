import { useI18n } from '@ledgora/i18n';
import type { Ref } from 'react';
import type { HostInstance } from 'react-native';
import { Box } from '../box';
import { BaseButton } from '../button';
import { IconButton } from '../icon-button';
import { Icon, type IconOrImage, pictureOf } from '../icons';
import { Divider } from '../layout/Divider';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { Text } from '../text';
import { dismissButtonStrings } from './strings';

export interface MessageBarProps {
  ref?: Ref<HostInstance>;
  icon?: IconOrImage;
  title?: string;
  description?: string;
  visible?: boolean;
  onDismiss?: () => void;
  action?: { label: string; onPress: () => void };
}

/** A slim strip across the screen that can always be closed. */
export function MessageBar({
  ref,
  icon,
  title,
  description,
  visible = false,
  onDismiss,
  action,
}: MessageBarProps) {
  const [i18n] = useI18n(dismissButtonStrings);
  const { isAccessibleFontScale } = useTextScaleSettings();
  // Large texts need more lines to say the same.
  const atMost = (lines: number) => (isAccessibleFontScale ? undefined : lines);
  // Beside an action they would have room for a few letters.
  const isStacked = isAccessibleFontScale && !!action;
  if (!visible) return null;
  return (
    <>
      <Box
        ref={ref}
        flexDirection={isStacked ? 'column' : 'row'}
        justifyContent="space-between"
        paddingHorizontal="400"
        paddingVertical="200"
        backgroundColor="bg-surface"
      >
        <Box flex={isStacked ? undefined : 1} flexDirection="row" alignItems="center">
          {icon && (
            <Box paddingRight="300">
              <Icon {...pictureOf(icon)} size="medium" color="icon-success" />
            </Box>
          )}
          <Box flex={1}>
            {title && (
              <Text variant="heading-md" numberOfLines={atMost(1)}>
                {title}
              </Text>
            )}
            {description && (
              <Text variant="body-xs" color="text-secondary" numberOfLines={atMost(title ? 1 : 2)}>
                {description}
              </Text>
            )}
          </Box>
        </Box>
        <Box
          flexDirection="row"
          alignItems="center"
          alignSelf={isStacked ? 'flex-end' : undefined}
          paddingLeft="300"
        >
          {action && (
            <Box paddingRight="300">
              <BaseButton emphasis="low" type="pill" onPress={action.onPress}>
                {action.label}
              </BaseButton>
            </Box>
          )}
          <IconButton
            type="legacy-x-small"
            size="medium"
            color="icon-secondary"
            accessibilityLabel={i18n.translate('DismissButton.accessibilityLabel')}
            onPress={onDismiss}
          />
        </Box>
      </Box>
      <Divider />
    </>
  );
}
