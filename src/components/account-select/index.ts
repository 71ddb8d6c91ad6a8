export { AccountRow, type AccountRowProps } from './AccountRow';
export { AccountSelect, type AccountSelectProps } from './AccountSelect';
export {
  BankAccountSelect,
  type BankAccountSelectProps,
  type ExternalAccount,
  type OwnAccount,
} from './BankAccountSelect';
export { useAccountFacts } from './useAccountFacts';
