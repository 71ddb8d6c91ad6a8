import { alert } from '@ledgora/platform';
import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useMemo, useRef } from 'react';
import { isLeavingEverything } from '#core/navigation';
import { type Dialog, DialogContext, type DialogOperations } from './DialogProvider';

const buttonStyles = {
  primary: 'default',
  tertiary: 'cancel',
  destructive: 'destructive',
} as const;

/** Dialogs of one screen, which can't be left while its dialog is up. */
export function useDialog(): DialogOperations {
  const operations = useContext(DialogContext);
  const navigation = useContext(NavigationContext);
  const isShown = useRef(false);

  useEffect(
    () =>
      navigation?.addListener('beforeRemove', (event) => {
        if (isShown.current && !isLeavingEverything()) event.preventDefault();
      }),
    [navigation],
  );

  return useMemo(
    () => ({
      showDialog(dialog) {
        if (!operations) return showAlert(dialog);
        isShown.current = true;
        operations.showDialog(dialog);
      },
      hideDialog() {
        isShown.current = false;
        operations?.hideDialog();
      },
    }),
    [operations],
  );
}

const showAlert = ({ title = '', body, actions }: Dialog) =>
  alert(
    title,
    body,
    actions.map(({ label, variant, onPress }) => ({
      text: label,
      style: buttonStyles[variant],
      onPress,
    })),
  );
