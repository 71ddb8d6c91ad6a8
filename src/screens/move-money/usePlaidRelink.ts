import { useI18n } from '@ledgora/i18n';
import { uuid } from '@ledgora/platform';
import { useEffect, useRef, useState } from 'react';
import { useRefetchAfterMutation } from '#api';
import {
  useConnectExternalAccountMutation,
  useInitiatePlaidRelinkConnectionMutation,
} from '#api/banking/externalAccounts';
import { GetMoveMoneyFormDocument } from '#api/banking/moveMoney';
import { type ExternalAccount, useAccountFacts } from '#components/account-select';
import {
  addConnectedAccount,
  connectAccount,
  type NoLink,
  type PickedAccount,
  pickAccount,
  startLink,
  useLoadLinkedAccounts,
} from '#components/bank-link';
import { useAsk } from '#components/dialogs';
import { useWhileLoading } from '#components/toasts';
import type { AccountSelection } from '#components/transfers';
import { reportExternalAccountRelink, useSessionIds } from '#core/reports';
import { BUNDLE_IDENTIFIER } from '#core/settings';
import { use2FA } from '#identity';
import { moneyTransferStrings, plaidRelinkStrings } from './strings';

/** Compares the account that the user has picked with the one whose link has expired. */
function compare(account: ExternalAccount, { account: picked }: PickedAccount) {
  const isSameBank = account.institutionName === picked.institutionName;
  const lastDigits = account.accountNumberLastDigits ?? undefined;
  const isSameNumber = lastDigits === (picked.externalAccountNumberMask ?? undefined);
  return {
    isNewAccount: !isSameBank || !isSameNumber,
    // Without digits the two accounts can't be compared, so the user is asked.
    needsAnswer: !isSameBank || !isSameNumber || !lastDigits,
  };
}

interface PlaidRelinkOptions {
  account?: ExternalAccount;
  onSelectSource: (source: AccountSelection) => void;
}

/** Links an account at another bank again, when the bank can no longer take money from it. */
export function usePlaidRelink({ account, onSelectSource }: PlaidRelinkOptions) {
  const [i18n] = useI18n(plaidRelinkStrings);
  const [transferI18n] = useI18n(moneyTransferStrings);
  const ids = useSessionIds();
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const [initiate] = useInitiatePlaidRelinkConnectionMutation({ fetchPolicy: 'no-cache' });
  const [connect] = useConnectExternalAccountMutation({
    fetchPolicy: 'no-cache',
    update: addConnectedAccount(ids.businessId),
  });
  const refetchAfterMutation = useRefetchAfterMutation();
  const loadLinked = useLoadLinkedAccounts();
  const whileLoading = useWhileLoading();
  const ask = useAsk();
  const factsOf = useAccountFacts();
  const [relinkingPlaidAccount, setRelinking] = useState(false);

  /** Reports an account that was linked but never connected, once the form is closed. */
  const reportAbandoned = useRef<() => void>(undefined);
  useEffect(() => () => reportAbandoned.current?.(), []);

  async function relink(account: ExternalAccount) {
    const report = (
      actionResult: 'success' | 'failure' | 'cancelled',
      more: { newExternalAccountId?: string; errorMessage?: string } = {},
    ) =>
      reportExternalAccountRelink({
        ...ids,
        originalExternalAccountId: account.id,
        isNewAccount: !!reportAbandoned.current,
        actionResult,
        ...more,
      });

    /** Returns "ok" once the user has read why it failed. */
    async function giveUp(
      { status, errorMessage, explanation, isUnclear }: NoLink,
      newExternalAccountId?: string,
    ) {
      report(status, { newExternalAccountId, errorMessage });
      // The user has cancelled it, and needs no message.
      if (status === 'cancelled') return undefined;
      const problem = isUnclear
        ? transferI18n.translate('MoveMoneyTransfer.errors.network')
        : i18n.translate('usePlaidRelink.initiateRelinkError.alertBody');
      return ask({
        body: explanation ?? problem,
        actions: [
          {
            answer: 'ok',
            label: i18n.translate('usePlaidRelink.initiateRelinkError.confirm'),
            variant: 'tertiary',
          },
        ],
      });
    }

    const started = await whileLoading(i18n.translate('usePlaidRelink.loading.initiate'), () =>
      startLink(
        () =>
          initiate({
            variables: {
              idempotencyKey: uuid(),
              androidPackageName: BUNDLE_IDENTIFIER,
              replacedExternalAccountId: account.id,
            },
          }),
        {
          tags: ['usePlaidRelink', 'relinkToPlaid'],
          refused: 'Initiate Plaid relink connection mutation failed',
          failed: 'Exception relinking to Plaid',
        },
      ),
    );
    if (started.status !== 'started') return void (await giveUp(started));

    const newExternalAccountId = started.externalAccountId;
    const picked = await pickAccount(started);
    if (picked.status !== 'picked') return void (await giveUp(picked, newExternalAccountId));

    const { isNewAccount, needsAnswer } = compare(account, picked);
    reportAbandoned.current = isNewAccount
      ? () => report('cancelled', { errorMessage: 'User abandoned flow' })
      : undefined;
    if (needsAnswer && !(await mayUse(picked))) return;

    const connected = await whileLoading(i18n.translate('usePlaidRelink.loading.connect'), () =>
      connectAccount(
        {
          externalAccountId: newExternalAccountId,
          send: () => connect({ variables: picked.account }),
          loadLinked,
        },
        {
          tags: ['usePlaidRelink', 'connectNewExternalAccount'],
          refused: 'Connect account mutation failed',
          failed: 'Exception connecting new external account',
        },
      ),
    );
    if (connected.status !== 'connected') {
      const answer = await giveUp(connected, newExternalAccountId);
      if (connected.status === 'cancelled') reportAbandoned.current = undefined;
      // By now the user may have reception again, and the bank can tell whether the account is connected.
      const canLookAgain = answer === 'ok' && connected.isUnclear;
      if (!canLookAgain || !(await isConnected(newExternalAccountId))) return;
    }
    report('success', { newExternalAccountId });
    reportAbandoned.current = undefined;
    onSelectSource({ type: 'externalAccount', accountId: newExternalAccountId });
    void refetchAfterMutation({
      tags: ['usePlaidRelink', 'refetch'],
      include: [GetMoveMoneyFormDocument],
    });
  }

  /** False also when the list can't be loaded. */
  async function isConnected(externalAccountId: string) {
    const label = i18n.translate('usePlaidRelink.loading.initiate');
    const linked = await whileLoading(label, loadLinked).catch(() => []);
    return linked.some(({ id }) => id === externalAccountId);
  }

  async function mayUse({ account }: PickedAccount) {
    const answer = await ask({
      title: i18n.translate('usePlaidRelink.relinkDialog.newAccountTitle'),
      body: i18n.translate('usePlaidRelink.relinkDialog.newAccountBody', {
        institution: account.institutionName,
        lastDigits: account.externalAccountNumberMask ?? '',
      }),
      actions: [
        {
          answer: 'cancel',
          label: i18n.translate('usePlaidRelink.relinkDialog.cancel'),
          variant: 'tertiary',
        },
        {
          answer: 'use',
          label: i18n.translate('usePlaidRelink.relinkDialog.newAccountConfirm'),
          variant: 'primary',
        },
      ],
    });
    return answer === 'use';
  }

  /** Resolves once the account is connected, or isn't going to be. `warning` comes after the question. */
  async function showRelinkPromptDialog(warning: string) {
    if (!account) return;
    setRelinking(true);
    try {
      const answer = await ask({
        title: i18n.translate('usePlaidRelink.relinkDialog.title'),
        body:
          i18n.translate('usePlaidRelink.relinkDialog.body', {
            institution: factsOf(account).name,
            lastDigits: account.accountNumberLastDigits ?? '',
          }) + warning,
        layout: 'vertical',
        actions: [
          {
            answer: 'reconnect',
            label: i18n.translate('usePlaidRelink.relinkDialog.confirm'),
            variant: 'primary',
          },
          {
            answer: 'cancel',
            label: i18n.translate('usePlaidRelink.relinkDialog.cancel'),
            variant: 'tertiary',
          },
        ],
      });
      if (answer !== 'reconnect') return;
      if (tfaEnabled) await relink(account);
      else tfaSetupAlert();
    } finally {
      setRelinking(false);
    }
  }

  return { relinkingPlaidAccount, showRelinkPromptDialog };
}
