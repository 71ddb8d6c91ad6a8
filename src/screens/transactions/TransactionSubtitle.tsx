import { Text, useTextScaleSettings } from '@ledgora/design-kit';
import { type I18n, useI18n } from '@ledgora/i18n';
import { formatShortDate } from '#components/dates';
import { useIsDomesticUSWiresEnabled } from '#core/flags';
import { transactionStrings } from './strings';
import {
  getTransactionDisplayTypeTranslationKey,
  isToday,
  isYesterday,
  type Transaction,
} from './transactionModel';

export interface TransactionAccount {
  id: string;
  nickname?: string | null;
  primary: boolean;
  accountNumberLastDigits?: string | null;
  successor?: { nickname?: string | null; primary: boolean } | null;
}

export interface TransactionSubtitleProps {
  transaction: Transaction;
  bankAccount?: TransactionAccount;
  /** Replaces the generated subtitle. */
  subtitle?: string;
  /** Starts with the date instead of ending with the account. */
  showDate?: boolean;
}

type Translator = I18n<any>;

function dayWord(i18n: Translator, date: string) {
  if (isToday(date)) return i18n.translate('today');
  if (isYesterday(date)) return i18n.translate('yesterday');
  return formatShortDate(i18n, date);
}

/**
 * The money of an account that has been replaced is now on its successor, so that one's name is
 * shown.
 */
export function accountName(
  i18n: { translate(key: 'primaryAccountNickname'): string },
  account: TransactionAccount,
) {
  const { successor } = account;
  if (account.primary || successor?.primary) return i18n.translate('primaryAccountNickname');
  return successor?.nickname ?? account.nickname;
}

export function useTransactionSubtitle({
  transaction: { date, display, metadata, amount },
  bankAccount,
  subtitle,
  showDate = false,
}: TransactionSubtitleProps): string {
  const [i18n] = useI18n(transactionStrings) as [Translator, unknown];
  const domesticUSWiresEnabled = useIsDomesticUSWiresEnabled();
  if (subtitle) return subtitle;

  const key = getTransactionDisplayTypeTranslationKey({
    metadata,
    transactionLabelType: display.transactionLabelType,
    displayDirection: display.direction,
    amount,
    domesticUSWiresEnabled,
  });
  const label = i18n.translate(i18n.translationKeyExists(key) ? key : 'transaction');
  if (showDate) return `${dayWord(i18n, date)} · ${label}`;

  const name = bankAccount && accountName(i18n, bankAccount);
  if (!name) return label;
  const digits = bankAccount.accountNumberLastDigits;
  return `${label} · ${name}${digits ? ` ···· ${digits}` : ''}`;
}

export function TransactionSubtitle(props: TransactionSubtitleProps) {
  const text = useTransactionSubtitle(props);
  const { isAccessibleFontScale } = useTextScaleSettings();
  return text ? (
    <Text
      variant="bodySmall"
      color="text-secondary"
      numberOfLines={isAccessibleFontScale ? undefined : 1}
    >
      {text}
    </Text>
  ) : null;
}
