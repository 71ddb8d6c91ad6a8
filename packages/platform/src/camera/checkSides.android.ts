import type { CheckSide } from './checkSides';

export const checkSides = (): readonly CheckSide[] => ['front', 'back'];
