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
    // Escape counts as the back button; of several windows only the one on top hears of it.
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
  // A window's place in the page is that of its mounting: one that opens later has to lie on top.
  return visible ? <Modal transparent animationType="none" aria-label={label} {...props} /> : null;
}
