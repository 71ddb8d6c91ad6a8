export { findShopDomain, getShopDomain, getShopHandle } from './shopAddress';
export { useLinking } from './useLinking';
