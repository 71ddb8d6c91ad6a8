export * from './serviceSettings';
export * from './types';
