import { ReanimatedBox } from '@ledgora/design-kit';
import { KitTestRoot } from '@ledgora/design-kit/testing';
import { deviceSimulator } from '@ledgora/platform';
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

test('a badge that would hide whom the money went to stands on the second line', async () => {
  const pending = {
    ...transaction,
    status: TransactionStatus.Pending,
    amount: { amount: '-1234.56', currencyCode: CurrencyCode.Usd },
  };
  deviceSimulator.windowSize.set({ width: 360, height: 780 });
  const textsAt = async (scale: number) => {
    deviceSimulator.fontScale.set(scale);
    await render(<TransactionCell transaction={pending} hideDivider />, { wrapper: KitTestRoot });
    const texts = screen.getAllByText(/./).map((text) => text.props.children);
    await screen.unmount();
    return texts.slice(0, 3);
  };
  expect(await textsAt(1)).toEqual(['Old Port Locksmith', 'Pending', '-$1,234.56']);
  expect(await textsAt(1.2)).toEqual(['Old Port Locksmith', '-$1,234.56', 'Pending']);
});
