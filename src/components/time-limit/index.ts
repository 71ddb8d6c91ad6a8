export { useTimeLimit } from './useTimeLimit';
