import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AccountRow } from '#components/account-select';
import { BottomSheetScreen } from '#components/bottom-sheet-screen';
import { IconButton } from '#components/icons';
import { ListProvider } from '#components/list';
import { ScreenHeader, useStageName } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import { FullWindowOverlay } from '#components/toasts';
import type { FundaraWithdrawDestination } from './drawEligibility';
import { withdrawStrings } from './strings';
import { useDestinationNames } from './useDestinationNames';

/** The height of the title above the list and of the card's margins. */
const HEIGHT_AROUND_LIST = 80;

interface FundaraWithdrawDestinationSelectorProps {
  destinations: readonly FundaraWithdrawDestination[];
  selected: FundaraWithdrawDestination;
  onClose(): void;
  onSelect(destination: FundaraWithdrawDestination): void;
}

/** Lists the accounts that can receive a draw. */
export function FundaraWithdrawDestinationSelector({
  destinations,
  selected,
  onClose,
  onSelect,
}: FundaraWithdrawDestinationSelectorProps) {
  const [i18n] = useI18n(withdrawStrings);
  const title = i18n.translate('FundaraWithdraw.selectDestination');
  useStageName(title);
  const { inList } = useDestinationNames();
  const room = useDeviceValue(windowSize).height - useSafeAreaInsets().top - HEIGHT_AROUND_LIST;
  return (
    <FullWindowOverlay>
      <Box
        testID="fundara-withdraw-destination-selector-scrim"
        backgroundColor="special-scrim"
        style={StyleSheet.absoluteFill}
      />
      <Box flex={1} justifyContent="flex-end" aria-modal style={{ pointerEvents: 'box-none' }}>
        <BottomSheetScreen>
          <ScreenHeader
            sheet
            left={
              <IconButton
                type="cross"
                emphasis="secondary"
                accessibilityLabel={i18n.translate('FundaraWithdraw.closeDestinationSelection')}
                trackingName="FundaraWithdrawDestinationSelectorDismiss"
                onPress={onClose}
              />
            }
            middle={
              <Text variant="body+" accessibilityRole="header">
                {title}
              </Text>
            }
          />
          <ScrollView style={{ maxHeight: Math.min(400, room) }}>
            <Box paddingTop="400" style={{ paddingBottom: useBottomInset() }}>
              <ListProvider>
                {destinations.map((destination) => (
                  <AccountRow
                    key={destination.id}
                    name={inList(destination)}
                    number={destination.accountNumber}
                    isSelected={destination.id === selected.id}
                    trackingName="FundaraWithdrawDestinationSelect"
                    onPress={() => onSelect(destination)}
                  />
                ))}
              </ListProvider>
            </Box>
          </ScrollView>
        </BottomSheetScreen>
      </Box>
    </FullWindowOverlay>
  );
}
