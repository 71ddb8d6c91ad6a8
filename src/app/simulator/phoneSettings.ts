import type { PhoneSettings } from '@ledgora/platform/simulator';
import { flagPhoneSettings } from '../../core/flags/flagPhoneSettings';
import { plaidPhoneSettings } from '../../screens/account-select/plaidPhoneSettings';
import { walletPhoneSettings } from '../../screens/cards/walletPhoneSettings';
import { cameraPhoneSettings } from '../../screens/check-deposit/cameraPhoneSettings';
import { devicePhoneSettings } from './devicePhoneSettings';

/** All groups of the panel, from top to bottom. */
export const phoneSettings: PhoneSettings = {
  ...devicePhoneSettings,
  ...flagPhoneSettings,
  ...plaidPhoneSettings,
  ...walletPhoneSettings,
  ...cameraPhoneSettings,
};
