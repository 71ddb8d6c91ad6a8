export { parseGid } from './parseGid';
export * from './schemaTypes.generated';
export { withFallback } from './withFallback';
