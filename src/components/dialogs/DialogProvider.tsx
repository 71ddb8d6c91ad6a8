import { AppProvider } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import {
  backButton,
  keyboard,
  reduceMotion,
  useDebouncedPressesAround,
  useDeviceValue,
} from '@ledgora/platform';
import { ModalWindow } from '@ledgora/platform/components';
import {
  createContext,
  type PropsWithChildren,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useState,
} from 'react';
import { DialogCard } from './DialogCard';

export interface DialogAction {
  /** Differs from the other labels of the dialog. */
  label: string;
  variant: 'primary' | 'tertiary' | 'destructive';
  /** Has to close the dialog, which nothing else does. Where one answer is wanted, `useAsk` is simpler. */
  onPress: () => void;
  trackingName?: string;
}

export interface Dialog {
  title?: string;
  body?: string;
  actions: DialogAction[];
  layout?: 'horizontal' | 'vertical';
}

export interface DialogOperations {
  showDialog(dialog: Dialog): void;
  hideDialog(): void;
  /** Closes this dialog only, wherever it is in the queue. */
  endDialog(dialog: Dialog): void;
}

interface QueuedDialog extends Dialog {
  /** Runs when the dialog has closed, for any reason. */
  onEnd?(): void;
}

interface DialogQueue extends DialogOperations {
  showDialog(dialog: QueuedDialog): void;
  isWaiting(dialog: Dialog): boolean;
  /** Shows dialogs until the returned function is called. */
  open(): () => void;
}

export const DialogContext = createContext<DialogQueue | null>(null);

export function useShowDialog(): DialogOperations {
  const operations = useContext(DialogContext);
  if (!operations) throw new Error('useShowDialog must be used within a DialogProvider');
  return operations;
}

/** Shows dialogs one after the other, over the whole app. */
export function DialogProvider({ children }: PropsWithChildren) {
  const [queue, setQueue] = useState<readonly Dialog[]>([]);
  const [operations] = useState((): DialogQueue => {
    let latest: readonly QueuedDialog[] = [];
    let releaseBack = () => {};
    let isOpen = true;
    const change = (next: readonly QueuedDialog[]) => {
      // Back may be pressed again before the dialog is visible. The screen below would ask twice, or close.
      releaseBack();
      releaseBack = next.length > 0 ? backButton.onPress(() => true) : () => {};
      const gone = latest.filter((dialog) => !next.includes(dialog));
      setQueue((latest = next));
      for (const dialog of gone) dialog.onEnd?.();
    };
    return {
      showDialog(dialog) {
        // It would never be visible, and Back would be dead from now on.
        if (!isOpen) return dialog.onEnd?.();
        keyboard.dismiss();
        change([...latest, dialog]);
      },
      hideDialog: () => change(latest.slice(1)),
      isWaiting: (dialog) => latest.includes(dialog),
      endDialog: (dialog) => change(latest.filter((other) => other !== dialog)),
      open() {
        isOpen = true;
        return () => {
          isOpen = false;
          change([]);
        };
      },
    };
  });
  // Android may end the app's window and keep its scripts.
  useLayoutEffect(() => operations.open(), [operations]);
  const [current] = queue;
  // A double tap must not answer the next dialog.
  useDebouncedPressesAround(current);
  return (
    <DialogContext value={operations}>
      {children}
      <DialogOverlay visible={!!current} label={current?.title ?? current?.body}>
        {current && <DialogCard {...current} />}
      </DialogOverlay>
    </DialogContext>
  );
}

const ignoreBack = () => {};

/** A window over the app. It closes only when its content's closing animation has ended. */
export function DialogOverlay({
  visible,
  label,
  children,
}: {
  visible: boolean;
  label?: string;
  children: ReactNode;
}) {
  const theme = useValtrioTheme();
  const staysStill = useDeviceValue(reduceMotion);
  const isOpen = useLingering(visible, staysStill ? 0 : theme.durations.md);
  return (
    <ModalWindow
      visible={isOpen}
      label={label}
      isLeaving={!visible}
      supportedOrientations={['portrait']}
      onRequestClose={ignoreBack}
    >
      <AppProvider theme={theme} androidSafeAreaEnabled>
        {visible && children}
      </AppProvider>
    </ModalWindow>
  );
}

function useLingering(visible: boolean, ms: number) {
  const [isOpen, setIsOpen] = useState(visible);
  useEffect(() => {
    if (visible) return setIsOpen(true);
    const timer = setTimeout(() => setIsOpen(false), ms);
    return () => clearTimeout(timer);
  }, [visible, ms]);
  return visible || isOpen;
}
