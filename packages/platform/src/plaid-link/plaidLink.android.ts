import { createPlaidLinkSession } from 'react-native-plaid-link-sdk';
import type { PlaidLink } from './plaidLink';

export const plaidLink: PlaidLink = {
  create: ({ token }) => ({
    async open({ onSuccess, onExit }) {
      try {
        const session = await createPlaidLinkSession({
          token,
          onSuccess({ publicToken, metadata: { institution, accounts, linkSessionId } }) {
            const picked = accounts.map(({ name, mask }) => ({ name, mask }));
            onSuccess({ publicToken, metadata: { institution, accounts: picked, linkSessionId } });
          },
          onExit,
          onEvent() {},
        });
        await session.open();
      } catch (error) {
        // The message of the kit's own error may repeat the token.
        throw new Error(`Plaid Link did not open: ${(error as { code?: string }).code}`);
      }
    },
  }),
};
