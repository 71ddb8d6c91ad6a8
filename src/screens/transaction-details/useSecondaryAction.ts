import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { getShopHandle, useLinking } from '#components/links';
import { useActiveShop } from '#core/business';
import { parseGid } from '#core/schema';
import { ADMIN_WEB_HOST, SUPPORT_URL } from '#core/settings';
import { secondaryActionStrings } from './strings';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

const rewardsCategoriesUrl = new URL(
  '/manual/finance/vendrix-ledgora/rewards/cashback-rewards#eligible-transactions-for-cashback-rewards',
  SUPPORT_URL,
).href;

/** The button that opens more information on this kind of transaction. */
export function useSecondaryAction({ metadata }: TransactionV3Fragment) {
  const [i18n] = useI18n(secondaryActionStrings);
  const navigation = useNavigation();
  const { openURL } = useLinking();
  const { activeShop } = useActiveShop();

  switch (metadata?.__typename) {
    case 'APYRewardMetadataV2':
      return {
        label: i18n.translate('earningsRateInfoAction'),
        trackingName: 'TransactionDetailsEarningsRateInfoButton',
        onPress: () => navigation.navigate('EarningsRate'),
      };
    case 'RewardMetadataV2':
      return {
        label: i18n.translate('viewRewardsCategoriesAction'),
        trackingName: 'TransactionDetailsRewardsCategoriesButton',
        onPress: () => openURL(rewardsCategoriesUrl),
      };
    case 'DepositMetadataV2': {
      const payoutId = parseGid(metadata.depositGid);
      if (!payoutId || !activeShop) return undefined;
      const store = getShopHandle(activeShop.shopDomain);
      return {
        label: i18n.translate('viewTransactionsOnVendrix'),
        trackingName: 'TransactionDetailsViewVendrixPayoutButton',
        onPress: () =>
          openURL(`https://${ADMIN_WEB_HOST}/store/${store}/payments/payouts/${payoutId}`),
      };
    }
    default:
      return undefined;
  }
}
