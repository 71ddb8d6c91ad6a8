import { automated } from '../simulator/automated';
import { createSetting } from '../simulator/setting';

export type BiometryType = 'Fingerprint' | 'Face' | 'Iris';

/** The sensor that the user has set up on the phone. */
export const biometry = createSetting<BiometryType | null>('biometry', 'Fingerprint');
/** What happens when the app asks for the phone's owner: "ask" shows a prompt and waits. */
export const biometryAnswer = createSetting<'ask' | 'confirm' | 'cancel' | 'fail'>(
  'biometryAnswer',
  automated ? 'confirm' : 'ask',
);
