export { useConnectAccount } from './useConnectAccount';
