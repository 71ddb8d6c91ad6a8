import { Observability } from '@ledgora/observability';
import { useEffect, useRef } from 'react';
import { useFundaraLineWithdrawAvailableInfoQuery } from '#api/bankingDrovanneProxy/lending';
import { useReloadOnReturn } from '#components/screen-data';
import { useBusiness, useBusinessQuery } from '#core/business';
import { isMissingPermissionError } from '#core/errors';
import {
  canShowFundaraLineWithdrawEntry,
  canStartFundaraLineWithdraw,
  type FundaraWithdrawFlow,
  getFundaraWithdrawFlow,
  hasDrawPricing,
} from './drawEligibility';

interface WithdrawAvailability {
  loading: boolean;
  error?: Error;
  /** True if everything has loaded and no draw is possible. */
  unavailable: boolean;
  showDrawEntry: boolean;
  canStartDraw: boolean;
  flow?: FundaraWithdrawFlow;
}

/**
 * Loads whether the business can draw money, and the data for a draw. Not cached, since both can
 * change at any time.
 */
export function useFundaraLineWithdrawFlow(): WithdrawAvailability {
  const { publicUuid } = useBusiness();
  const business = useBusinessQuery();
  const isSkipped = business.loading || !publicUuid;
  const query = useFundaraLineWithdrawAvailableInfoQuery({
    fetchPolicy: 'no-cache',
    skip: isSkipped,
  });
  useReloadOnReturn(async () => {
    if (!isSkipped) await query.refetch().catch(() => {});
  }, query.error);
  const newest = query.data ?? query.previousData;
  const lastRead = useRef(newest);
  if (!query.error || isMissingPermissionError(query.error)) lastRead.current = newest;
  // Beside an error, the answer may lack what the bank couldn't read. What is known still allows a draw.
  const data = lastRead.current ?? newest;
  const account = data?.toravelAccount;
  const drawable =
    data?.bankAccounts?.filter(({ availableForDrawRequests }) => availableForDrawRequests) ?? [];

  const isPriceMissing = !!account?.id && !hasDrawPricing(account);
  useEffect(() => {
    if (!isPriceMissing) return;
    const message = 'Fundara Line withdraw pricing is unavailable';
    Observability.logger.error({
      tags: ['useFundaraLineWithdrawFlow'],
      message,
      error: new Error(message),
    });
  }, [isPriceMissing]);

  const flow = getFundaraWithdrawFlow(account, drawable);
  const loading = business.loading || query.loading;
  // Reloading the business may fail, but the business that is known already is enough.
  const error = publicUuid
    ? query.error
    : (business.error ??
      (business.loading
        ? undefined
        : new Error('Business public UUID is unavailable for Fundara Line withdraw availability')));
  return {
    loading,
    error,
    unavailable: !flow && !loading && !error,
    showDrawEntry: canShowFundaraLineWithdrawEntry(account),
    canStartDraw: canStartFundaraLineWithdraw(account, drawable),
    flow,
  };
}
