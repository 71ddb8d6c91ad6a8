export { isOpenable } from './isOpenable';
export { findShopDomain, getShopDomain, getShopHandle } from './shopAddress';
export { type SafeLinking, useLinking } from './useLinking';
