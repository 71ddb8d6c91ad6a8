import { EditRecipientScreenDocument, RecipientsScreenDocument } from '#api/banking/recipients';
import { useAskAnew } from '#components/screen-data';

/** Asks whom the business can pay now; throws when that can't be told. */
export const useLoadRecipients = () =>
  useAskAnew(RecipientsScreenDocument, ({ business }) => business?.transferRecipients);

/** Asks what the bank has of one recipient now; throws when that can't be told. */
export const useLoadRecipient = () =>
  useAskAnew(EditRecipientScreenDocument, ({ business }) => business?.transferRecipient);
