import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Image } from 'react-native';
import { Button } from '#components/button';
import { IconButton } from '#components/icons';
import { PageScroll, Screen, ScreenHeader } from '#components/screen';
import { useActiveShop } from '#core/business';
import { resetNavigation } from '#core/navigation';
import ownerInviteAlert from './assets/owner-invite-alert.png';
import { ownerInviteStrings } from './strings';

/** Shown to users who may not open an account: an owner of the business has to. */
export function RegisteredBusinessOwnerInviteStep() {
  const [i18n] = useI18n(ownerInviteStrings);
  const { activeShop } = useActiveShop();

  return (
    <Screen
      surface="surface-base"
      footerFade="blur"
      header={
        <ScreenHeader
          left={
            <IconButton
              type="cross"
              emphasis="secondary"
              accessibilityLabel={i18n.translate('close')}
              trackingName="RegisteredBusinessOwnerInviteCloseButton"
              // Without an active shop there is no main screen to return to.
              onPress={() => resetNavigation(activeShop ? 'Main' : 'Destinations')}
            />
          }
        />
      }
      footer={
        <Box padding="400">
          <Button
            emphasis="medium"
            trackingName="RegisteredBusinessOwnerInviteSendInviteButton"
            // Sending an invitation isn't built yet.
            onPress={() => {}}
          >
            {i18n.translate('sendInvite')}
          </Button>
        </Box>
      }
    >
      <RegisteredBusinessOwnerInviteContent />
    </Screen>
  );
}

function RegisteredBusinessOwnerInviteContent() {
  const [i18n] = useI18n(ownerInviteStrings);
  return (
    <PageScroll>
      <Box
        flexGrow={1}
        alignItems="center"
        justifyContent="center"
        gap="400"
        paddingHorizontal="400"
        paddingBottom="800"
      >
        <Image source={ownerInviteAlert} resizeMode="contain" style={{ width: 108, height: 108 }} />
        <Text variant="titleLarge+" textAlign="center">
          {i18n.translate('title')}
        </Text>
        <Text variant="body+" color="content-secondary" textAlign="center">
          {i18n.translate('description')}
        </Text>
        <Text variant="body+" color="content-secondary" textAlign="center">
          {i18n.translate('savedProgress')}
        </Text>
      </Box>
    </PageScroll>
  );
}
