export * from './authErrors';
export * from './requestErrors';
