import { useRefetchAfterMutation } from '#api';
import {
  EditRecipientScreenDocument,
  GetSelectRecipientSheetDocument,
  RecipientsScreenDocument,
} from '#api/banking/recipients';

/**
 * Loads again what open screens show of recipients; nobody waits for it. Also for attempts that got no
 * answer: they may have arrived all the same.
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
