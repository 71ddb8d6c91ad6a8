import { RecipientsScreenDocument } from '#api/banking/recipients';
import { useAskAnew } from '#components/screen-data';

/** Asks whom the business can pay now; throws when that can't be told. */
export const useLoadRecipients = () =>
  useAskAnew(RecipientsScreenDocument, ({ business }) => business?.transferRecipients);
