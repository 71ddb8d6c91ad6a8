import { useIsDomesticUSWiresEnabled } from '#core/flags';
import { TransactionCategory } from '#core/schema';
import { isDomesticUSWireTransfer } from '#screens/transactions';
import { CardPurchaseInfoList } from './CardPurchaseInfoList';
import { EarningsRateRewardList } from './EarningsRateRewardList';
import { RewardCategoryList } from './RewardCategoryList';
import { USDomesticWireList } from './USDomesticWireList';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

/** Details that only certain kinds of transactions have. */
export function TransactionDetailsListSection({
  transaction: { display, metadata },
}: {
  transaction: TransactionV3Fragment;
}) {
  const domesticUSWiresEnabled = useIsDomesticUSWiresEnabled();
  switch (metadata?.__typename) {
    case 'CardTransactionMetadata': {
      const isPurchase = display.category === TransactionCategory.CardPurchase;
      return isPurchase && metadata.card && <CardPurchaseInfoList card={metadata.card} />;
    }
    case 'APYRewardMetadataV2':
      return !!metadata.apyRates?.length && <EarningsRateRewardList apyRates={metadata.apyRates} />;
    case 'RewardMetadataV2':
      return (
        !!metadata.itemBreakdown?.length && (
          <RewardCategoryList itemBreakdown={metadata.itemBreakdown} />
        )
      );
    case 'TransferMetadata':
      return (
        domesticUSWiresEnabled &&
        isDomesticUSWireTransfer(metadata) && (
          <USDomesticWireList description={metadata.description} />
        )
      );
    default:
      return null;
  }
}
