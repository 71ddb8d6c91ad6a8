export { NetworkError } from './NetworkError';
