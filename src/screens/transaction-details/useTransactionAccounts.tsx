import { useI18n } from '@ledgora/i18n';
import { formatAccountNumber } from '#components/accounts';
import { parseLocalDate } from '#components/dates';
import { useIsDomesticUSWiresEnabled } from '#core/flags';
import { TransactionStatus } from '#core/schema';
import {
  accountName,
  hasComeIn,
  isDomesticUSWireTransfer,
  isInternalTransfer,
  isWireTransferFee,
  isWireTransferFeeReversal,
  TransactionAvatar,
} from '#screens/transactions';
import type { AccountCardProps } from './AccountCard';
import { transactionDetailsContentStrings } from './strings';
import type { BankAccount, TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

const dayFormat = { month: 'short', day: 'numeric', year: 'numeric' } as const;

/** The source and the destination account of a transaction. */
export function useTransactionAccounts(
  transaction: TransactionV3Fragment,
  bankAccount: BankAccount,
) {
  const [i18n] = useI18n(transactionDetailsContentStrings);
  const domesticUSWiresEnabled = useIsDomesticUSWiresEnabled();
  const { date, postedAt, status, display, metadata, amount } = transaction;
  const { direction } = display;

  /** Returns undefined for an invalid date, so that only its line stays empty. */
  const formatDay = (day: Date, timeZone?: 'UTC') =>
    Number.isNaN(day.getTime()) ? undefined : i18n.formatDate(day, { ...dayFormat, timeZone });
  const formatSubtitleDate = (moment: string) => formatDay(new Date(moment), 'UTC');

  function ownAccount(): AccountCardProps {
    return {
      title: accountName(i18n, bankAccount) ?? i18n.translate('bankAccount'),
      subtitle: formatSubtitleDate(date),
      accountNumbers: formatAccountNumber(bankAccount.accountNumberLastDigits),
    };
  }

  function getDomesticUSWireSubtitle(expectedPostDate: string | null) {
    if (status === TransactionStatus.Posted && postedAt) return formatSubtitleDate(postedAt);
    if (status === TransactionStatus.Pending && expectedPostDate)
      return formatDay(parseLocalDate(expectedPostDate));
    return undefined;
  }

  function counterparty(): AccountCardProps {
    const avatar = <TransactionAvatar display={display} metadata={metadata} />;
    if (metadata?.__typename !== 'TransferMetadata') return { title: display.title, avatar };
    const payee = {
      title: metadata.payeeName ?? display.title,
      accountNumbers: formatAccountNumber(metadata.payeeAccountLast4),
    };
    if (isInternalTransfer(metadata)) return { ...payee, subtitle: formatSubtitleDate(date) };
    if (!domesticUSWiresEnabled || !isDomesticUSWireTransfer(metadata)) return { ...payee, avatar };
    return { ...payee, avatar, subtitle: getDomesticUSWireSubtitle(metadata.expectedPostDate) };
  }

  const isInbound = hasComeIn(direction, amount);
  return {
    sourceAccount: isInbound ? counterparty() : ownAccount(),
    destinationAccount: isInbound ? ownAccount() : counterparty(),
    // The other side of a fee is the bank, which isn't shown.
    showSourceAccount: !domesticUSWiresEnabled || !isWireTransferFeeReversal(metadata, direction),
    showDestinationAccount: !domesticUSWiresEnabled || !isWireTransferFee(metadata, direction),
  };
}
