import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { files } from '@ledgora/platform';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getTypedCapturedImages } from './capturedImages';
import type { CapturedImage } from './checkDepositCaptureRoute';
import { checkDepositFormStrings } from './strings';
import { useCheckImageUpload } from './useCheckImageUpload';

/** The bank's ids for the photos of both sides. */
export interface UploadedImages {
  frontImageId: string;
  backImageId: string;
}
interface Upload {
  /** The capture that was uploaded. */
  sessionKey: string;
  status: 'uploading' | 'failed' | 'done';
  images?: UploadedImages;
}

interface CheckDepositImagesOptions {
  capturedImages: readonly CapturedImage[];
  captureSessionKey: string;
  canUpload: boolean;
  onUploadError: (message: string) => void;
}

/** Uploads each new capture at once, and deletes its files when they are no longer needed. */
export function useCheckDepositImages({
  capturedImages,
  captureSessionKey,
  canUpload,
  onUploadError,
}: CheckDepositImagesOptions) {
  const [i18n] = useI18n(checkDepositFormStrings);
  const { uploadCheckImage } = useCheckImageUpload();
  const [latest, setLatest] = useState<Upload>();
  const upload = latest?.sessionKey === captureSessionKey ? latest : undefined;
  const attempts = useRef(0);

  async function uploadImages(): Promise<UploadedImages | undefined> {
    const attempt = ++attempts.current;
    const sessionKey = captureSessionKey;
    setLatest({ sessionKey, status: 'uploading' });
    const { frontImage, backImage } = getTypedCapturedImages(capturedImages);
    const [front, back] =
      frontImage && backImage
        ? await Promise.all(
            [frontImage, backImage].map(({ image, type }) =>
              uploadCheckImage({ filePath: image, imageType: type }),
            ),
          )
        : [];
    // The user has taken new photos, or has closed the form.
    if (attempt !== attempts.current) return undefined;

    if (front?.data && back?.data) {
      const images = { frontImageId: front.data.signedId, backImageId: back.data.signedId };
      setLatest({ sessionKey, status: 'done', images });
      return images;
    }
    setLatest({ sessionKey, status: 'failed' });
    const error = front?.error ?? back?.error;
    onUploadError(error?.message ?? i18n.translate('CheckDepositForm.errors.network'));
    return undefined;
  }

  const start = useEffectEvent(() => {
    if (!upload) void uploadImages();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each capture is uploaded by itself once
  useEffect(() => {
    if (canUpload) start();
  }, [canUpload, captureSessionKey]);

  useEffect(() => () => void attempts.current++, []);
  useEffect(() => () => capturedImages.forEach(deleteFile), [capturedImages]);

  return {
    isUploading: !upload || upload.status === 'uploading',
    hasUploadFailed: upload?.status === 'failed',
    hasValidUpload: !!upload?.images,
    /**
     * Uploads the photos, unless that has succeeded already. Resolves to undefined if it fails,
     * after telling the user why.
     */
    ensureUploadedImages: async () => upload?.images ?? uploadImages(),
  };
}

function deleteFile({ image }: CapturedImage) {
  files.unlink(image).catch((error) =>
    Observability.logger.error({
      tags: ['useCheckDepositImages'],
      message: 'Exception deleting captured check image',
      error,
    }),
  );
}
