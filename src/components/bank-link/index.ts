export * from './addConnectedAccount';
export * from './bankLink';
export * from './useLoadLinkedAccounts';
