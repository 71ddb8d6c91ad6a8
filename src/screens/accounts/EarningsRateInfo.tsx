import { Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { Button } from '#components/button';
import type { NativeScreenProps } from '#components/native-screen';
import { SheetScreen, SheetScroll } from '#components/screen';
import { earningsRateStrings } from './strings';

/** Explains the interest that the bank pays on account balances. */
export function EarningsRateInfo({ onFinish }: NativeScreenProps) {
  const [i18n] = useI18n(earningsRateStrings);
  return (
    <SheetScreen
      title={i18n.translate('title')}
      closeAccessibilityLabel={i18n.translate('close')}
      onClose={onFinish}
      trackingName="EarningsRateDismiss"
    >
      <Explanation />
    </SheetScreen>
  );
}

function Explanation() {
  const [i18n] = useI18n(earningsRateStrings);
  const navigation = useNavigation();
  return (
    <SheetScroll>
      <Text variant="body" color="text-secondary">
        {i18n.translate('whatItIs')}
      </Text>
      <Text variant="body" color="text-secondary">
        {i18n.translate('howItChanges')}
      </Text>
      <Button
        trackingName="EarningsRateTermsButton"
        onPress={() =>
          navigation.navigate('AdminWebViewEarningsRateTerms', {
            defaultHeaderTitle: i18n.translate('terms'),
          })
        }
      >
        {i18n.translate('terms')}
      </Button>
    </SheetScroll>
  );
}
