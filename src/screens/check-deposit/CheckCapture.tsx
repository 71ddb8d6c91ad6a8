import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import {
  checkSides,
  files,
  useDebouncedPresses,
  useDeviceValue,
  windowSize,
} from '@ledgora/platform';
import { type Camera, CameraView } from '@ledgora/platform/components';
import { type RefObject, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAsk } from '#components/dialogs';
import { IconButton } from '#components/icons';
import type { NativeScreenProps } from '#components/native-screen';
import { HeaderTitle, ScreenHeader, useScreenName } from '#components/screen';
import { useBottomInset, useSideInsets } from '#components/screen-state';
import { useOwnScreen } from '#core/navigation';
import type { CapturedImage } from './checkDepositCaptureRoute';
import { cameraPermissionStrings, checkCaptureStrings } from './strings';

/** A check's width divided by its height. */
const CHECK_RATIO = 2.25;

/** Photographs a check, first its front and then its back. */
export function CheckCapture({ onFinish }: NativeScreenProps) {
  const [i18n] = useI18n(checkCaptureStrings);
  const camera = useRef<Camera>(null);
  const [isReady, setReady] = useState(false);
  const { photos, side, isTaking, takePhoto } = usePhotos(camera, (images) =>
    onFinish(JSON.stringify({ action: 'captured', images })),
  );
  useScreenName(i18n.translate(side));
  // The second tap of two would photograph the front as the back.
  useDebouncedPresses(photos);
  const tellNotAvailable = useTellNotAvailable();
  // In landscape the check lies behind the texts, so they get a dark background.
  const { width, height } = useDeviceValue(windowSize);
  const textGround = width > height && styles.overCheck;

  return (
    <View style={[styles.screen, useSideInsets()]}>
      <CameraView
        ref={camera}
        onReady={() => setReady(true)}
        onError={async () => {
          // Undefined if the screen closed before the user answered.
          if (await tellNotAvailable()) onFinish();
        }}
      />
      <View style={[StyleSheet.absoluteFill, styles.centred]}>
        <View style={styles.frame} />
      </View>
      <ScreenHeader
        left={
          <IconButton
            type="cross"
            emphasis="secondary"
            accessibilityLabel={i18n.translate('close')}
            trackingName="CheckCaptureCloseButton"
            onPress={() => onFinish()}
          />
        }
        middle={
          <HeaderTitle color="text-inverse" style={textGround}>
            {i18n.translate(side)}
          </HeaderTitle>
        }
      />
      <Box
        flexGrow={1}
        alignItems="center"
        justifyContent="flex-end"
        gap="600"
        paddingHorizontal="400"
        style={{ paddingBottom: useBottomInset() }}
      >
        <Text variant="body" color="text-inverse" textAlign="center" style={textGround}>
          {i18n.translate('hint')}
        </Text>
        <IconButton
          type="camera-filled"
          size="large"
          emphasis="secondary"
          accessibilityLabel={i18n.translate('takePhoto')}
          trackingName="CheckCaptureTakePhotoButton"
          disabled={!isReady}
          loading={isTaking}
          // Stays open with the photo of the front: Android also breaks off a photo when the user leaves the app.
          onPress={() => takePhoto().catch(tellNotAvailable)}
        />
      </Box>
    </View>
  );
}

/** The photos taken so far. Unused ones are deleted. */
function usePhotos(
  camera: RefObject<Camera | null>,
  onComplete: (images: CapturedImage[]) => void,
) {
  const [sides] = useState(checkSides);
  const [photos, setPhotos] = useState(0);
  const side = sides[photos] ?? 'back';
  const images = useRef<CapturedImage[]>([]);
  // A phone needs up to some seconds for a photo. Users who see nothing happen press again, until that takes the front
  // as the back.
  const [isTaking, setTaking] = useState(false);
  const screen = useOwnScreen();

  useEffect(
    () => () => {
      for (const { image } of images.current) void files.unlink(image).catch(() => {});
    },
    [],
  );

  async function takePhoto() {
    if (!camera.current) return;
    setTaking(true);
    const image = await camera.current.takePicture().finally(() => setTaking(false));
    if (!screen.isOpen()) return files.unlink(image);
    images.current.push({ type: `check_${side}`, image });
    if (images.current.length < sides.length) return setPhotos(images.current.length);
    onComplete(images.current.splice(0));
  }
  return { photos, side, isTaking, takePhoto };
}

function useTellNotAvailable() {
  const [i18n] = useI18n(cameraPermissionStrings);
  const ask = useAsk();
  return () =>
    ask({
      body: i18n.translate('CameraPermissions.NotAvailable.message'),
      actions: [
        {
          answer: 'ok',
          label: i18n.translate('CameraPermissions.NotAvailable.ok'),
          variant: 'tertiary',
        },
      ],
    });
}

const styles = StyleSheet.create({
  overCheck: { backgroundColor: 'rgba(0, 0, 0, 0.7)', borderRadius: 8, paddingHorizontal: 8 },
  screen: { flex: 1, backgroundColor: '#000' },
  centred: { justifyContent: 'center', padding: 16, pointerEvents: 'none' },
  frame: {
    aspectRatio: CHECK_RATIO,
    borderWidth: 3,
    borderColor: '#fff',
    borderRadius: 16,
    // Darkens everything around the frame.
    boxShadow: '0 0 0 2000px rgba(0, 0, 0, 0.5)',
  },
});
