import { createSetting } from '../simulator/setting';

/**
 * What the camera sees. "front only" is a check whose back isn't photographed; with "file" the
 * browser asks for a file instead of taking a photo; "none" is a camera that doesn't start.
 */
export const cameraView = createSetting<'readable' | 'blurred' | 'front only' | 'file' | 'none'>(
  'cameraView',
  'readable',
);
