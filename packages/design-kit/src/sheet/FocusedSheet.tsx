import { FocusedSheetView as NativeFocusedSheet, reactTagOf } from '@ledgora/platform/components';
import {
  createContext,
  type ReactNode,
  type RefObject,
  useContext,
  useEffect,
  useId,
  useMemo,
  useState,
} from 'react';
import type { HostInstance } from 'react-native';
import { Box } from '../box';
import { useAndroidSafeAreaEnabled } from '../layout/AppProvider';
import {
  type FocusedSheetContent,
  FocusedSheetContentContainer,
} from './FocusedSheetContentContainer';
import {
  FocusedSheetListProvider,
  FocusedSheetSafeAreaOffsetCorrectionProvider,
  noInsets,
} from './focusedSheetList';

const allSizes = ['medium', 'large'] as const;

interface Configuration extends FocusedSheetContent {
  /** The view from which the sheet opens on a large screen. */
  originRef?: RefObject<HostInstance | null>;
  sheetSizes?: readonly ('medium' | 'large')[];
  containerTestID?: string;
}

export interface FocusedSheetProps extends Configuration {
  visible: boolean;
}

interface SheetHost {
  /** The owner identifies the sheet, so that hiding one doesn't hide another. */
  setVisible(visible: boolean, owner: string): void;
  setConfiguration(configuration: Configuration, owner: string): void;
}
const FocusedSheetContext = createContext<SheetHost | undefined>(undefined);

/** Declares a sheet where it is needed; the provider above draws it over its whole area. */
export function FocusedSheet({ visible, ...configuration }: FocusedSheetProps) {
  const host = useContext(FocusedSheetContext);
  const owner = useId();
  useEffect(() => {
    if (visible) host?.setConfiguration(configuration, owner);
  });
  useEffect(() => {
    host?.setVisible(visible, owner);
    return () => host?.setVisible(false, owner);
  }, [host, visible, owner]);
  return null;
}

interface Hosted {
  owner?: string;
  visible: boolean;
  mounted: boolean;
  configuration?: Configuration;
}

const sameContent = (a: object, b: object) => {
  const names = new Set([...Object.keys(a), ...Object.keys(b)]) as Set<never>;
  return [...names].every((name) => Object.is(a[name], b[name]));
};

/** Hosts one sheet at a time. */
export function FocusedSheetProvider({ children }: { children?: ReactNode }) {
  const [{ visible, mounted, configuration }, setHosted] = useState<Hosted>({
    visible: false,
    mounted: false,
  });
  const host = useMemo(
    (): SheetHost => ({
      setVisible: (shows, owner) =>
        setHosted((hosted) => {
          if (shows) return { ...hosted, owner, visible: true, mounted: true };
          return hosted.owner === owner && hosted.visible ? { ...hosted, visible: false } : hosted;
        }),
      setConfiguration: (next, owner) =>
        setHosted((hosted) =>
          hosted.owner === owner && hosted.configuration && sameContent(hosted.configuration, next)
            ? hosted
            : { ...hosted, owner, configuration: next },
        ),
    }),
    [],
  );
  const dismiss = () => {
    configuration?.onDismiss?.();
    setHosted((hosted) => ({ ...hosted, mounted: false }));
  };
  return (
    <FocusedSheetContext value={host}>
      {children}
      {configuration && mounted && (
        <Box position="absolute" top={0} left={0} right={0} bottom={0} pointerEvents="box-none">
          <FocusedSheetSafeAreaOffsetCorrectionProvider>
            <HostedSheet {...configuration} visible={visible} onDismiss={dismiss} />
          </FocusedSheetSafeAreaOffsetCorrectionProvider>
        </Box>
      )}
    </FocusedSheetContext>
  );
}

function HostedSheet({
  visible,
  originRef,
  sheetSizes = allSizes,
  showCloseButton = true,
  showDragIndicator = true,
  onDismiss,
  ...content
}: FocusedSheetProps) {
  const safeAreaEnabled = useAndroidSafeAreaEnabled();
  const [contentMounted, setContentMounted] = useState(visible);
  const [wasVisible, setWasVisible] = useState(visible);
  const [horizontalSizeClass, setSizeClass] = useState('unspecified');
  const [insets, setInsets] = useState(noInsets);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setContentMounted(true);
  }
  const isPopover = !!originRef?.current && horizontalSizeClass === 'regular';

  return (
    <NativeFocusedSheet
      visible={visible}
      label={content.title}
      sheetSizes={sheetSizes}
      nativelyLaunched={false}
      originReactTag={reactTagOf(originRef?.current)}
      safeAreaEnabled={safeAreaEnabled}
      onSizeClassChanged={({ nativeEvent }) => setSizeClass(nativeEvent.horizontalSizeClass)}
      onSafeAreaInsetsChanged={({ nativeEvent }) => setInsets(nativeEvent.safeArea)}
      onDismiss={() => {
        onDismiss?.();
        setContentMounted(false);
      }}
      onDidDismiss={() => setContentMounted(false)}
    >
      {contentMounted && (
        <FocusedSheetListProvider>
          <FocusedSheetContentContainer
            {...content}
            onDismiss={onDismiss}
            showCloseButton={showCloseButton}
            showDragIndicator={!isPopover && showDragIndicator}
            horizontalSizeClass={horizontalSizeClass}
            nativeSafeAreaInsets={insets}
          />
        </FocusedSheetListProvider>
      )}
    </NativeFocusedSheet>
  );
}

/** A sheet that the host application has opened by itself. */
export const NativelyLaunchedFocusedSheet = ({
  visible,
  showCloseButton = true,
  showDragIndicator = true,
  ...content
}: FocusedSheetContent & { visible: boolean }) => (
  <NativeFocusedSheet
    visible={visible}
    label={content.title}
    sheetSizes={allSizes}
    nativelyLaunched
    originReactTag={null}
  >
    <FocusedSheetContentContainer
      {...content}
      showCloseButton={showCloseButton}
      showDragIndicator={showDragIndicator}
    />
  </NativeFocusedSheet>
);
