import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Avatar } from '#components/avatar';
import { LateSpinner } from '#components/icons';
import { useLinking } from '#components/links';
import { ActionsPopoverMenu } from '#components/popover-menu';
import { ScreenHeader, useScreenName } from '#components/screen';
import { SinglePressable } from '#components/tracked-pressable';
import { useIdentityContext } from '#core/account';
import { IDENTITY_SERVICE_HOST } from '#core/settings';
import { useFullLogout } from '#identity';
import { destinationsStrings } from './strings';

/** The title of a picker, with buttons for the user's profile and the logout. */
export function PickerHeader({ title }: { title: string }) {
  useScreenName(title);
  const { account } = useIdentityContext();
  const { openURL } = useLinking();
  const { fullLogout, logoutLoading } = useFullLogout();
  const userId = account?.userInfo.sub;
  const profile = userId ? `/accounts/${userId}/redirect` : '/login';
  return (
    <ScreenHeader
      left={
        <Text variant="titleMedium+" accessibilityRole="header">
          {title}
        </Text>
      }
      right={
        <Box>
          <Box style={logoutLoading && { opacity: 0.3, pointerEvents: 'none' }}>
            <ProfileMenu
              name={account?.userInfo.name ?? ''}
              onViewProfile={() => openURL(`https://${IDENTITY_SERVICE_HOST}${profile}`)}
              onLogout={fullLogout}
            />
          </Box>
          {logoutLoading && <LateSpinner />}
        </Box>
      }
    />
  );
}

interface ProfileMenuProps {
  name: string;
  onViewProfile: () => void;
  onLogout: () => void;
}

export function ProfileMenu({ name, onViewProfile, onLogout }: ProfileMenuProps) {
  const [i18n] = useI18n(destinationsStrings);
  return (
    <ActionsPopoverMenu
      label={i18n.translate('ProfileMenu.accessibilityLabel')}
      actions={[
        {
          id: 'view-profile',
          icon: 'profile-outlined',
          label: i18n.translate('ProfileMenu.viewProfile'),
          trackingName: 'ProfileMenuViewProfileButton',
          onPress: onViewProfile,
        },
        {
          id: 'logout',
          icon: 'exit',
          label: i18n.translate('ProfileMenu.logout'),
          tone: 'critical',
          trackingName: 'ProfileMenuLogoutButton',
          onPress: onLogout,
        },
      ]}
      renderActivator={({ active, toggle, anchorRef }) => (
        <SinglePressable
          accessibilityLabel={i18n.translate('ProfileMenu.accessibilityLabel')}
          hitSlop={8}
          trackingName="ProfileMenuOpenButton"
          onPress={toggle}
        >
          {({ pressed }) => (
            <Box
              ref={anchorRef}
              collapsable={false}
              borderRadius="full"
              overflow="hidden"
              backgroundColor={active || pressed ? 'bg-fill-tertiary' : undefined}
            >
              <Avatar size="large" shape="rounded" entityType="person" name={name} />
            </Box>
          )}
        </SinglePressable>
      )}
    />
  );
}
