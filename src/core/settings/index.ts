export * from './buildConstants';
export * from './device';
export * from './serviceSettings';
export * from './userAgents';
