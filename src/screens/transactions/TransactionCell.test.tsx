import { ReanimatedBox } from '@ledgora/design-kit';
import { KitTestRoot } from '@ledgora/design-kit/testing';
import { render, screen } from '@testing-library/react-native';
import {
  CurrencyCode,
  TransactionCategory,
  TransactionDirection,
  TransactionLabel,
  TransactionStatus,
} from '#core/schema';
import { TransactionCell } from './TransactionCell';
import type { Transaction } from './transactionModel';

const transaction = {
  id: '1',
  date: '2026-05-02T10:00:00Z',
  status: TransactionStatus.Posted,
  amount: { amount: '-8.00', currencyCode: CurrencyCode.Usd },
  metadata: null,
  display: {
    title: 'Old Port Locksmith',
    category: TransactionCategory.Transfer,
    direction: TransactionDirection.Outbound,
    transactionLabelType: TransactionLabel.OutboundTransfer,
  },
} as Transaction;

test('a new row fades in once, not each time that the list mounts it', async () => {
  const shownBefore = new Set<string>();
  const fadesIn = async () => {
    await render(
      <TransactionCell transaction={transaction} showAsNew shownBefore={shownBefore} hideDivider />,
      { wrapper: KitTestRoot },
    );
    const isFading = screen
      .UNSAFE_queryAllByType(ReanimatedBox)
      .some(({ props }) => props.entering);
    await screen.unmount();
    return isFading;
  };
  expect([await fadesIn(), await fadesIn()]).toEqual([true, false]);
});
