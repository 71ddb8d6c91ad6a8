export { MobileObservabilityClient } from './client/MobileObservabilityClient';
export { Observability } from './client/Observability';
export * from './core';
