import { useI18n } from '@ledgora/i18n';
import { formatAccountNumber } from '#components/accounts';
import { CompactList } from '#components/compact-list';
import { cardPurchaseInfoListStrings } from './strings';
import type { MetadataOf } from './useTransactionDetailsScreenQuery';

type Card = NonNullable<MetadataOf<'CardTransactionMetadata'>['card']>;

export function CardPurchaseInfoList({ card }: { card: Card }) {
  const [i18n] = useI18n(cardPurchaseInfoListStrings);
  return (
    <CompactList
      rows={[
        { label: i18n.translate(`Cards.${card.kind}`), value: formatAccountNumber(card.last4) },
        { label: i18n.translate('madeBy'), value: card.cardHolderName },
      ]}
    />
  );
}
