import { LinkedAccountsScreenDocument } from '#api/banking/externalAccounts';
import { isLinkedAccount } from '#components/accounts';
import { useFetchLatest } from '#components/screen-data';

/** Asks which accounts at other banks are linked now; throws when that can't be told. */
export function useLoadLinkedAccounts() {
  const ask = useFetchLatest(
    LinkedAccountsScreenDocument,
    ({ business }) => business?.externalAccounts,
  );
  return async () => (await ask()).filter(isLinkedAccount);
}
