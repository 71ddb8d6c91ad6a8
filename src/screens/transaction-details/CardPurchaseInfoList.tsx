import { useI18n } from '@ledgora/i18n';
import { formatAccountNumber } from '#components/accounts';
import { CompactList } from '#components/compact-list';
import { cardPurchaseInfoListStrings } from './strings';
import type { MetadataOf } from './useTransactionDetailsScreenQuery';

type Card = NonNullable<MetadataOf<'CardTransactionMetadata'>['card']>;

export function CardPurchaseInfoList({ card }: { card: Card }) {
  const [i18n] = useI18n(cardPurchaseInfoListStrings);
  const kind = `Cards.${card.kind}` as const;
  return (
    <CompactList
      rows={[
        {
          // Shows the bank's own value for a kind that has no translation yet.
          label: i18n.translationKeyExists(kind) ? i18n.translate(kind) : card.kind,
          value: formatAccountNumber(card.last4),
        },
        { label: i18n.translate('madeBy'), value: card.cardHolderName },
      ]}
    />
  );
}
