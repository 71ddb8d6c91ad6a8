import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef } from 'react';
import { type Dialog, type DialogAction, DialogContext } from './DialogProvider';
import { showAlert } from './useDialog';

interface Question<Answer> extends Omit<Dialog, 'actions'> {
  actions: readonly (Omit<DialogAction, 'onPress'> & { answer: Answer })[];
}

/**
 * Asks by a dialog: `const answer = await ask({ title, body, actions })`. It goes with the screen that
 * asks, when that is left or covered; then the answer is undefined.
 */
export function useAsk() {
  const queue = useContext(DialogContext);
  const navigation = useContext(NavigationContext);
  const open = useRef(new Set<() => void>());

  useEffect(() => {
    const questions = open.current;
    const endAll = () => {
      for (const end of [...questions]) end();
    };
    const endListening = navigation?.addListener('blur', endAll);
    return () => {
      endListening?.();
      endAll();
    };
  }, [navigation]);

  return useCallback(
    <const Answer extends string>({ actions, ...question }: Question<Answer>) =>
      new Promise<Answer | undefined>((resolve) => {
        const answerWith = (answer?: Answer) => () => {
          open.current.delete(end);
          queue?.endDialog(dialog);
          resolve(answer);
        };
        const end = answerWith();
        const dialog: Dialog = {
          ...question,
          actions: actions.map(({ answer, ...action }) => ({
            ...action,
            onPress: answerWith(answer),
          })),
        };
        open.current.add(end);
        if (queue) queue.showDialog(dialog);
        else showAlert(dialog);
      }),
    [queue],
  );
}
