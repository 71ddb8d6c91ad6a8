import { useCurrency, useNormalizeNumber } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { CompactList } from '#components/compact-list';
import { rewardCategoryListStrings } from './strings';
import type { MetadataOf } from './useTransactionDetailsScreenQuery';

type Items = NonNullable<MetadataOf<'RewardMetadataV2'>['itemBreakdown']>;

/** Compared as numbers: "2" and "2.0" are the same percentage. */
function groupByPercentage(items: Items) {
  const groups = new Map<number, Items>();
  for (const item of items) {
    const percentage = Number(item.rewardPercentage);
    groups.set(percentage, [...(groups.get(percentage) ?? []), item]);
  }
  return [...groups];
}

/** The purchases that earned cash back, grouped by percentage. */
export function RewardCategoryList({ itemBreakdown }: { itemBreakdown: Items }) {
  const [i18n] = useI18n(rewardCategoryListStrings);
  const { formatMoney } = useCurrency();
  const { formatPercentage } = useNormalizeNumber();
  return groupByPercentage(itemBreakdown).map(([percentage, items]) => (
    <CompactList
      key={percentage}
      dense
      title={i18n.translate('cashbackTitle', {
        percentage: formatPercentage(percentage / 100, { maximumFractionDigits: 2 }),
      })}
      rows={items.map(({ vendor, category, amount }) => {
        const key = `Categories.${category}` as const;
        const name = i18n.translationKeyExists(key) ? i18n.translate(key) : category;
        return { label: vendor ?? name, value: formatMoney(amount) };
      })}
    />
  ));
}
