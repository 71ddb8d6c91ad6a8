import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef } from 'react';
import { navigationRef, useWasNavigationReset } from '#core/navigation';
import { type Dialog, type DialogAction, DialogContext } from './DialogProvider';
import { showAlert } from './useDialog';

interface Question<Answer> extends Omit<Dialog, 'actions'> {
  actions: readonly (Omit<DialogAction, 'onPress'> & { answer: Answer })[];
}

/**
 * Asks the user in a dialog: `const answer = await ask({ title, body, actions })`. Returns
 * undefined if the dialog closes without an answer, for example because its screen was closed or
 * covered.
 */
export function useAsk() {
  const queue = useContext(DialogContext);
  const navigation = useContext(NavigationContext);
  const key = useContext(NavigationRouteContext)?.key;
  const open = useRef(new Set<() => void>());
  const hasLeft = useWasNavigationReset();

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
        // Another user may be signed in by now.
        if (hasLeft()) return resolve(undefined);
        let given: Answer | undefined;
        let endWatching = () => {};
        const onEnd = () => {
          endWatching();
          open.current.delete(end);
          resolve(given);
        };
        const end = () => (queue ? queue.endDialog(dialog) : onEnd());
        const dialog = {
          ...question,
          onEnd,
          actions: actions.map(({ answer, ...action }) => ({
            ...action,
            onPress() {
              given = answer;
              end();
            },
          })),
        };
        // A closed screen stays mounted for a moment. A question that it asks then must not end with it, but with
        // the next logout.
        const isClosed = key && !navigation?.getState().routes.some((route) => route.key === key);
        if (isClosed) endWatching = navigationRef.addListener('state', () => hasLeft() && end());
        else open.current.add(end);
        if (queue) queue.showDialog(dialog);
        else showAlert(dialog);
      }),
    [queue, hasLeft, navigation, key],
  );
}
