import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { clipboard } from '@ledgora/platform';
import { useEffect, useEffectEvent } from 'react';
import { Button } from '#components/button';
import { Card } from '#components/card';
import { CompactList } from '#components/compact-list';
import { Icon } from '#components/icons';
import { NetworkError } from '#components/network-error';
import { useSheetScreenHeaderHeight } from '#components/screen';
import { SkeletonBone } from '#components/skeleton';
import { useShowToast } from '#components/toasts';
import { useOwnScreen } from '#core/navigation';
import { use2FA } from '#identity';
import { accountDetailsStrings } from './strings';
import { useAccountNumbers } from './useAccountNumbers';
import { useVerificationLetter } from './useVerificationLetter';

/** The full numbers of one account, which a press copies, and its verification letter. */
export function AccountNumbersCard({ accountId }: { accountId: string }) {
  const [i18n] = useI18n(accountDetailsStrings);
  const screen = useOwnScreen();
  const close = () => {
    const isOnTop = screen.isOnTop();
    if (isOnTop) screen.close();
    return isOnTop;
  };
  const numbers = useAccountNumbers(accountId, close);
  const openLetter = useVerificationLetter();
  const copy = useCopy();
  const headerHeight = useSheetScreenHeaderHeight();
  const { tfaSetupAlert } = use2FA();

  const askForSetup = useEffectEvent(() => tfaSetupAlert(close));
  const isLocked = numbers.status === 'locked';
  useEffect(() => {
    if (isLocked) askForSetup();
  }, [isLocked]);

  if (numbers.status === 'loading') return <NumbersSkeleton />;
  if (numbers.status === 'failed')
    return (
      // `NetworkError` leaves space for the header, which the page has done already.
      <Box style={{ marginTop: -headerHeight }}>
        <NetworkError error={numbers.error} onRefresh={numbers.retry} />
      </Box>
    );
  if (numbers.status === 'locked')
    return (
      <Button
        emphasis="medium"
        trackingName="AccountDetailsShowNumbersButton"
        onPress={() => tfaSetupAlert(close)}
      >
        {i18n.translate('showNumbers')}
      </Button>
    );
  const { accountNumber, routingNumber } = numbers;
  const accessory = (
    <Box paddingLeft="200">
      <Icon type="copy" color="icon-secondary" />
    </Box>
  );
  return (
    <>
      <Card variant="fill" padding="400">
        <CompactList
          rows={[
            {
              label: i18n.translate('accountNumber'),
              value: accountNumber,
              accessibilityLabel: i18n.translate('copyAccountNumber', {
                number: digitByDigit(accountNumber),
              }),
              trackingName: 'AccountDetailsCopyAccountNumber',
              accessory,
              onPress: () => copy(accountNumber),
            },
            {
              label: i18n.translate('routingNumber'),
              value: routingNumber,
              accessibilityLabel: i18n.translate('copyRoutingNumber', {
                number: digitByDigit(routingNumber),
              }),
              trackingName: 'AccountDetailsCopyRoutingNumber',
              accessory,
              onPress: () => copy(routingNumber),
            },
          ]}
        />
      </Card>
      <Button
        emphasis="medium"
        icon="download"
        trackingName="AccountDetailsVerificationLetterButton"
        onPress={() => openLetter(accountId)}
      >
        {i18n.translate('letter')}
      </Button>
    </>
  );
}

/** For screen readers, which would make one number of billions of it. */
const digitByDigit = (number: string) => [...number].join(' ');

export const NumbersSkeleton = () => <SkeletonBone height={104} borderRadius="rounded-md" />;

function useCopy() {
  const [i18n] = useI18n(accountDetailsStrings);
  const { showSuccessToast, showErrorToast } = useShowToast();
  return async (number: string) => {
    try {
      await clipboard.setText(number);
      showSuccessToast(i18n.translate('copied'));
    } catch {
      showErrorToast(i18n.translate('copyError'));
    }
  };
}
