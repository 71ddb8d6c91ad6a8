export {
  apyPercentageFormat,
  formatAccountNumber,
  isUnreplacedFraudCanceledPhysicalCard,
  useBankAccountDisplayName,
} from './accounts';
export { ExternalAccountStatus, isLinkedAccount } from './externalAccounts';
export { accountContentStrings, accountStrings } from './strings';
