export * from './addConnectedAccount';
export * from './bankLink';
