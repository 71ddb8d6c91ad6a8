export { AccountRow, type AccountRowProps } from './AccountRow';
export { AccountSelect, type AccountSelectProps } from './AccountSelect';
export { useAccountFacts } from './useAccountFacts';
