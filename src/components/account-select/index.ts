export { AccountRow } from './AccountRow';
export { AccountSelect } from './AccountSelect';
export {
  BankAccountSelect,
  type ExternalAccount,
  type OwnAccount,
} from './BankAccountSelect';
export { useAccountFacts } from './useAccountFacts';
