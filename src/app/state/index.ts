export * from './activeShop';
export * from './betaFlags';
export * from './business';
export * from './deviceFlags';
export * from './parseGid';
export * from './storage';
export * from './useOnAppRefocus';
