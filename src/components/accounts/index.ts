export {
  apyPercentageFormat,
  formatAccountNumber,
  isUnreplacedFraudCanceledPhysicalCard,
  useBankAccountDisplayName,
  useExternalAccountName,
} from './accounts';
export { ExternalAccountStatus, isLinkedAccount } from './externalAccounts';
export { accountContentStrings, accountStrings } from './strings';
