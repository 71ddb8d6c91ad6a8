import { Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { useLinking } from '#components/links';
import { SheetScreen, SheetScroll } from '#components/screen';
import type { ScreenProps } from '#core/navigation';
import { SUPPORT_URL } from '#core/settings';
import { pendingCardDeactivationStrings } from './strings';

/** Explains why unused cards are deactivated, and how to keep them. */
export function PendingCardDeactivationSheet({
  navigation,
  route: { params },
}: ScreenProps<'PendingCardDeactivation'>) {
  const [i18n] = useI18n(pendingCardDeactivationStrings);
  const { openURL } = useLinking();
  const { deactivationDate } = params;

  function contactSupport() {
    navigation.goBack();
    openURL(SUPPORT_URL);
  }
  return (
    <SheetScreen
      title={i18n.translate('title', { deactivationDate })}
      closeAccessibilityLabel={i18n.translate('close')}
      trackingName="PendingCardDeactivationSheetDismiss"
    >
      <SheetScroll gap="600">
        <Text variant="body+" color="text-secondary">
          {i18n.translate('description', { deactivationDate })}
        </Text>
        <Button
          emphasis="tertiary"
          trackingName="PendingCardDeactivationContactSupportButton"
          onPress={contactSupport}
        >
          {i18n.translate('contactSupport')}
        </Button>
      </SheetScroll>
    </SheetScreen>
  );
}
