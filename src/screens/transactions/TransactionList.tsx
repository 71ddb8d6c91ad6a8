import { AppRefreshControl, Box, List, type ListHandle, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { keyboard, useDeviceValue, windowSize } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { type ReactElement, type Ref, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { useBankingApolloClient } from '#api';
import { GetViewerCardIdsDocument } from '#api/banking/cards';
import { formatShortDate } from '#components/dates';
import { EmptyState } from '#components/empty-state';
import { usePreload } from '#components/preload';
import { type NextPage, NextPageRow } from '#components/screen-data';
import { useIsDomesticUSWiresEnabled } from '#core/flags';
import { parseGid } from '#core/schema';
import filledCoin from './filled-coin.png';
import { groupTransactionsIntoListItems, type TransactionListItem, toListItem } from './listItems';
import { transactionStrings } from './strings';
import { TransactionRow } from './TransactionCell';
import type { TransactionAccount } from './TransactionSubtitle';
import { topDateKey } from './topDate';
import {
  findBankAccount,
  getTransactionDisplayTypeKey,
  isToday,
  type Transaction,
} from './transactionModel';
import { useToday } from './useToday';

export interface TransactionListHandle {
  scrollToTop(): void;
  /** The lowest visible transaction; undefined while the list is at its top. */
  lastInSight(): Transaction | undefined;
}

export interface TransactionListProps {
  ref?: Ref<TransactionListHandle>;
  /** The transactions, the newest first. */
  transactions: readonly Transaction[];
  bankAccounts: TransactionAccount | readonly TransactionAccount[];
  /** False if the surrounding screen scrolls. */
  scrollable?: boolean;
  showDateHeaders?: boolean;
  /** Scrolls with the rows, above the first one. */
  header?: ReactElement | false;
  /** Whether something covers the list at this height of the window, and hides rows from taps. */
  isCovered?: (y: number) => boolean;
  topInset?: number;
  bottomInset?: number;
  /** The date of the newest transaction before the latest load. Newer ones fade in. */
  prevMostRecentDate?: string;
  /** Called with the day of the topmost visible row; undefined while the list is at its top. */
  onTopDateChange?: (dayKey: string | undefined) => void;
  refetch?: () => Promise<unknown>;
  /** For lists that the servers return page by page. */
  nextPage?: NextPage;
}

/** The transactions of a business, grouped by day. */
export function TransactionList({
  ref,
  transactions,
  bankAccounts,
  scrollable = false,
  showDateHeaders = true,
  header,
  isCovered,
  topInset = 0,
  bottomInset = 0,
  prevMostRecentDate,
  onTopDateChange,
  refetch,
  nextPage,
}: TransactionListProps) {
  const list = useRef<ListHandle>(null);
  const [pressedId, setPressedId] = useState<string>();
  const [isRefreshing, setRefreshing] = useState(false);
  const reportedDay = useRef<string>(undefined);
  const [shownBefore] = useState(() => new Set<string>());
  // Rows keep the handler that they were first drawn with.
  const covered = useRef(isCovered);
  covered.current = isCovered;
  const openDetails = useOpenDetails();
  const today = useToday();
  const { colors } = useValtrioTheme();
  usePreloadViewerCardIds();

  const items = useMemo(
    () =>
      showDateHeaders ? groupTransactionsIntoListItems(transactions) : transactions.map(toListItem),
    [transactions, showDateHeaders],
  );

  // The list renders its rows again only when one of these changes.
  const extraData = useMemo(
    () => ({ pressedId, today, items, bankAccounts }),
    [pressedId, today, items, bankAccounts],
  );

  const isAtTop = () => (list.current?.getScrollOffset() ?? 0) <= 0;
  useImperativeHandle(ref, () => ({
    scrollToTop: () => list.current?.scrollToOffset(0, true),
    lastInSight() {
      const inSight = items.slice(0, (list.current?.getLastVisibleIndex() ?? 0) + 1);
      const last = inSight.findLast((item) => item.type === 'transaction');
      return isAtTop() ? undefined : last?.transaction;
    },
  }));

  function renderRow(item: TransactionListItem, index: number) {
    if (item.type === 'header') return <DateSectionHeader key={item.id} {...item} />;
    const { transaction } = item;
    const next = items[index + 1];
    const isByPressed = !!pressedId && [item.id, next?.id].includes(pressedId);
    return (
      <TransactionRow
        key={item.id}
        transaction={transaction}
        bankAccount={findBankAccount(bankAccounts, transaction.financialAccountId)}
        showAsNew={!!prevMostRecentDate && transaction.date > prevMostRecentDate}
        shownBefore={shownBefore}
        showDate={!showDateHeaders}
        hideDivider={!next || next.type === 'header' || isByPressed}
        // The press of a screen reader has no place.
        ignoresPress={(event) => !!covered.current?.(event?.nativeEvent?.pageY ?? 0)}
        onPress={() => openDetails(transaction)}
        onPressIn={() => setPressedId(item.id)}
        onPressOut={() => setPressedId(undefined)}
      />
    );
  }

  async function refresh() {
    setRefreshing(true);
    await refetch?.().catch(() => {});
    setRefreshing(false);
  }

  function reportTopDate() {
    if (!onTopDateChange || !list.current) return;
    const day = topDateKey(items, list.current, topInset);
    if (day === 'unknown' || day === reportedDay.current) return;
    reportedDay.current = day;
    onTopDateChange(day);
  }

  if (!scrollable)
    // The key renders all rows again on a new day, as their subtitles may say "Today".
    return items.length > 0 ? <Box key={today}>{items.map(renderRow)}</Box> : <NoTransactions />;
  return (
    <List
      ref={list}
      data={items}
      extraData={extraData}
      estimatedItemSize={60}
      keyExtractor={({ id }) => id}
      getItemType={({ type }) => type}
      // At the top, new transactions push the others down.
      staysInPlace={({ type }) => type === 'transaction' && !isAtTop()}
      renderItem={({ item, index }) => renderRow(item, index)}
      // Without its own background, the browser paints the whole list again for each frame of
      // scrolling.
      style={{ backgroundColor: colors['surface-base'] }}
      contentContainerStyle={{ flexGrow: 1, paddingTop: topInset, paddingBottom: bottomInset }}
      onScroll={onTopDateChange && reportTopDate}
      scrollEventThrottle={16}
      // After a failure the user retries with the last row; otherwise the list would retry at every
      // touch.
      onEndReached={nextPage?.status === 'waiting' ? nextPage.load : undefined}
      // Loads two screens ahead, so that the new rows render one by one and not all at once.
      onEndReachedThreshold={2}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      ListHeaderComponent={header || undefined}
      ListEmptyComponent={<NoTransactions covered={topInset + bottomInset} />}
      ListFooterComponent={nextPage && <NextPageRow {...nextPage} />}
      // The list itself adds its upper padding to the spinner's place.
      refreshControl={
        <AppRefreshControl
          trackingName="TransactionListPullToRefresh"
          refreshing={isRefreshing}
          onRefresh={() => void refresh()}
        />
      }
    />
  );
}

function useOpenDetails() {
  const navigation = useNavigation();
  const domesticUSWiresEnabled = useIsDomesticUSWiresEnabled();
  return ({ id, financialAccountId, metadata, display, amount }: Transaction) => {
    keyboard.dismiss();
    navigation.navigate('TransactionDetails', {
      transactionId: id,
      bankAccountId: parseGid(financialAccountId),
      displayTypeKey: getTransactionDisplayTypeKey({
        metadata,
        transactionLabelType: display.transactionLabelType,
        displayDirection: display.direction,
        amount,
        domesticUSWiresEnabled,
      }),
    });
  };
}

/** The details of a disputed purchase need them to tell whether its new card is the user's own. */
function usePreloadViewerCardIds() {
  const client = useBankingApolloClient();
  const preload = useMemo(
    () => () =>
      client.query({
        query: GetViewerCardIdsDocument,
        fetchPolicy: 'cache-first',
        errorPolicy: 'all',
      }),
    [client],
  );
  usePreload(preload);
}

/**
 * Centred in the visible part of an empty list; `covered` is the height that headers and footers
 * hide.
 */
function NoTransactions({ covered }: { covered?: number }) {
  const [i18n] = useI18n(transactionStrings);
  const { height } = useDeviceValue(windowSize);
  return (
    <Box
      flex={1}
      justifyContent="center"
      paddingVertical="1000"
      minHeight={covered === undefined ? undefined : height - covered}
    >
      <EmptyState title={i18n.translate('noTransactions')} illustration={filledCoin} />
    </Box>
  );
}

interface DateSectionHeaderProps {
  /** Midnight of the day in UTC. */
  date: Date;
  /** Shown instead when the servers' value isn't a date. */
  rawDate?: string;
}

export function DateSectionHeader({ date, rawDate }: DateSectionHeaderProps) {
  const [i18n] = useI18n(transactionStrings);
  const isNow = isToday(date);
  return (
    <Box paddingHorizontal="400" paddingTop="500" paddingBottom="200">
      <Text
        variant="bodySmall+"
        color={isNow ? undefined : 'text-secondary'}
        accessibilityRole="header"
      >
        {isNow
          ? i18n.translate('today')
          : formatShortDate(i18n, Number.isNaN(date.getTime()) && rawDate ? rawDate : date)}
      </Text>
    </Box>
  );
}
