import { CameraView as ExpoCameraView } from 'expo-camera';
import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { normalizeFilePath } from '../files/filePath';
import type { CameraViewProps } from './CameraView';

/** Keeps the print of a check readable, and a photo far below what can be uploaded. */
const QUALITY = 0.8;
/** The phone takes its next smaller size. At 50 megapixels, turning a photo upright would need 400 MB of memory. */
const LARGEST = '4160x3120';

export function CameraView({ ref, onReady, onError }: CameraViewProps) {
  const view = useRef<ExpoCameraView>(null);
  useImperativeHandle(ref, () => ({
    async takePicture() {
      // Where memory is short, the photo comes at half its width and height.
      const picture = await view.current?.takePictureAsync({
        quality: QUALITY,
        maxDownsampling: 2,
      });
      if (!picture) throw new Error('The camera has gone');
      return normalizeFilePath(picture.uri);
    },
  }));
  return (
    <ExpoCameraView
      ref={view}
      facing="back"
      pictureSize={LARGEST}
      style={StyleSheet.absoluteFill}
      onCameraReady={onReady}
      onMountError={onError}
    />
  );
}
