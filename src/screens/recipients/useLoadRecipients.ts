import { EditRecipientScreenDocument, RecipientsScreenDocument } from '#api/banking/recipients';
import { useAskAnew } from '#components/screen-data';

/** Loads the recipients from the bank; throws when that fails. */
export const useLoadRecipients = () =>
  useAskAnew(RecipientsScreenDocument, ({ business }) => business?.transferRecipients);

/** Loads one recipient from the bank; throws when that fails. */
export const useLoadRecipient = () =>
  useAskAnew(EditRecipientScreenDocument, ({ business }) => business?.transferRecipient);
