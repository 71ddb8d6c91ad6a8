import { ScreenCornerRadius } from '@ledgora/platform';

const { cornerRadius } = ScreenCornerRadius;

/** What sheets that touch the display's corners are rounded by; 0 when the phone doesn't say. */
export const screenCornerRadius = Math.max(cornerRadius || 0, 0);
