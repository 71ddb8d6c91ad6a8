export { useFields } from './useFields';
