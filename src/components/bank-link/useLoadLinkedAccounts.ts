import { LinkedAccountsScreenDocument } from '#api/banking/externalAccounts';
import { isLinkedAccount } from '#components/accounts';
import { useAskAnew } from '#components/screen-data';

/** Asks which accounts at other banks are linked now; throws when that can't be told. */
export function useLoadLinkedAccounts() {
  const ask = useAskAnew(
    LinkedAccountsScreenDocument,
    ({ business }) => business?.externalAccounts,
  );
  return async () => (await ask()).filter(isLinkedAccount);
}
