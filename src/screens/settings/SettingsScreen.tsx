import { Box, type GlyphName, Text } from '@ledgora/design-kit';
import type { ColorKey } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { buildSettings } from '@ledgora/platform';
import { type ReactNode, useState } from 'react';
import { Card } from '#components/card';
import { Icon, IconButton, LateSpinner } from '#components/icons';
import { ListItem, type ListItemProps, ListProvider } from '#components/list';
import { PageScreen, PageScroll } from '#components/screen';
import { Toggle } from '#components/toggle';
import type { ScreenProps } from '#core/navigation';
import { useBiometricLogin, useFullLogout } from '#identity';
import { settingsStrings } from './strings';

type Props = Pick<ScreenProps<'Settings'>, 'navigation'>;

/** The settings of the user's account. */
export function SettingsScreen({ navigation }: Props) {
  const [i18n] = useI18n(settingsStrings);
  return (
    <PageScreen
      title={i18n.translate('Settings.screenName')}
      trackingName="SettingsScreenBackButton"
      backLabel="Back"
      right={
        <IconButton
          type="info"
          emphasis="secondary"
          accessibilityLabel="Info"
          trackingName="SettingsScreenInfoButton"
          onPress={() => navigation.navigate('SettingsInfo')}
        />
      }
    >
      <SettingsScreenContent navigation={navigation} />
    </PageScreen>
  );
}

function SettingsScreenContent({ navigation }: Props) {
  const [i18n] = useI18n(settingsStrings);
  const linkedAccounts = i18n.translate('Settings.internalLinks.linkedAccounts');

  return (
    <PageScroll>
      <Box padding="400" gap="400">
        <SettingsCard>
          <SettingsRow
            icon="adjust"
            label={i18n.translate('Settings.internalLinks.transferLimit')}
            trackingName="SettingsTransferLimitsRow"
            onPress={() => navigation.navigate('TransferLimits')}
          />
          <SettingsRow
            icon="plus-circle"
            label={linkedAccounts}
            trackingName="SettingsLinkedAccountsRow"
            onPress={() => navigation.navigate('LinkedAccounts', { title: linkedAccounts })}
          />
          <SettingsRow
            icon="profile-outlined"
            label={i18n.translate('Settings.internalLinks.recipients')}
            trackingName="SettingsRecipientsRow"
            onPress={() => navigation.navigate('Recipients')}
          />
          <SettingsRow
            icon="notification"
            label={i18n.translate('Settings.internalLinks.notifications')}
            trackingName="SettingsNotificationsRow"
            onPress={() => navigation.navigate('NotificationSettings')}
          />
        </SettingsCard>
        <SignInCard />
        {buildSettings.isInternal && (
          <SettingsCard>
            <SettingsRow
              icon="tools"
              label={i18n.translate('Settings.internalLinks.internal')}
              disableTracking
              onPress={() => navigation.navigate('Internal')}
            />
          </SettingsCard>
        )}
        <LegalNotices />
      </Box>
    </PageScroll>
  );
}

const SettingsCard = ({ children }: { children: ReactNode }) => (
  <Card variant="fill">
    <ListProvider>{children}</ListProvider>
  </Card>
);

interface SettingsRowProps extends Omit<ListItemProps, 'children'> {
  icon: GlyphName;
  label: string;
  color?: ColorKey;
  /** The background of a tile, behind its icon. */
  tile?: ColorKey;
  trailing?: ReactNode;
}

const SettingsRow = ({
  icon,
  label,
  color,
  tile,
  trailing = <Icon type="chevron-right" color="icon-disabled" />,
  ...row
}: SettingsRowProps) => (
  <ListItem accessibilityLabel={label} {...row}>
    <ListItem.Leading>
      <Box
        padding={tile && '050'}
        borderRadius="rounded-xsm"
        alignItems="center"
        backgroundColor={tile}
      >
        <Icon type={icon} color={color ?? 'content-primary'} />
      </Box>
    </ListItem.Leading>
    <ListItem.Content>
      <ListItem.Title title={label} color={color} />
    </ListItem.Content>
    <ListItem.Trailing>{trailing}</ListItem.Trailing>
  </ListItem>
);

function SignInCard() {
  const [i18n] = useI18n(settingsStrings);
  const { fullLogout, logoutLoading } = useFullLogout();
  return (
    <Box>
      <SettingsCard>
        <BiometricsRow isLeaving={logoutLoading} />
        <SettingsRow
          icon="exit"
          label={i18n.translate('Settings.logout')}
          color="text-critical"
          tile="surface-critical-subtle"
          trailing={null}
          disabled={logoutLoading}
          trackingName="SettingsLogoutRow"
          onPress={fullLogout}
        />
      </SettingsCard>
      {logoutLoading && <LateSpinner />}
    </Box>
  );
}

function BiometricsRow({ isLeaving }: { isLeaving: boolean }) {
  const [i18n] = useI18n(settingsStrings);
  const {
    biometricsEnabled,
    biometricsTypeSupported,
    biometricsTypeSupportedLocalized: biometricType,
    biometricsTypeIcon,
    updateBiometricsLogin,
  } = useBiometricLogin();
  /** The requested state, while the system asks for a fingerprint or face. */
  const [pending, setPending] = useState<boolean>();
  const isSupported = biometricsTypeSupported !== null;
  const isOn = isSupported && (pending ?? biometricsEnabled);
  const label = i18n.translate('Settings.internalLinks.enableBiometrics', { biometricType });

  async function change(enabled: boolean) {
    setPending(enabled);
    // After a failure the switch goes back to the actual state, which says enough.
    await updateBiometricsLogin(enabled).catch(() => {});
    setPending(undefined);
  }
  return (
    <SettingsRow
      icon={biometricsTypeIcon}
      label={label}
      accessibilityRole="switch"
      accessibilityState={{ checked: isOn }}
      disabled={!isSupported || isLeaving}
      trackingContext={{
        trackingName: 'SettingsBiometricsRow',
        componentValue: String(!biometricsEnabled),
      }}
      onPress={() => void change(!biometricsEnabled)}
      trailing={
        <Toggle
          isReadByRow
          testID="biometric-switch"
          trackingName="SettingsBiometricsToggle"
          checked={isOn}
          disabled={!isSupported || isLeaving}
          action={(enabled) => void change(enabled)}
        />
      }
    />
  );
}

/** These texts belong to the app's shared ones, not to this screen. */
function LegalNotices() {
  const [i18n] = useI18n();
  const year = String(new Date().getFullYear());
  return (
    <Box gap="200" paddingHorizontal="400">
      {[
        i18n.translate('Legal.Settings.copyright', { year }),
        i18n.translate('Legal.Settings.disclaimer'),
      ].map((notice) => (
        <Text key={notice} variant="body-xs" color="text-secondary" textAlign="center">
          {notice}
        </Text>
      ))}
    </Box>
  );
}
