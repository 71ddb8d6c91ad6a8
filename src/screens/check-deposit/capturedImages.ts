import type { CapturedImage } from './checkDepositCaptureRoute';

/** Returns the photo of each side; one of them may be missing. */
export const getTypedCapturedImages = (images: readonly CapturedImage[]) => ({
  frontImage: images.find(({ type }) => type === 'check_front'),
  backImage: images.find(({ type }) => type === 'check_back'),
});
