import { Box, ComponentType, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { linking, permissions, useOnAppRefocus } from '@ledgora/platform';
import { useCallback, useEffect, useState } from 'react';
import { Banner } from '#components/banner';
import { Button } from '#components/button';
import { Card } from '#components/card';
import { Icon } from '#components/icons';
import { PageScreen, PageScroll } from '#components/screen';
import { DataScroll } from '#components/screen-data';
import { Toggle } from '#components/toggle';
import { TrackedPressable } from '#components/tracked-pressable';
import { Notification } from '#core/schema';
import { SettingSkeleton } from './SettingSkeleton';
import { notificationSettingsStrings } from './strings';
import { useNotificationSettings } from './useNotificationSettings';

/** Lets users choose which notifications about their cards they get. */
export function NotificationSettingsScreen() {
  const [i18n] = useI18n(notificationSettingsStrings);
  const isAllowed = useAreNotificationsAllowed();
  return (
    <PageScreen
      title={i18n.translate('title')}
      trackingName="NotificationSettingsBackButton"
      backLabel={i18n.translate('back')}
    >
      {isAllowed !== undefined && (isAllowed ? <NotificationSwitches /> : <NotificationsOff />)}
    </PageScreen>
  );
}

/**
 * Whether the system allows notifications; undefined until it has answered. Checked again when the app returns from the
 * background.
 */
function useAreNotificationsAllowed() {
  const [isAllowed, setAllowed] = useState<boolean>();
  const check = useCallback(() => {
    permissions.check('notifications').then(
      (status) => setAllowed(status === 'granted' || status === 'limited'),
      () => setAllowed((known) => known ?? false),
    );
  }, []);
  useEffect(check, [check]);
  useOnAppRefocus(check);
  return isAllowed;
}

function NotificationsOff() {
  const [i18n] = useI18n(notificationSettingsStrings);
  return (
    <PageScroll>
      <Box flexGrow={1} alignItems="center" justifyContent="center" padding="400" gap="400">
        <Icon type="notification" />
        <Text variant="body+" textAlign="center">
          {i18n.translate('notificationsOff')}
        </Text>
        <Text variant="body" color="text-secondary" textAlign="center">
          {i18n.translate('notificationsOffHint')}
        </Text>
        <Button
          emphasis="medium"
          fullWidth={false}
          trackingName="NotificationSettingsTurnOnNotificationsButton"
          onPress={() => linking.openSettings()}
        >
          {i18n.translate('turnOnNotifications')}
        </Button>
      </Box>
    </PageScroll>
  );
}

const alerts = [
  {
    type: Notification.CardPurchaseDeclinedSpendingLimit,
    texts: 'spendLimit',
    testID: 'spendLimitSwitch',
    trackingName: 'NotificationSettingsSpendLimit',
  },
  {
    type: Notification.CardAtmWithdrawalDeclinedSpendingLimit,
    texts: 'withdrawalLimit',
    testID: 'withdrawalLimitSwitch',
    trackingName: 'NotificationSettingsWithdrawalLimit',
  },
] as const;

function NotificationSwitches() {
  const [i18n] = useI18n(notificationSettingsStrings);
  const { business, pressed, hasFailed, handleSwitch } = useNotificationSettings();
  return (
    <DataScroll
      state={business}
      placeholder={
        <Box padding="400" gap="400">
          <SettingSkeleton lineWidth={200} />
          <SettingSkeleton lineWidth={240} />
        </Box>
      }
    >
      {({ notificationSettings }) => (
        <Box padding="400" gap="400">
          {hasFailed && <Banner variant="critical">{i18n.translate('genericError')}</Banner>}
          {alerts.map(({ type, texts, testID, trackingName }) => (
            <NotificationToggleCard
              key={type}
              label={i18n.translate(`${texts}.title`)}
              description={i18n.translate(`${texts}.subtitle`)}
              checked={
                pressed[type] ??
                notificationSettings.some((one) => one.type === type && one.pushMobile)
              }
              onToggle={(pushMobile) => void handleSwitch(type, pushMobile)}
              testID={testID}
              cardTrackingName={`${trackingName}Row`}
              trackingName={`${trackingName}Toggle`}
            />
          ))}
        </Box>
      )}
    </DataScroll>
  );
}

interface NotificationToggleCardProps {
  label: string;
  description: string;
  checked: boolean;
  onToggle: (checked: boolean) => void;
  testID: string;
  cardTrackingName: string;
  trackingName: string;
}

function NotificationToggleCard({
  label,
  description,
  checked,
  onToggle,
  testID,
  cardTrackingName,
  trackingName,
}: NotificationToggleCardProps) {
  const { borderRadii } = useValtrioTheme();
  return (
    <Box gap="200">
      <Card variant="fill">
        <TrackedPressable
          accessibilityRole="switch"
          accessibilityLabel={label}
          accessibilityState={{ checked }}
          componentType={ComponentType.ListItem}
          componentValue={String(!checked)}
          trackingName={cardTrackingName}
          // The focus outline lies inside the row, since the card would cut it off.
          style={{ borderRadius: borderRadii.extraExtraLarge, outlineOffset: -2 }}
          onPress={() => onToggle(!checked)}
        >
          <Box flexDirection="row" alignItems="center" gap="300" padding="400">
            <Text variant="body+" flex={1}>
              {label}
            </Text>
            <Toggle
              isReadByRow
              checked={checked}
              action={onToggle}
              trackingName={trackingName}
              testID={testID}
            />
          </Box>
        </TrackedPressable>
      </Card>
      <Text variant="body-xs" color="text-secondary" paddingHorizontal="400">
        {description}
      </Text>
    </Box>
  );
}
