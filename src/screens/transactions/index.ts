export { TransactionAvatar, TransactionCell, type TransactionCellProps } from './TransactionCell';
export {
  TransactionList,
  type TransactionListHandle,
  type TransactionListProps,
} from './TransactionList';
export { TransactionStatusBadge } from './TransactionStatusBadge';
export { accountName } from './TransactionSubtitle';
export * from './transactionModel';
export { useToday } from './useToday';
