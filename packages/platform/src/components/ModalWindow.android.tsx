import { useEffect } from 'react';
import { Modal } from 'react-native';
import { openOwnWindow } from '../app-state/useOnAppRefocus';
import { useSettlingAround } from '../settling/settling';
import type { ModalWindowProps } from './ModalWindow';

export function ModalWindow(props: ModalWindowProps) {
  useSettlingAround(props.visible);
  const { visible } = props;
  useEffect(() => (visible ? openOwnWindow() : undefined), [visible]);
  return (
    <Modal
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      {...props}
    />
  );
}
