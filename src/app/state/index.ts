export * from './activeShop';
export * from './betaFlags';
export * from './business';
export * from './deviceFlags';
export * from './storage';
export * from './useOnAppRefocus';
export * from './parseGid';
