import { Platform } from 'react-native';
import type { Phone } from './phone';

export const phone: Phone = {
  os: 'android',
  version: Number(Platform.Version),
};
