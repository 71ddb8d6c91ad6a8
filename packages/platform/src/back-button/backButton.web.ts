import type { BackButton } from './backButton';
import { backButton as simulated } from './simulatedBackButton';

export const backButton: BackButton = { onPress: simulated.onPress };
