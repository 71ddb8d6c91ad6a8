import { useState } from 'react';
import { useBackButton } from '#core/navigation';
import { TransactionStatus } from '#core/schema';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

const withoutReceipt: readonly TransactionStatus[] = [
  TransactionStatus.Pending,
  TransactionStatus.Failed,
];

/** Whether a transaction has a receipt, and the URL of the one that is open. */
export function useTransactionReceipt(transaction?: TransactionV3Fragment) {
  const [activeReceiptUrl, setActiveReceiptUrl] = useState<string | null>(null);
  const handleReceiptBack = () => setActiveReceiptUrl(null);
  useBackButton(handleReceiptBack, !!activeReceiptUrl);

  const url = transaction?.regulatoryReceiptUrl;
  const hasReceipt = !!url && !withoutReceipt.includes(transaction.status);
  return {
    handleInfoPress: hasReceipt ? () => setActiveReceiptUrl(url) : undefined,
    activeReceiptUrl,
    handleReceiptBack,
  };
}
