import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import type { CheckSide } from '../camera/checkSides';
import { drawCheck } from '../camera/sampleCheck';
import { cameraView } from '../camera/simulatedCamera';
import { base64ToBytes, utf8ToBytes } from '../crypto/encoding';
import { uuid } from '../crypto/random';
import { useDeviceValue } from '../deviceValue';
import { normalizeFilePath } from '../files/filePath';
import { files } from '../files/files';
import type { CameraViewProps } from './CameraView';

export function CameraView({ ref, onReady, onError }: CameraViewProps) {
  const view = useDeviceValue(cameraView);
  // The simulated camera shows the check's back after the first picture.
  const [side, setSide] = useState<CheckSide>('front');
  const isDark = view === 'file' || view === 'none';
  const scene = isDark ? undefined : drawCheck(side, view === 'blurred');

  const start = useEffectEvent(() => (view === 'none' ? onError() : onReady()));
  useEffect(() => start(), []);

  useImperativeHandle(ref, () => ({
    async takePicture() {
      const { name, content } =
        view === 'file'
          ? await chooseFile()
          : { name: 'photo.jpg', content: scene ? bytesIn(scene) : utf8ToBytes(side) };
      const path = `${files.folder}${uuid()}-${name}`;
      await files.write(path, content);
      setSide('back');
      return normalizeFilePath(path);
    },
  }));
  return <Image source={{ uri: scene }} resizeMode="cover" style={StyleSheet.absoluteFill} />;
}

const bytesIn = (dataUrl: string) => base64ToBytes(dataUrl.replace(/.*,/, ''));

function chooseFile() {
  const input = Object.assign(document.createElement('input'), { type: 'file' });
  return new Promise<{ name: string; content: Uint8Array }>((resolve, reject) => {
    input.oncancel = () => reject(new Error('No file was chosen'));
    input.onchange = async () => {
      const file = input.files?.[0];
      if (file) resolve({ name: file.name, content: new Uint8Array(await file.arrayBuffer()) });
    };
    input.click();
  });
}
