import { AppProvider, Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { keyboard, useDeviceValue } from '@ledgora/platform';
import { ModalWindow } from '@ledgora/platform/components';
import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import {
  useBottomInset,
  useFixedFootHeight,
  useIsTabBarVisible,
  useTabBarDimensions,
} from '#components/screen-state';
import { useOnOtherWorkplace } from '#core/business';
import { useWasNavigationReset } from '#core/navigation';
import { FullWindowOverlay } from './FullWindowOverlay';
import { LoadingToast } from './LoadingToast';
import { Toast } from './Toast';
import { type ShowToast, type ToastOperations, ToastQueue } from './toastQueue';

export const TOAST_HORIZONTAL_INSET = 24;

const nothing = () => {};
const ToastContext = createContext<ToastOperations>({
  showSuccessToast: nothing,
  showInfoToast: nothing,
  showErrorToast: nothing,
  showLoadingToast: () => ({
    loadingSucceeded: nothing,
    loadingFailed: nothing,
    updateMessage: nothing,
  }),
  coverApp: () => ({ updateMessage: nothing, end: nothing }),
  hideToast: nothing,
});

/** Shows toasts, even after a logout or a switch. */
export const useToastOperations = () => useContext(ToastContext);

/** Drops toasts after a logout or a switch, since they are for the previous user or business. */
export function useShowToast(): ToastOperations {
  const operations = useToastOperations();
  const hasLeft = useWasNavigationReset();
  return useMemo(() => {
    const unlessLeft =
      (show: ShowToast): ShowToast =>
      (...toast) => {
        if (!hasLeft()) show(...toast);
      };
    return {
      ...operations,
      showSuccessToast: unlessLeft(operations.showSuccessToast),
      showInfoToast: unlessLeft(operations.showInfoToast),
      showErrorToast: unlessLeft(operations.showErrorToast),
    };
  }, [operations, hasLeft]);
}

/**
 * Shows short messages above the whole app: a result, or that something is still running. The kit's
 * `ToastProvider` shows one at a time, above the screens inside it.
 */
export function ToastProvider({ children }: PropsWithChildren) {
  const [queue] = useState(() => new ToastQueue());
  return (
    <ToastContext value={queue.operations}>
      {children}
      <Toasts queue={queue} />
    </ToastContext>
  );
}

function Toasts({ queue }: { queue: ToastQueue }) {
  const { toasts, loading } = useSyncExternalStore(queue.subscribe, queue.getState, queue.getState);
  const place = usePlace();
  const theme = useValtrioTheme();
  // After a switch, a toast would seem to be about the new business.
  useOnOtherWorkplace(queue.clear);
  // `onGone` must be called even if an error unmounts the whole app, since links and switches of
  // business may wait for it.
  useEffect(() => queue.clear, [queue]);
  return (
    <>
      <FullWindowOverlay>
        {toasts.length > 0 && (
          <Animated.View style={[styles.stack, place]}>
            <Box flexDirection="column-reverse" gap="200" style={styles.passing}>
              {toasts.map(({ id, ...toast }) => (
                <ListedToast key={id} id={id} queue={queue} {...toast} />
              ))}
            </Box>
          </Animated.View>
        )}
      </FullWindowOverlay>
      {loading && (
        // A window of its own also blocks the keyboard, the screen reader and the back button.
        <ModalWindow visible label={loading.message} onRequestClose={nothing}>
          <AppProvider theme={theme} androidSafeAreaEnabled>
            <Box flex={1} padding="400" justifyContent="center" backgroundColor="special-scrim">
              <LoadingToast message={loading.message} />
            </Box>
          </AppProvider>
        </ModalWindow>
      )}
    </>
  );
}

type ListedToastProps = { id: number; queue: ToastQueue } & ReturnType<
  ToastQueue['getState']
>['toasts'][number];

function ListedToast({ id, queue, ...toast }: ListedToastProps) {
  const [callbacks] = useState(() => ({
    onDismiss: () => queue.dismiss(id),
    onExitComplete: () => queue.remove(id),
  }));
  return (
    <View>
      <Toast {...toast} {...callbacks} />
    </View>
  );
}

/**
 * The place of toasts: above the keyboard, the fixed buttons, the tab bar or the system's bar.
 * Changes are animated.
 */
function usePlace() {
  const { spacing, durations } = useValtrioTheme();
  const isTabBarVisible = useIsTabBarVisible();
  const { reservedHeight } = useTabBarDimensions();
  const keyboardHeight = useDeviceValue(keyboard.height);
  const bottomInset = useBottomInset();

  const base = isTabBarVisible ? spacing['400'] : bottomInset;
  const lift = keyboardHeight || (isTabBarVisible ? reservedHeight : 0);
  // The keyboard covers fixed buttons, but not a bar that floats above it.
  const footHeight = useFixedFootHeight();
  const aboveFoot = footHeight && footHeight + spacing['200'];
  const place = Math.max(base + lift, aboveFoot);
  const bottom = useSharedValue(place);
  useEffect(() => {
    bottom.value = withTiming(place, { duration: durations.md });
  }, [bottom, place, durations]);
  return useAnimatedStyle(() => ({ bottom: bottom.value }));
}

const styles = StyleSheet.create({
  stack: {
    position: 'absolute',
    left: TOAST_HORIZONTAL_INSET,
    right: TOAST_HORIZONTAL_INSET,
    pointerEvents: 'box-none',
  },
  passing: { pointerEvents: 'box-none' },
});
