export { buildSettings } from './build/settings';
export { type Http, http } from './http/http';
export { type KeyStore, keyStore } from './key-store/keyStore';
export { phone } from './phone/phone';
export { type DeviceSimulator, deviceSimulator } from './simulator/deviceSimulator';
