import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { getInstallId } from '@ledgora/platform';
import { useCallback, useEffect, useRef } from 'react';
import { type Dialog, useDialog } from '#components/dialogs';
import { useIdentityContext } from '#core/account';
import { identityStrings } from '../strings';
import { useIdentityLoginErrorHandler } from '../useIdentityLoginErrorHandler';
import { useEmailMismatchHandler } from './useEmailMismatchHandler';

const tags = ['use2FA', 'tfaSetupAlert'];

/**
 * Asks the user to set up two-step authentication before they go on. The question goes away if they set it up
 * elsewhere meanwhile.
 */
export function useTfaSetupAlert() {
  const [i18n] = useI18n(identityStrings);
  const { showDialog, endDialog } = useDialog();
  const tfaEnabled = useIdentityContext().account?.userInfo.tfaEnabled;
  const question = useRef<Dialog>(undefined);
  useEffect(() => {
    if (tfaEnabled && question.current) endDialog(question.current);
  }, [tfaEnabled, endDialog]);

  return useCallback(
    (onSetUp: () => void, onClose?: () => void) => {
      const dialog: Dialog = {
        title: i18n.translate('tfaAlert.title'),
        body: i18n.translate('tfaAlert.message'),
        actions: [
          {
            label: i18n.translate('tfaAlert.close'),
            variant: 'tertiary',
            onPress() {
              endDialog(dialog);
              onClose?.();
            },
          },
          {
            label: i18n.translate('tfaAlert.setUp'),
            variant: 'primary',
            onPress() {
              endDialog(dialog);
              onSetUp();
            },
          },
        ],
      };
      question.current = dialog;
      showDialog(dialog);
    },
    [i18n, showDialog, endDialog],
  );
}

/**
 * Whether the user has two-step authentication, and the dialog to set it up. It is required for money that goes
 * to another bank or comes from there, for recipients and linked accounts, for full account numbers, and for
 * cards. It isn't required for transfers between the business's own accounts, checks, credit and settings.
 */
function useTwoStepAuthentication() {
  const { account, setAccount, identityClient } = useIdentityContext();
  const { showEmailMismatchAlert } = useEmailMismatchHandler();
  const showSetupAlert = useTfaSetupAlert();
  const handleError = useIdentityLoginErrorHandler();

  async function setUp(onCancel?: (failure?: unknown) => void): Promise<void> {
    try {
      await logIn(onCancel);
    } catch (failure) {
      // First, since the message would keep the caller's screen from closing.
      onCancel?.(failure);
      if (failure instanceof Error && !account?.session.isLeaving) handleError(failure);
    }
  }

  async function logIn(onCancel?: (failure?: unknown) => void): Promise<void> {
    if (!account) throw new Error('Attempting to 2FA setup without an account');
    Observability.logger.info({ tags, message: 'Starting 2FA setup' });
    const answered = await identityClient.login({
      signUpEnabled: false,
      userPresence: true,
      emailLoginHint: account.userInfo.email,
      deviceInstallId: await getInstallId(),
      iosPrefersEphemeralSession: true,
      tfaPrompt: true,
    });
    // The user was signed out meanwhile: this login must not sign them in again.
    if (account.session.isLeaving) return identityClient.logout(answered, true);
    if (answered.userInfo.sub === account.userInfo.sub) return setAccount(answered);
    Observability.logger.warn({
      tags,
      message: 'Different user authenticated during step up flow.',
      metadata: { currentUser: account.userInfo.sub, newUser: answered.userInfo.sub },
    });
    await identityClient.logout(answered, true);
    showEmailMismatchAlert({
      onCancel: () => onCancel?.(),
      onTryAgain: () => setUp(onCancel),
    });
  }

  return {
    tfaEnabled: account?.userInfo.tfaEnabled,
    tfaSetupAlert: (onCancel?: (failure?: unknown) => void) =>
      showSetupAlert(
        () => void setUp(onCancel),
        () => onCancel?.(),
      ),
  };
}

export { useTwoStepAuthentication as use2FA };
