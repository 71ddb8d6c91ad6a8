export * from './betaFlags';
export * from './deviceFlags';
