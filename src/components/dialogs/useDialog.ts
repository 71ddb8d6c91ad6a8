import { alert } from '@ledgora/platform';
import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useMemo, useRef } from 'react';
import { isLeaving, isResettingNavigation, useWasNavigationReset } from '#core/navigation';
import { type Dialog, DialogContext, type DialogOperations } from './DialogProvider';

const buttonStyles = {
  primary: 'default',
  tertiary: 'cancel',
  destructive: 'destructive',
} as const;

/**
 * Shows dialogs for one screen. It can't be left while its dialog is open, except by a logout or a
 * switch, or if it was already sliding out.
 */
export function useDialog(): DialogOperations {
  const queue = useContext(DialogContext);
  const navigation = useContext(NavigationContext);
  const shown = useRef<Dialog[]>([]);
  const hasLeft = useWasNavigationReset();

  useEffect(
    () =>
      navigation?.addListener('beforeRemove', (event) => {
        const waiting = queue ? shown.current.filter(queue.isWaiting) : [];
        if (isResettingNavigation()) waiting.forEach((dialog) => queue?.endDialog(dialog));
        // A screen that slides out can't be used any more, so it closes below its dialog.
        else if (waiting.length > 0 && !isLeaving(event.target)) event.preventDefault();
      }),
    [navigation, queue],
  );

  return useMemo(
    () => ({
      showDialog(dialog) {
        if (hasLeft()) return;
        if (!queue) return showAlert(dialog);
        shown.current = [...shown.current.filter(queue.isWaiting), dialog];
        queue.showDialog(dialog);
      },
      hideDialog: () => queue?.hideDialog(),
      endDialog: (dialog) => queue?.endDialog(dialog),
    }),
    [queue, hasLeft],
  );
}

export const showAlert = ({ title = '', body, actions }: Dialog) =>
  alert(
    title,
    body,
    actions.map(({ label, variant, onPress }) => ({
      text: label,
      style: buttonStyles[variant],
      onPress,
    })),
  );
