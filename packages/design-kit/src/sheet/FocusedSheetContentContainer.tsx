import { useTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { type ReactNode, useEffect } from 'react';
import { type EdgeInsets, SafeAreaProvider } from 'react-native-safe-area-context';
import { Box } from '../box';
import { IconButton } from '../icon-button';
import { AppliedEdges } from '../layout/AppliedEdges';
import { Text } from '../text';
import { useFocusedSheetList } from './focusedSheetList';
import { focusedSheetStrings } from './strings';

const INDICATOR_HEIGHT = 3;
/** The edges at which the sheet and its scrolling content apply insets. */
const insetEdges = ['top', 'bottom'] as const;

export interface FocusedSheetContent {
  title?: string;
  icon?: ReactNode;
  showCloseButton?: boolean;
  showDragIndicator?: boolean;
  onDismiss?: () => void;
  children?: ReactNode;
}

function FocusedSheetHeader({ title, icon, showCloseButton, onDismiss }: FocusedSheetContent) {
  const [i18n] = useI18n(focusedSheetStrings);
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="300"
      minHeight={56}
      paddingHorizontal="400"
      paddingVertical="200"
    >
      {icon}
      <Text variant="heading-md" flex={1} accessibilityRole="header" numberOfLines={2}>
        {title ?? ''}
      </Text>
      {showCloseButton && (
        <IconButton
          type="close"
          onPress={onDismiss}
          accessibilityLabel={i18n.translate('FocusedSheet.close')}
        />
      )}
    </Box>
  );
}

function topPaddingKey(header: boolean, indicator: boolean, sizeClass?: string) {
  if (indicator) return '0';
  return header || sizeClass === 'regular' ? '400' : '600';
}

/** The sheet's surface, with a header and a drag indicator above the content. */
export function FocusedSheetContentContainer({
  title,
  icon,
  showCloseButton,
  showDragIndicator,
  onDismiss,
  children,
  horizontalSizeClass,
  nativeSafeAreaInsets,
  containerTestID,
}: FocusedSheetContent & {
  horizontalSizeClass?: string;
  nativeSafeAreaInsets?: EdgeInsets;
  containerTestID?: string;
}) {
  const { spacing } = useTheme();
  const setNativeSafeArea = useFocusedSheetList()?.setNativeSafeArea;
  useEffect(() => {
    if (nativeSafeAreaInsets) setNativeSafeArea?.(nativeSafeAreaInsets);
  }, [nativeSafeAreaInsets, setNativeSafeArea]);

  const showHeader = !!(title || icon || showCloseButton);
  const paddingKey = topPaddingKey(showHeader, !!showDragIndicator, horizontalSizeClass);
  return (
    <Box
      collapsable={false}
      nativeID="focused_sheet_content_container"
      flex={1}
      // The surface colour is translucent, so the page below would show through.
      backgroundColor="bg"
      borderTopLeftRadius="extraExtraLarge"
      borderTopRightRadius="extraExtraLarge"
    >
      <Box
        testID={containerTestID}
        height="100%"
        backgroundColor="bg-surface"
        borderTopLeftRadius="extraExtraLarge"
        borderTopRightRadius="extraExtraLarge"
        paddingTop={(nativeSafeAreaInsets?.top ?? 0) + spacing[paddingKey]}
      >
        <SafeAreaProvider>
          {showDragIndicator && (
            <Box
              width={32}
              height={INDICATOR_HEIGHT}
              alignSelf="center"
              borderRadius="regular"
              backgroundColor="bg-fill-tertiary"
              marginTop={spacing['400'] - INDICATOR_HEIGHT}
              marginBottom={showHeader ? '0' : '200'}
            />
          )}
          {showHeader && (
            <FocusedSheetHeader
              title={title}
              icon={icon}
              showCloseButton={showCloseButton}
              onDismiss={onDismiss}
            />
          )}
          <AppliedEdges edges={insetEdges}>{children}</AppliedEdges>
        </SafeAreaProvider>
      </Box>
    </Box>
  );
}
