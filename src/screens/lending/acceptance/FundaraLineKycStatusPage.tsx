import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { PageScreen } from '#components/screen';
import { CenteredNotice } from './FundaraOfferPage';
import { offerStrings } from './strings';

interface FundaraLineKycStatusPageProps {
  loading: boolean;
  onRefresh(): void;
}

/** Shown after the verification, until its result is known. */
export function FundaraLineKycStatusPage({ loading, onRefresh }: FundaraLineKycStatusPageProps) {
  const [i18n] = useI18n(offerStrings);
  return (
    <PageScreen
      title={i18n.translate('FundaraOfferScreen.title')}
      backLabel={i18n.translate('FundaraOfferScreen.back')}
      trackingName="FundaraOfferBackButton"
      footer={
        <Box padding="400">
          <Button
            emphasis="high"
            size="large"
            trackingName="FundaraOfferCheckKycStatusButton"
            loading={loading}
            onPress={onRefresh}
          >
            {i18n.translate('FundaraOfferScreen.checkKycStatus')}
          </Button>
        </Box>
      }
    >
      <CenteredNotice
        title={i18n.translate('FundaraOfferScreen.kycStatusTitle')}
        body={i18n.translate('FundaraOfferScreen.kycStatusBody')}
      />
    </PageScreen>
  );
}
