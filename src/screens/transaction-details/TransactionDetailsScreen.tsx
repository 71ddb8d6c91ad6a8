import { Box, ReanimatedBox, useTextScaleSettings } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useDebouncedPresses, useDeviceValue, windowSize } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { FadeIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#components/button';
import { BUTTON_SIZE, IconButton } from '#components/icons';
import { NetworkError } from '#components/network-error';
import { HeaderTitle, SheetScreen, useScreenName } from '#components/screen';
import { SkeletonBone } from '#components/skeleton';
import type { RouteParams, ScreenProps } from '#core/navigation';
import { HeaderActionButtons } from './HeaderActionButtons';
import { getTransactionDetailsBaselineHeight } from './heights';
import { transactionDetailsScreenStrings } from './strings';
import { TransactionDetailsContent } from './TransactionDetailsContent';
import { TransactionDetailsSkeleton } from './TransactionDetailsSkeleton';
import { TransactionReceipt } from './TransactionReceipt';
import { useDelayedSkeletonLoading } from './useDelayedSkeletonLoading';
import { useDisputeFlow } from './useDisputeFlow';
import { usePrimaryActionFooter } from './usePrimaryActionFooter';
import { useRefreshOnNews } from './useRefreshOnNews';
import { useSheetDetent } from './useSheetDetent';
import { useTransactionDetails } from './useTransactionDetails';
import { useTransactionDetailsScreenQuery } from './useTransactionDetailsScreenQuery';
import { useTransactionReceipt } from './useTransactionReceipt';

/** The sheet with the details of a transaction. */
export function TransactionDetailsScreen({
  navigation,
  route: { params },
}: ScreenProps<'TransactionDetails'>) {
  // Measured from the window: the sheet itself may only be as high as its visible part.
  const room = useDeviceValue(windowSize).height - useSafeAreaInsets().top;
  const maxHeight = useSheetDetent(navigation) * room;
  return (
    <Box height="100%" style={{ maxHeight }}>
      {/* A linked transaction opens in the same sheet; the key resets all state. */}
      <TransactionDetailsSheet
        key={`${params.bankAccountId}/${params.transactionId}`}
        {...params}
      />
    </Box>
  );
}

function TransactionDetailsSheet({
  displayTypeKey,
  ...address
}: RouteParams['TransactionDetails']) {
  const [i18n] = useI18n(transactionDetailsScreenStrings);
  const navigation = useNavigation();
  const theme = useValtrioTheme();
  const { fontScale } = useTextScaleSettings();
  const minHeight = getTransactionDetailsBaselineHeight(theme, fontScale);

  const details = useTransactionDetailsScreenQuery(address);
  const transaction = details.status === 'ready' ? details.data.transaction : undefined;
  useRefreshOnNews(address.transactionId, transaction);
  const { launchDispute, disputeSubmitted } = useDisputeFlow({
    transaction,
    refetch: () => details.status === 'ready' && details.refresh(),
  });
  const { displayTypeName, menuActions } = useTransactionDetails({
    transaction,
    displayTypeKey,
    disputeSubmitted,
    onDisputePress: () => void launchDispute(),
  });
  useScreenName(displayTypeName);
  const { handleInfoPress, activeReceiptUrl, handleReceiptBack } =
    useTransactionReceipt(transaction);
  // The receipt and linked transactions have their buttons in the same places as this one.
  useDebouncedPresses(activeReceiptUrl);
  const { showLoadingBlank, showLoadingSkeleton } = useDelayedSkeletonLoading(details.status);
  const footerAction = usePrimaryActionFooter(transaction);

  function body() {
    if (details.status === 'failed')
      return (
        <NetworkError
          error={details.error}
          isRetrying={details.isRetrying}
          onRefresh={details.retry}
        />
      );
    if (showLoadingSkeleton)
      return <TransactionDetailsSkeleton minHeight={minHeight} fontScale={fontScale} />;
    if (details.status === 'loading')
      return <Box testID="transaction-details-loading-blank" minHeight={minHeight} />;
    return <TransactionDetailsContent {...details.data} />;
  }

  function headerActions() {
    if (showLoadingBlank) return undefined;
    if (showLoadingSkeleton)
      return (
        <ReanimatedBox entering={FadeIn.duration(theme.durations.sm)}>
          <SkeletonBone
            testID="transaction-details-header-actions-skeleton"
            width={80}
            height={BUTTON_SIZE.medium}
            borderRadius="rounded-full"
          />
        </ReanimatedBox>
      );
    return <HeaderActionButtons menuActions={menuActions} onInfoPress={handleInfoPress} />;
  }

  return (
    <>
      {/* Hidden instead of unmounted below the receipt, so that the user returns to the same place. */}
      <Box height="100%" flexShrink={1} style={activeReceiptUrl && { display: 'none' }}>
        <SheetScreen
          header={{
            left: (
              <IconButton
                type="cross"
                emphasis="secondary"
                accessibilityLabel={i18n.translate('close')}
                trackingName="TransactionDetailsCloseButton"
                onPress={navigation.goBack}
              />
            ),
            middle: displayTypeName && (
              // With a receipt, there are two buttons beside it.
              <HeaderTitle variant="body+" numberOfLines={2}>
                {displayTypeName}
              </HeaderTitle>
            ),
            right: headerActions(),
          }}
          footer={
            footerAction && (
              <Box padding="400" backgroundColor="surface-elevated-on-scrim">
                <Button emphasis="high" {...footerAction} />
              </Box>
            )
          }
        >
          {body()}
        </SheetScreen>
      </Box>
      {activeReceiptUrl && <TransactionReceipt url={activeReceiptUrl} onBack={handleReceiptBack} />}
    </>
  );
}
