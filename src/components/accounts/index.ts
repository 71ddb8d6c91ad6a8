export {
  apyPercentageFormat,
  formatAccountNumber,
  isUnreplacedFraudCanceledPhysicalCard,
  useBankAccountDisplayName,
  useBankAccountTitle,
} from './accounts';
export { ExternalAccountStatus, isLinkedAccount } from './externalAccounts';
export { accountContentStrings } from './strings';
