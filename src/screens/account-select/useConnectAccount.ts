import { useI18n } from '@ledgora/i18n';
import { uuid } from '@ledgora/platform';
import { useRefetchAfterMutation } from '#api';
import { GetAccountSelectSheetDocument } from '#api/banking/accounts';
import {
  LinkedAccountsScreenDocument,
  useConnectExternalAccountMutation,
  useInitiatePlaidConnectionMutation,
} from '#api/banking/externalAccounts';
import {
  addConnectedAccount,
  connectAccount,
  type NoLink,
  pickAccount,
  startLink,
  useLoadLinkedAccounts,
} from '#components/bank-link';
import { useAsk } from '#components/dialogs';
import { useWhileLoading } from '#components/toasts';
import { reportExternalAccountLink, useSessionIds } from '#core/reports';
import { BUNDLE_IDENTIFIER } from '#core/settings';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { accountSelectStrings } from './strings';

interface Business {
  id: string;
  ownerId: string;
  /** The accounts as the screen lists them. */
  externalAccounts: readonly { id: string }[];
}

/**
 * By user and business, the account whose connection may have succeeded without an answer. It is
 * kept after the screen has closed, so that the next attempt doesn't connect the account twice.
 */
const unclearIds = new Map<string, string>();

/** Connects an account at another bank. Returns its id, or undefined if it wasn't connected. */
export function useConnectAccount(business: Business | undefined) {
  const [i18n] = useI18n(accountSelectStrings);
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const [initiate] = useInitiatePlaidConnectionMutation({ fetchPolicy: 'no-cache' });
  const [connect] = useConnectExternalAccountMutation({
    fetchPolicy: 'no-cache',
    update: addConnectedAccount(business?.id),
  });
  const refetchAfterMutation = useRefetchAfterMutation();
  const loadLinked = useLoadLinkedAccounts();
  const { submit } = useSubmission();
  const whileLoading = useWhileLoading();
  const ask = useAsk();
  const sessionIds = useSessionIds();
  const owner = `${sessionIds.identityUuid} ${business?.id}`;

  const report = (
    actionResult: 'success' | NoLink['status'],
    externalAccountId?: string,
    errorMessage?: string,
  ) =>
    reportExternalAccountLink({
      ...sessionIds,
      shopId: business?.ownerId,
      businessId: business?.id,
      externalAccountId,
      actionResult,
      errorMessage,
    });

  const start = () =>
    startLink(
      () =>
        initiate({
          variables: { idempotencyKey: uuid(), androidPackageName: BUNDLE_IDENTIFIER },
        }),
      {
        tags: ['useConnectAccount', 'start'],
        refused: 'Initiate Plaid connection mutation failed',
        failed: 'Exception starting a connection to another bank',
      },
    );

  function giveUp({ status, errorMessage, explanation }: NoLink, externalAccountId?: string) {
    report(status, externalAccountId, errorMessage);
    if (status === 'cancelled') return;
    // Not awaited: the button would show a spinner while the user reads this.
    void ask({
      body: explanation ?? i18n.translate('connectError'),
      actions: [{ answer: 'ok', label: i18n.translate('ok'), variant: 'tertiary' }],
    });
  }

  /**
   * Whether the bank has connected the account after all; undefined if the list can't be loaded.
   */
  async function isConnected(externalAccountId: string) {
    const linked = await whileLoading(i18n.translate('loading'), loadLinked).catch(() => undefined);
    return linked?.some(({ id }) => id === externalAccountId);
  }

  async function link() {
    const unclear = unclearIds.get(owner);
    // If the list shows that account already, the user wants to connect another one.
    if (unclear && !business?.externalAccounts.some(({ id }) => id === unclear)) {
      const isThere = await isConnected(unclear);
      // Connecting it again could add it to the list twice.
      if (isThere === undefined)
        return giveUp({ status: 'failure', errorMessage: 'Accounts unavailable' }, unclear);
      unclearIds.delete(owner);
      if (isThere) {
        report('success', unclear);
        return unclear;
      }
    }

    const started = await whileLoading(i18n.translate('loading'), start);
    if (started.status !== 'started') return giveUp(started);
    const { externalAccountId } = started;

    const picked = await pickAccount(started);
    if (picked.status !== 'picked') return giveUp(picked, externalAccountId);

    const connected = await whileLoading(i18n.translate('connecting'), async () => {
      const outcome = await connectAccount(
        {
          externalAccountId,
          send: () => connect({ variables: picked.account }),
          loadLinked,
        },
        {
          tags: ['useConnectAccount', 'connect'],
          refused: 'Connect account mutation failed',
          failed: 'Exception connecting new external account',
        },
      );
      // Even without an answer the account may be connected.
      if (outcome.status !== 'cancelled')
        await refetchAfterMutation({
          tags: ['useConnectAccount', 'refetch'],
          include: [GetAccountSelectSheetDocument, LinkedAccountsScreenDocument],
        });
      return outcome;
    });
    if (connected.status !== 'connected') {
      if (connected.isUnclear) unclearIds.set(owner, externalAccountId);
      return giveUp(connected, externalAccountId);
    }
    report('success', externalAccountId);
    return connected.externalAccountId;
  }

  return async () => {
    if (!tfaEnabled) return tfaSetupAlert();
    return (await submit(link)) || undefined;
  };
}
