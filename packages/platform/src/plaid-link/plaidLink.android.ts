import { createPlaidIdentityVerificationSession } from 'react-native-plaid-link-sdk';
import type { PlaidLink } from './plaidLink';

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
      } catch (error) {
        // The message of the SDK's error may contain the token.
        throw new Error(`Plaid Link did not open: ${(error as { code?: string }).code}`);
      }
    },
  }),
};
