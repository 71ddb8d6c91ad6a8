export { parseGid } from './parseGid';
export * from './schemaTypes.generated';
