import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffectEvent } from 'react';
import { getCashflowTimelineChartDateRange, useBankingApolloClient } from '#api';
import { GetWalletV3Document } from '#api/banking/accounts';
import { GetCashflowTimelineChartDocument } from '#api/banking/transactions';

/**
 * Calls back when the user returns from a screen that has loaded another total than this one shows:
 * money has moved meanwhile.
 */
export function useOnOtherTotal(total: string | undefined, callback: () => void) {
  const readTotals = useTotalsElsewhere();
  const compare = useEffectEvent(() => {
    if (total && readTotals().some((other) => other !== toCents(total))) callback();
  });
  useFocusEffect(useCallback(() => compare(), []));
}

/**
 * The totals of the wallet and the cash flow in cents, as far as these screens have been loaded.
 */
function useTotalsElsewhere() {
  const client = useBankingApolloClient();
  return () => {
    const wallet = client.readQuery({ query: GetWalletV3Document });
    const cashflow = client.readQuery({
      query: GetCashflowTimelineChartDocument,
      variables: getCashflowTimelineChartDateRange(),
    });
    const accounts = wallet?.business?.bankAccounts;
    const today = cashflow?.business?.balanceGraph?.points.at(-1);
    return [
      accounts?.reduce((sum, { balance }) => sum + toCents(balance?.available?.amount ?? '0'), 0),
      today && toCents(today.availableBalance.amount),
    ].filter((cents) => cents !== undefined);
  };
}

const toCents = (amount: string) => Math.round(Number(amount) * 100);
