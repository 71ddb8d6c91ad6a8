import { useValtrioTheme } from '@ledgora/design-tokens';
import { keyboard, type TextInputInstance, useDeviceValue, windowSize } from '@ledgora/platform';
import {
  type ComponentRef,
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useRef,
} from 'react';
import { ScrollView } from 'react-native';
import { useScreenHeaderHeight } from '#components/screen';
import { useBottomInset } from '#components/screen-state';

/** Space between a field and the keyboard, for the hint or error below the field. */
const EXTRA_OFFSET = 50;

type Reveal = (input: TextInputInstance | null) => void;
const RevealContext = createContext<Reveal>(() => {});
/** Lets a field scroll itself above the keyboard when it gets the focus. */
export const useRevealInput = () => useContext(RevealContext);

interface FormScrollProps {
  /** A message above the fields, such as a failure. The form scrolls up when it changes. */
  message?: string;
  children: ReactNode;
}

/** The body of a screen with fields. The keyboard never covers the one in use. */
export function FormScroll({ message, children }: FormScrollProps) {
  const { spacing } = useValtrioTheme();
  const headerHeight = useScreenHeaderHeight();
  const keyboardHeight = useDeviceValue(keyboard.height);
  const bottomInset = useBottomInset();
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null);
  const offset = useRef(0);
  const inUse = useRef<TextInputInstance>(null);
  const latest = useRef({ headerHeight, keyboardHeight });
  latest.current = { headerHeight, keyboardHeight };

  const reveal = useMemo(
    (): Reveal => (input) => {
      inUse.current = input;
      // A browser scrolls by itself first, and reports that in the next frame.
      requestAnimationFrame(() =>
        input?.measureInWindow((_x, y, _width, height) => {
          const { headerHeight, keyboardHeight } = latest.current;
          const end = windowSize.get().height - keyboardHeight;
          // In landscape there is hardly room for the field itself.
          const lowerEdge = Math.max(end - EXTRA_OFFSET, Math.min(headerHeight + height, end));
          // If even that doesn't fit, the typed text is more important than the label above it.
          const hidden = Math.max(y + height - lowerEdge, Math.min(y - headerHeight, 0));
          const target = Math.max(offset.current + hidden, 0);
          if (hidden) scrollView.current?.scrollTo({ y: target, animated: true });
        }),
      );
    },
    [],
  );
  // The first field gets the focus before the keyboard is open.
  useEffect(() => {
    if (keyboardHeight > 0 && inUse.current?.isFocused()) reveal(inUse.current);
  }, [keyboardHeight, reveal]);

  useEffect(() => {
    if (message) scrollView.current?.scrollTo({ y: 0, animated: true });
  }, [message]);

  return (
    <RevealContext value={reveal}>
      <ScrollView
        ref={scrollView}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        // With an outdated offset, the next field would scroll to the wrong place.
        scrollEventThrottle={1}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
        }}
        contentContainerStyle={{
          // Lets a short form place content at the bottom.
          flexGrow: 1,
          gap: spacing['600'],
          paddingHorizontal: spacing['400'],
          paddingTop: headerHeight + spacing['400'],
          paddingBottom: Math.max(keyboardHeight, bottomInset) + spacing['400'],
        }}
      >
        {children}
      </ScrollView>
    </RevealContext>
  );
}
