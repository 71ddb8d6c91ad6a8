import { createPlaidIdentityVerificationSession } from 'react-native-plaid-link-sdk';
import { appState } from '../app-state/appState';
import { onceSeenFor } from '../app-state/onceSeenFor';
import type { PlaidLink } from './plaidLink';

/** Link's result arrives before that, once it has closed. */
const RESULT_MS = 3000;

/**
 * Link is an activity in a task of its own. If the user leaves it for another app, for example to read a code, and
 * returns by this app's icon, it stays open behind this app's screens and reports nothing.
 */
function onLeftOpen(callback: () => void) {
  const unsubscribe = appState.subscribe((state) => {
    if (state !== 'active') return;
    unsubscribe();
    onceSeenFor(RESULT_MS, callback);
  });
}

export const plaidLink: PlaidLink = {
  create: ({ token }) => ({
    async open({ onSuccess, onExit }) {
      try {
        // Despite its name it opens Link for any token. `createPlaidLinkSession` waits until Link has loaded, which
        // never happens without a connection or with an expired token.
        const session = await createPlaidIdentityVerificationSession({
          token,
          onSuccess({ publicToken, metadata: { institution, accounts, linkSessionId } }) {
            // The SDK returns "" if the bank doesn't reveal the digits.
            const picked = accounts.map(({ name, mask }) => ({ name, mask: mask || undefined }));
            onSuccess({ publicToken, metadata: { institution, accounts: picked, linkSessionId } });
          },
          onExit,
          onEvent() {},
        });
        await session.open();
        onLeftOpen(() => onExit({}));
      } catch (error) {
        // The message of the SDK's error may contain the token.
        throw new Error(`Plaid Link did not open: ${(error as { code?: string }).code}`);
      }
    },
  }),
};
