import { useEffect, useEffectEvent } from 'react';
import { Modal } from 'react-native';
import { openSimulatedWindow } from '../app-state/simulatedAppState';
import { backButton, isHandled } from '../back-button/simulatedBackButton';
import { useDebouncedPressesAround } from '../debounce/debouncePresses';
import type { ModalWindowProps } from './ModalWindow';

const page = globalThis.document;

export function ModalWindow({ onRequestClose, isLeaving, label, ...props }: ModalWindowProps) {
  const close = useEffectEvent(onRequestClose);
  const { visible } = props;
  useDebouncedPressesAround(visible && !isLeaving);
  useEffect(() => (visible ? openSimulatedWindow() : undefined), [visible]);
  useEffect(() => {
    if (!visible) return;
    // Escape acts as the back button, and only for the window on top.
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key !== 'Escape' || event.defaultPrevented) return;
      event.stopImmediatePropagation();
      isHandled();
    };
    page?.addEventListener('keydown', onKeyDown, true);
    const end = backButton.onPress(() => {
      close();
      return true;
    });
    return () => {
      page?.removeEventListener('keydown', onKeyDown, true);
      end();
    };
  }, [visible]);
  // Mounted only while it is visible: the window that is mounted last is on top.
  return visible ? <Modal transparent animationType="none" aria-label={label} {...props} /> : null;
}
