export {
  apyPercentageFormat,
  formatAccountNumber,
  isUnreplacedFraudCanceledPhysicalCard,
  useBankAccountDisplayName,
} from './accounts';
