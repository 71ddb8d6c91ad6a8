export { AccountSelect, type AccountSelectProps } from './AccountSelect';
export { useAccountFacts } from './useAccountFacts';
