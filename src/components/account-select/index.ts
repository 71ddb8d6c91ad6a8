export { AccountSelect, type AccountSelectProps } from './AccountSelect';
