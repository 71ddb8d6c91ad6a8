import { CameraView as ExpoCameraView } from 'expo-camera';
import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { normalizeFilePath } from '../files/filePath';
import type { CameraViewProps } from './CameraView';

/** Keeps the print of a check readable, and a photo far below what can be uploaded. */
const QUALITY = 0.8;

export function CameraView({ ref, onReady, onError }: CameraViewProps) {
  const view = useRef<ExpoCameraView>(null);
  useImperativeHandle(ref, () => ({
    async takePicture() {
      const picture = await view.current?.takePictureAsync({ quality: QUALITY });
      if (!picture) throw new Error('The camera has gone');
      return normalizeFilePath(picture.uri);
    },
  }));
  return (
    <ExpoCameraView
      ref={view}
      facing="back"
      style={StyleSheet.absoluteFill}
      onCameraReady={onReady}
      onMountError={onError}
    />
  );
}
