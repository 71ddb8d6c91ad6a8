import { useRefetchAfterMutation } from '#api';
import {
  EditRecipientScreenDocument,
  GetSelectRecipientSheetDocument,
  RecipientsScreenDocument,
} from '#api/banking/recipients';

/**
 * Refetches the recipients on open screens, without waiting. Also needed after a request without an
 * answer, since the bank may have executed it.
 */
export function useRefetchRecipients() {
  const refetchAfterMutation = useRefetchAfterMutation();
  return () => {
    void refetchAfterMutation({
      tags: ['useRefetchRecipients'],
      include: [
        EditRecipientScreenDocument,
        GetSelectRecipientSheetDocument,
        RecipientsScreenDocument,
      ],
    });
  };
}
