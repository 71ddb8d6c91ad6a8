import { Box, Text } from '@ledgora/design-kit';
import { type I18n, useI18n } from '@ledgora/i18n';
import { AmountDisplay } from '#components/amount-display';
import { Button } from '#components/button';
import { Spinner } from '#components/icons';
import { PageScreen, PageScroll } from '#components/screen';
import type { ScreenProps } from '#core/navigation';
import { leaveOffer } from './leaveOffer';
import { KeyFeaturesCard, OfferDisclosures, OfferTermsSummary } from './OfferDetails';
import type { FundaraOfferModel } from './offerModel';
import { offerStrings } from './strings';

export interface FundaraOfferPageProps {
  navigation: ScreenProps<'FundaraOffer'>['navigation'];
  offer?: FundaraOfferModel;
  loading: boolean;
  submitting?: boolean;
  /** Set if loading failed or there is no such offer. */
  error?: unknown;
  onApply(): void;
}

/** Shows how much the business can borrow, what that costs and how it is repaid. */
export function FundaraOfferPage({
  navigation,
  offer,
  loading,
  submitting = false,
  error,
  onApply,
}: FundaraOfferPageProps) {
  const [i18n] = useI18n(offerStrings);
  const isComplete = offer && !loading && !error;
  return (
    <PageScreen
      title={i18n.translate('FundaraOfferScreen.title')}
      backLabel={i18n.translate('FundaraOfferScreen.back')}
      trackingName="FundaraOfferBackButton"
      onBack={() => (navigation.canGoBack() ? navigation.goBack() : leaveOffer(navigation, 'Now'))}
      footer={
        isComplete && (
          <Box padding="400" gap="300" backgroundColor="bg">
            <Text variant="bodySmall" color="text-secondary" textAlign="center">
              {i18n.translate('FundaraOfferScreen.noCreditChecks')}
            </Text>
            <Button
              emphasis="high"
              size="large"
              trackingName="FundaraOfferApplyButton"
              loading={submitting}
              onPress={onApply}
            >
              {i18n.translate('FundaraOfferScreen.apply')}
            </Button>
          </Box>
        )
      }
    >
      <FundaraOfferContent offer={offer} loading={loading} error={error} i18n={i18n} />
    </PageScreen>
  );
}

interface FundaraOfferContentProps extends Pick<FundaraOfferPageProps, 'offer' | 'error'> {
  loading: boolean;
  i18n: I18n;
}

function FundaraOfferContent({ offer, loading, error, i18n }: FundaraOfferContentProps) {
  if (loading)
    return (
      <Box flex={1} alignItems="center" justifyContent="center">
        <Spinner accessibilityLabel={i18n.translate('FundaraOfferScreen.loading')} />
      </Box>
    );
  if (error || !offer)
    return (
      <CenteredNotice
        title={i18n.translate('FundaraOfferScreen.unavailableTitle')}
        body={i18n.translate('FundaraOfferScreen.unavailableBody')}
      />
    );
  const { limit, remittanceRate, monthlyAprRate, disclosure } = offer;
  return (
    <PageScroll>
      <Box gap="600" padding="400" paddingTop="600">
        <Box alignItems="center" gap="100" paddingVertical="400">
          <Text variant="body" color="text-secondary" textAlign="center">
            {i18n.translate('FundaraOfferScreen.amountLabel')}
          </Text>
          <AmountDisplay money={limit} precision={0} />
        </Box>
        <OfferTermsSummary
          minRemittanceRate={remittanceRate.min}
          maxRemittanceRate={remittanceRate.max}
          monthlyAprRate={monthlyAprRate}
        />
        <KeyFeaturesCard />
        <OfferDisclosures {...disclosure} />
      </Box>
    </PageScroll>
  );
}

/** A message in the centre of an otherwise empty page. */
export const CenteredNotice = ({ title, body }: { title: string; body: string }) => (
  <Box flex={1} alignItems="center" justifyContent="center" gap="200" padding="600">
    <Text variant="titleMedium+" textAlign="center" accessibilityRole="header">
      {title}
    </Text>
    <Text variant="body" color="text-secondary" textAlign="center">
      {body}
    </Text>
  </Box>
);
