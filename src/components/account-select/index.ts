export { AccountSelect, type AccountSelectProps } from './AccountSelect';
export {
  BankAccountSelect,
  type BankAccountSelectProps,
  type ExternalAccount,
  type OwnAccount,
} from './BankAccountSelect';
