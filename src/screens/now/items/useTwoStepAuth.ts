import { useI18n } from '@ledgora/i18n';
import { useRef, useState } from 'react';
import { useItemAnimation } from '#components/card';
import { useAsk } from '#components/dialogs';
import { useShowToast } from '#components/toasts';
import { useEmailMismatchHandler, useTfaSetupAlert, useUserPresenceLogin } from '#identity';
import { DEBUG_TWO_STEP_AUTH_FEED_ITEM_ID } from '../debug/debugItems';
import { twoStepAuthStrings } from '../strings';
import type { ReportInteraction } from '../useNowFeedAnalytics';

interface TwoStepAuth {
  id: string;
  onDismiss(): void;
  onInteraction: ReportInteraction;
}

/** Opens the set-up of two-step authentication, and dismisses the card once the user has it. */
export function useTwoStepAuth({ id, onDismiss, onInteraction }: TwoStepAuth) {
  const [i18n] = useI18n(twoStepAuthStrings);
  const [hidden, setHidden] = useState(false);
  const [loading, setLoading] = useState(false);
  const { dismiss } = useItemAnimation();
  const { userPresenceLogin, tfaEnabled } = useUserPresenceLogin();
  const { showEmailMismatchAlert } = useEmailMismatchHandler();
  const { showErrorToast } = useShowToast();
  const askToSetUp = useTfaSetupAlert();
  const ask = useAsk();
  const latestOnDismiss = useRef(onDismiss);
  latestOnDismiss.current = onDismiss;

  const leave = () =>
    dismiss(() => {
      setHidden(true);
      latestOnDismiss.current();
    });
  const cancel = () => onInteraction({ type: 'action_cancelled' });

  async function attemptEnableTFA(): Promise<void> {
    setLoading(true);
    const result = await userPresenceLogin({ tfaPrompt: !tfaEnabled });
    setLoading(false);
    switch (result.status) {
      case 'success':
        // The user may log in and still skip the set-up.
        if (!result.account.userInfo.tfaEnabled) return cancel();
        onInteraction({ type: 'action_success' });
        return leave();
      case 'email_mismatch':
        return showEmailMismatchAlert({ onCancel: cancel, onTryAgain: attemptEnableTFA });
      case 'error':
        return void showErrorToast(i18n.translate('tfaSetupError'));
      case 'cancelled':
        return cancel();
    }
  }

  async function simulate() {
    const answer = await ask({
      title: 'Two-step authentication',
      body: 'Simulate completing two-step authentication setup?',
      actions: [
        { answer: 'cancel', label: 'Cancel', variant: 'tertiary' },
        { answer: 'setUp', label: 'Set Up', variant: 'primary' },
      ],
    });
    if (answer === 'setUp') leave();
  }

  function onPress() {
    if (id === DEBUG_TWO_STEP_AUTH_FEED_ITEM_ID) return void simulate();
    if (loading) return;
    onInteraction({ type: 'press', action: 'setup_tfa' });
    askToSetUp(() => void attemptEnableTFA(), cancel);
  }
  return { hidden, loading, onPress };
}
