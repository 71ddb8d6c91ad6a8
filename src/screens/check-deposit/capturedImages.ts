import type { CapturedImage } from './checkDepositCaptureRoute';

/** The photo of each side; a capture may lack one. */
export const getTypedCapturedImages = (images: readonly CapturedImage[]) => ({
  frontImage: images.find(({ type }) => type === 'check_front'),
  backImage: images.find(({ type }) => type === 'check_back'),
});
