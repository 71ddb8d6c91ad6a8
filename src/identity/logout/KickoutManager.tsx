import { useI18n } from '@ledgora/i18n';
import type { IdentityEvent } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { type PropsWithChildren, useEffect, useEffectEvent, useRef } from 'react';
import { useDialog } from '#components/dialogs';
import { useIdentityContext } from '#core/account';
import { endUserSession } from '#core/submission';
import { identityStrings } from '../strings';
import { runAllSteps } from './runAllSteps';
import { forgetFormerUser, signOutSteps, useLogout } from './useLogout';

type KickoutEvent = Extract<IdentityEvent, { type: 'accountKickout' | 'audienceTokenKickout' }>;

export const isKickoutEvent = (event: IdentityEvent): event is KickoutEvent =>
  event.type === 'accountKickout' || event.type === 'audienceTokenKickout';

const tags = ['KickoutManager', 'kickout'];

/** Tells the user when the identity service has ended the session, and logs out. */
export function KickoutManager({ children }: PropsWithChildren) {
  const [i18n] = useI18n(identityStrings);
  const { identityClient, account, sessionId } = useIdentityContext();
  const { showDialog, hideDialog } = useDialog();
  const logout = useLogout();
  /** The kick-out that is being handled, and the session that it ended. */
  const kickout = useRef<{ sessionId?: string; isAnswered: boolean }>(undefined);

  /** Without a session the stored login was refused, and the next one may already be under way. */
  async function endSession() {
    if (sessionId) return logout({ deleteSensitiveData: true, tags });
    const isSigningIn =
      identityClient.isLoginInProgress() || (await identityClient.getLoggedInAccounts()).length > 0;
    if (!isSigningIn) return forgetFormerUser();
    // Most sign in as the same user, who finds their business again. A login as another user removes the rest.
    await runAllSteps(signOutSteps({ deleteSensitiveData: true }));
  }

  const end = useEffectEvent(async () => {
    if (!kickout.current) return;
    hideDialog();
    kickout.current.isAnswered = true;
    try {
      if (kickout.current.sessionId === sessionId) await endSession();
    } catch {
      // Each failed step is in the log.
    } finally {
      kickout.current = undefined;
    }
  });

  const onIdentityEvent = useEffectEvent((event: IdentityEvent) => {
    if (!isKickoutEvent(event) || kickout.current) return;
    // For another account, which was only used in a step-up.
    if (account && event.error.account.session !== account.session) return;
    kickout.current = { sessionId, isAnswered: false };
    Observability.logger.warn({
      tags,
      message: `User is no longer logged in due to ${event.type}`,
    });
    // The dialog covers the screens: a confirmation behind it doesn't count as read.
    endUserSession();
    showDialog({
      title: i18n.translate('kickedOutAlert.title'),
      body: i18n.translate('kickedOutAlert.message'),
      actions: [
        {
          label: i18n.translate('kickedOutAlert.action'),
          variant: 'primary',
          onPress: () => end(),
        },
      ],
    });
  });
  useEffect(
    () => identityClient.addIdentityEventListener((event) => onIdentityEvent(event)),
    [identityClient],
  );

  const dropOutdated = useEffectEvent((current: string) => {
    if (!kickout.current || kickout.current.isAnswered) return;
    if (kickout.current.sessionId === current) return;
    kickout.current = undefined;
    hideDialog();
  });
  // Closes the dialog if the user has signed in again meanwhile.
  useEffect(() => {
    if (sessionId) dropOutdated(sessionId);
  }, [sessionId]);

  return children;
}
