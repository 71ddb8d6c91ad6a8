import { useEffect } from 'react';
import { Modal } from 'react-native';
import { openOwnWindow } from '../app-state/useOnAppRefocus';
import { useSettling } from '../settling/settling';
import type { ModalWindowProps } from './ModalWindow';

export function ModalWindow(props: ModalWindowProps) {
  useSettling(props.visible || null);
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
