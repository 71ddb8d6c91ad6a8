// What pages of the admin and the apps around them have agreed on.
export { ChatOpenSource, HAPTIC_FEEDBACK } from './constants';
export * from './screenSchemas';
