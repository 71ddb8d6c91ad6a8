import type { CheckSide } from './checkSides';
import { cameraView } from './simulatedCamera';

export const checkSides = (): readonly CheckSide[] =>
  cameraView.get() === 'front only' ? ['front'] : ['front', 'back'];
