// The names and shapes that the admin's pages and the apps around them share.
export { ChatOpenSource, HAPTIC_FEEDBACK } from './constants';
export * from './screenSchemas';
