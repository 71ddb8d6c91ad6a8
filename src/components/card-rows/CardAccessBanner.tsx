import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { Banner } from '#components/banner';
import { isPastExpectedArrival, parseLocalDate } from '#components/dates';
import { useLinking } from '#components/links';
import { SUPPORT_URL } from '#core/settings';
import { cardAccessBannerStrings } from './strings';

interface CardAccessBannerProps {
  cardsDisabled?: boolean | null;
  /** A day such as "2026-04-20". */
  willBeDeactivatedAtDueToInactivity?: string | null;
}

/** Says that the business's cards no longer work, or until when they will. */
export function CardAccessBanner({
  cardsDisabled,
  willBeDeactivatedAtDueToInactivity: day,
}: CardAccessBannerProps) {
  const [i18n] = useI18n(cardAccessBannerStrings);
  const { openURL } = useLinking();
  const navigation = useNavigation();

  if (cardsDisabled)
    return (
      <Banner
        trackingName="CardsDeactivatedContactSupportBanner"
        onPress={() => openURL(SUPPORT_URL)}
      >
        {i18n.translate('deactivated')}
      </Banner>
    );

  const lastDay = parseLocalDate(day ?? '');
  if (Number.isNaN(+lastDay) || isPastExpectedArrival(day)) return null;
  const deactivationDate = i18n.formatDate(lastDay, {
    month: 'long',
    day: 'numeric',
    year: 'numeric',
  });
  return (
    <Banner
      trackingName="CardsPendingDeactivationBanner"
      onPress={() => navigation.navigate('PendingCardDeactivation', { deactivationDate })}
    >
      {i18n.translate('willBeDeactivated', { deactivationDate })}
    </Banner>
  );
}
