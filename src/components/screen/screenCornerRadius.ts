import { ScreenCornerRadius } from '@ledgora/platform';

const { cornerRadius } = ScreenCornerRadius;

/**
 * The corner radius of the display, for sheets that reach its corners; 0 when the phone doesn't
 * report it.
 */
export const screenCornerRadius = Math.max(cornerRadius || 0, 0);
