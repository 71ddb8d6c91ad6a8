export { useDeleteExternalAccount } from './useDeleteExternalAccount';
