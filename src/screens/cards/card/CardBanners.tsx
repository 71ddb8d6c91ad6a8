import { useCurrency } from '@ledgora/design-kit';
import { type I18n, type Strings, useI18n } from '@ledgora/i18n';
import { accountContentStrings } from '#components/accounts';
import { Banner, type BannerProps } from '#components/banner';
import { useAdminCardPage, useCardPressNavigation } from '#components/card-rows';
import { useLinking } from '#components/links';
import { deliveryProgress } from '#components/wallet-card';
import { CardKind, CardStatus } from '#core/schema';
import { SUPPORT_URL } from '#core/settings';
import { carrierName, formatShortDate } from '../activation/deliveryDescription';
import { activateCardContentStrings } from '../activation/strings';
import { bannerFor, type CardOnScreen, type Replacement } from './cardBanner';
import { daysUntilCardExpires, formatExpiryDate } from './cardExpiry';
import { cardContentStrings } from './strings';

type Translator = typeof cardContentStrings extends Strings<infer Key> ? I18n<Key> : never;

const CARD_SECURITY_URL = `${SUPPORT_URL}manual/finance/vendrix-ledgora/cards/card-security`;
const URGENT_DAYS = 45;

/** Shows the most important notice about a card, and what the user can do about it. */
export function CardBanners({ card }: { card: CardOnScreen }) {
  const [i18n] = useI18n(cardContentStrings);
  const { formatMoney } = useCurrency();
  const { openURL } = useLinking();

  const banner = bannerFor(card);
  switch (banner) {
    case 'spendingLimitReached':
    case 'atmWithdrawalLimitReached': {
      const isSpending = banner === 'spendingLimitReached';
      const limit = isSpending ? card.dailySpendingLimit : card.dailyAtmWithdrawalLimit;
      return (
        <Banner variant="highlight">
          {i18n.translate(`banners.${banner}`, { amount: limit ? formatMoney(limit, 2) : '' })}
        </Banner>
      );
    }
    case 'replacement':
      return card.replacedBy && <ReplacementBanner card={card} replacement={card.replacedBy} />;
    case 'fraudCanceled':
      return (
        <OrderBanner
          cardId={card.id}
          variant="critical"
          trackingName="CardFraudCanceledBanner"
          accessibilityLabel={i18n.translate('banners.fraudCanceled.tapAccessibilityLabel')}
        >
          {i18n.translate('banners.fraudCanceled.body')}
        </OrderBanner>
      );
    case 'expired':
      return (
        <OrderBanner
          cardId={card.id}
          trackingName="CardExpiredBanner"
          accessibilityLabel={i18n.translate('banners.expired.tapAccessibilityLabel')}
        >
          {i18n.translate('banners.expired.body')}
        </OrderBanner>
      );
    case 'expiringSoon':
      return (
        <OrderBanner
          cardId={card.id}
          trackingName="CardExpiringSoonBanner"
          accessibilityLabel={i18n.translate('banners.expiringSoon.tapAccessibilityLabel')}
        >
          {expiringSoonBody(card, i18n)}
        </OrderBanner>
      );
    case 'locked': {
      const text = (learnMoreLink: string) =>
        i18n.translate('banners.cardLocked', { learnMoreLink }).trim();
      return (
        <Banner
          trackingName="CardLockedLearnMoreBanner"
          accessibilityLabel={text(i18n.translate('banners.learnMoreLink'))}
          onPress={() => openURL(CARD_SECURITY_URL)}
        >
          {text('')}
        </Banner>
      );
    }
    default:
      return null;
  }
}

interface ActionBannerProps extends BannerProps {
  children: string;
  /** What a press on the banner does. */
  accessibilityLabel: string;
}

/** Screen readers say the banner's text before what a press does. */
const ActionBanner = ({ accessibilityLabel, ...banner }: ActionBannerProps) => (
  <Banner {...banner} accessibilityLabel={`${banner.children}, ${accessibilityLabel}`} />
);

interface OrderBannerProps extends Omit<ActionBannerProps, 'onPress'> {
  cardId: string;
}

/** Opens the page on which the user orders a replacement for this card. */
function OrderBanner({ cardId, ...banner }: OrderBannerProps) {
  const openAdminPage = useAdminCardPage();
  return <ActionBanner {...banner} onPress={() => openAdminPage(cardId, 'replace')} />;
}

function expiringSoonBody({ expMonth, expYear }: CardOnScreen, i18n: Translator): string {
  const daysLeft = daysUntilCardExpires(expMonth, expYear);
  const isUrgent = daysLeft !== undefined && daysLeft <= URGENT_DAYS;
  return i18n.translate(`banners.expiringSoon.${isUrgent ? 'urgentBody' : 'body'}`, {
    expiryDate: formatExpiryDate(expMonth, expYear, i18n),
  });
}

interface ReplacementProps {
  card: CardOnScreen;
  replacement: Replacement;
}

/** Opens the activation of the card that replaces this one. */
function ReplacementBanner({ card, replacement }: ReplacementProps) {
  const [i18n] = useI18n(cardContentStrings);
  const openCard = useCardPressNavigation();
  const arrival = useArrivalText(replacement);
  return (
    <ActionBanner
      trackingName="CardReplacementReadyBanner"
      accessibilityLabel={i18n.translate('banners.replacementReady.tapAccessibilityLabel')}
      onPress={() =>
        openCard({ id: replacement.id, kind: CardKind.Physical, status: CardStatus.Inactive })
      }
    >
      {replacementBannerBody(card, replacement, i18n, arrival)}
    </ActionBanner>
  );
}

/**
 * Says when and where a card arrives. Until the card is shipped, the bank may not know all of that.
 */
function useArrivalText({ deliveryDetails: delivery }: Replacement): string {
  const [i18n] = useI18n(cardContentStrings);
  const [carriers] = useI18n(activateCardContentStrings);
  const [shorter] = useI18n(accountContentStrings);
  const address = delivery?.deliveryAddress?.address1;
  const date = formatShortDate(delivery?.expectedArrivalDate ?? '', i18n, 'short');
  const carrier = delivery?.carrier && carrierName(delivery.carrier, carriers);
  return address && date && carrier
    ? i18n.translate('banners.replacementShipped.body', { address, date, carrier })
    : shorter.translate('card.replacementShipped');
}

/** `arrival` is the text for a replacement that is still on its way. */
function replacementBannerBody(
  { status, expMonth, expYear }: CardOnScreen,
  { deliveryDetails: delivery }: Replacement,
  i18n: Translator,
  arrival: string,
): string {
  if (deliveryProgress(delivery) !== 'arrived') return arrival;
  // A card that was reported lost stopped working at once, so its expiry date would mislead.
  return status === CardStatus.Active || status === CardStatus.Locked
    ? i18n.translate('banners.replacementReady.expiringBody', {
        expiryDate: formatExpiryDate(expMonth, expYear, i18n),
      })
    : i18n.translate('banners.replacementReady.expiredBody');
}
