import { EditRecipientScreenDocument, RecipientsScreenDocument } from '#api/banking/recipients';
import { useFetchLatest } from '#components/screen-data';

/** Loads the recipients from the bank; throws when that fails. */
export const useLoadRecipients = () =>
  useFetchLatest(RecipientsScreenDocument, ({ business }) => business?.transferRecipients);

/** Loads one recipient from the bank; throws when that fails. */
export const useLoadRecipient = () =>
  useFetchLatest(EditRecipientScreenDocument, ({ business }) => business?.transferRecipient);
