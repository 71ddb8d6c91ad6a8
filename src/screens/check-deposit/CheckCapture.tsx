import { useEffect } from 'react';
import type { NativeScreenProps } from '#components/native-screen';

export function CheckCapture({ onFinish }: NativeScreenProps) {
  useEffect(() => onFinish(), [onFinish]);
  return null;
}
