import { useI18n } from '@ledgora/i18n';
import type { IdentityEvent } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { type PropsWithChildren, useEffect, useEffectEvent, useRef } from 'react';
import { useDialog } from '#components/dialogs';
import { useIdentityContext } from '#core/account';
import { endPresence } from '#core/submission';
import { identityStrings } from '../strings';
import { useLogout } from './useLogout';

type KickoutEvent = Extract<IdentityEvent, { type: 'accountKickout' | 'audienceTokenKickout' }>;

export const isKickoutEvent = (event: IdentityEvent): event is KickoutEvent =>
  event.type === 'accountKickout' || event.type === 'audienceTokenKickout';

const tags = ['KickoutManager', 'kickout'];

/** When the identity service ends a session, it tells the user and logs out here too. */
export function KickoutManager({ children }: PropsWithChildren) {
  const [i18n] = useI18n(identityStrings);
  const { identityClient, account, sessionId } = useIdentityContext();
  const { showDialog, hideDialog } = useDialog();
  const logout = useLogout();
  /** The kick-out that is being dealt with, and the session that it ended. */
  const kickout = useRef<{ sessionId?: string; isAnswered: boolean }>(undefined);

  const end = useEffectEvent(async () => {
    if (!kickout.current) return;
    hideDialog();
    kickout.current.isAnswered = true;
    try {
      if (kickout.current.sessionId === sessionId)
        await logout({ deleteSensitiveData: true, tags });
    } catch {
      // Each failed step is in the log.
    } finally {
      kickout.current = undefined;
    }
  });

  const onIdentityEvent = useEffectEvent((event: IdentityEvent) => {
    if (!isKickoutEvent(event) || kickout.current) return;
    // This is about somebody who only tried to answer for the user.
    if (account && event.error.account.session !== account.session) return;
    kickout.current = { sessionId, isAnswered: false };
    Observability.logger.warn({
      tags,
      message: `User is no longer logged in due to ${event.type}`,
    });
    // The dialog covers a confirmation that nobody may have read yet.
    endPresence();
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
  // Whoever has signed in again meanwhile has nothing to answer for.
  useEffect(() => {
    if (sessionId) dropOutdated(sessionId);
  }, [sessionId]);

  return children;
}
