import {
  Box,
  ComponentType,
  InteractionType,
  Text,
  type TrackingProps,
  useTracking,
} from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useNavigation } from '@react-navigation/native';
import { createContext, type ReactNode, useContext } from 'react';
import { BUTTON_SIZE, IconButton, Spinner } from '#components/icons';
import { Screen } from './Screen';
import { ScreenHeader, type ScreenHeaderSlots } from './ScreenHeader';
import { useScreenName } from './useScreenName';

/**
 * The header doesn't grow with its title: two lines of a larger one would cover the sheet's
 * content.
 */
const LARGEST_TITLE_SCALE = 1.3;

const HeaderHeightContext = createContext(0);
export const useSheetScreenHeaderHeight = () => useContext(HeaderHeightContext);

interface SheetScreenBase extends TrackingProps {
  header?: ScreenHeaderSlots;
  footer?: ReactNode;
  loading?: boolean;
  loadingMinHeight?: number;
  children?: ReactNode;
}
/** A sheet with a title always has a close button, too. It returns to the previous screen by default. */
type Titled = { title: string; onClose?: () => void; closeAccessibilityLabel: string };
type Untitled = { title?: undefined; onClose?: undefined; closeAccessibilityLabel?: undefined };
type SheetScreenProps = SheetScreenBase & (Titled | Untitled);

/** The frame of a sheet that slides over the screen. */
export function SheetScreen({
  title,
  onClose,
  closeAccessibilityLabel,
  header,
  footer,
  loading = false,
  loadingMinHeight,
  children,
  ...tracking
}: SheetScreenProps) {
  const { spacing } = useValtrioTheme();
  const navigation = useNavigation();
  useScreenName(title);
  const { trackDismiss } = useTracking({
    dismiss: { componentType: ComponentType.Sheet, interactionType: InteractionType.Dismiss },
  });
  const slots = title
    ? {
        left: (
          <IconButton
            type="cross"
            emphasis="secondary"
            accessibilityLabel={closeAccessibilityLabel}
            disableTracking
            onPress={() => {
              trackDismiss(tracking);
              (onClose ?? navigation.goBack)();
            }}
          />
        ),
        middle: (
          <Text
            variant="body+"
            accessibilityRole="header"
            textAlign="center"
            numberOfLines={2}
            maxFontSizeMultiplier={LARGEST_TITLE_SCALE}
          >
            {title}
          </Text>
        ),
      }
    : header;
  const headerHeight = slots ? spacing['400'] + BUTTON_SIZE.medium : 0;

  return (
    <HeaderHeightContext value={headerHeight}>
      {/* Limits the height to the sheet's, so that long contents scroll. */}
      <Box height="100%" flexShrink={1}>
        <Screen
          surface="surface-elevated-on-scrim"
          header={slots && <ScreenHeader sheet {...slots} />}
          footer={footer}
        >
          {loading ? (
            <Box
              testID="sheet-screen-loading"
              alignItems="center"
              justifyContent="center"
              minHeight={loadingMinHeight}
              paddingBottom="1400"
              style={{ paddingTop: headerHeight + spacing['1400'] }}
            >
              <Spinner />
            </Box>
          ) : (
            children
          )}
        </Screen>
      </Box>
    </HeaderHeightContext>
  );
}
