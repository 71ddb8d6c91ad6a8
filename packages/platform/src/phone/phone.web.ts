import type { Phone } from './phone';
import { platformVersion } from './simulatedPhone';

export const phone: Phone = {
  os: 'android',
  get version() {
    return platformVersion.get();
  },
};
