export * from './bankLink';
