import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { pictureUrl } from '@ledgora/platform';
import { useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { IconButton, type IconButtonProps } from '#components/icons';
import { LoadingToast } from '#components/toasts';
import { checkImagePreviewStrings } from './strings';

interface CheckImage {
  originalUrl: string;
  smallUrl?: string | null;
}

export interface CheckDepositImagePreviewProps {
  /** Without a photo, the frame of this side stays empty. */
  frontImage?: CheckImage;
  backImage?: CheckImage;
  /** A button for new photos. With it, frames are shown even for missing photos. */
  cameraButton?: Pick<
    IconButtonProps,
    | 'accessibilityLabel'
    | 'onPress'
    | 'trackingName'
    | 'trackingContext'
    | 'disableTracking'
    | 'disabled'
    | 'testID'
  >;
  uploading?: boolean;
  uploadingLabel?: string;
  testID?: string;
  frontImageTestID?: string;
  backImageTestID?: string;
}

const backWidth = 160;
const frontWidth = 200;
const photoRatio = 16 / 9;
/** How much of the back lies under the front. */
const overlap = 70;

/** Both sides of a check, the back a little above and behind the front. */
export function CheckDepositImagePreview({
  frontImage,
  backImage,
  cameraButton,
  uploading = false,
  uploadingLabel,
  testID,
  frontImageTestID,
  backImageTestID,
}: CheckDepositImagePreviewProps) {
  const [i18n] = useI18n(checkImagePreviewStrings);
  const [hasFailed, setFailed] = useState(false);
  if (hasFailed && !cameraButton) return null;

  const photo = (image?: CheckImage, id?: string) =>
    image && (
      <Image
        testID={id}
        aria-hidden
        source={{ uri: pictureUrl(image.smallUrl ?? image.originalUrl) }}
        resizeMode="cover"
        style={StyleSheet.absoluteFill}
        onError={() => setFailed(true)}
      />
    );
  return (
    <Box testID={testID} alignItems="center">
      <Box width={frontWidth} alignItems="center">
        <Box
          width={backWidth}
          borderRadius="rounded-sm"
          backgroundColor="surface-base"
          overflow="hidden"
          style={{ aspectRatio: photoRatio }}
        >
          {photo(backImage, backImageTestID)}
        </Box>
        <Box
          width={frontWidth}
          borderRadius="rounded-md"
          borderWidth={2}
          borderColor="surface-base"
          backgroundColor="surface-elevated-strong"
          overflow="hidden"
          style={{ aspectRatio: photoRatio, marginTop: -overlap }}
        >
          {photo(frontImage, frontImageTestID)}
          {uploading ? (
            <Box style={StyleSheet.absoluteFill} justifyContent="center" alignItems="center">
              {/* The photo doesn't grow with the text size. */}
              <LoadingToast
                message={uploadingLabel ?? i18n.translate('uploading')}
                largestScale={1.3}
              />
            </Box>
          ) : (
            cameraButton && (
              <Box
                position="absolute"
                top={8}
                right={8}
                borderRadius="rounded-full"
                backgroundColor="surface-elevated"
              >
                <IconButton type="camera" emphasis="secondary" size="small" {...cameraButton} />
              </Box>
            )
          )}
        </Box>
      </Box>
    </Box>
  );
}
