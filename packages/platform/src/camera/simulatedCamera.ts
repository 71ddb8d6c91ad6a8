import { createSetting } from '../simulator/setting';

/**
 * What lies before the camera. "front only" is a check whose back nobody photographs; for a "file"
 * the browser asks instead of taking a photo; "none" is a camera that doesn't start.
 */
export const cameraView = createSetting<'readable' | 'blurred' | 'front only' | 'file' | 'none'>(
  'cameraView',
  'readable',
);
