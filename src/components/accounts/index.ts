export {
  apyPercentageFormat,
  formatAccountNumber,
  isUnreplacedFraudCanceledPhysicalCard,
  useBankAccountDisplayName,
} from './accounts';
export { accountContentStrings } from './strings';
