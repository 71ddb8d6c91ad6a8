export * from './activeShop';
export * from './business';
export * from './deviceFlags';
export * from './storage';
