import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { useLinking } from '#components/links';
import { PageScreen, PageScroll } from '#components/screen';
import { SinglePressable } from '#components/tracked-pressable';
import { termsStrings } from './strings';

interface FundaraLineTermsProps {
  agreementPdfUrl?: string | null;
  submitting: boolean;
  onBack(): void;
  onSubmit(): void;
}

/** Shows the agreement for the line of credit, which the user accepts. */
export function FundaraLineTerms({
  agreementPdfUrl,
  submitting,
  onBack,
  onSubmit,
}: FundaraLineTermsProps) {
  const [i18n] = useI18n(termsStrings);
  return (
    <PageScreen
      title={i18n.translate('FundaraLineTerms.title')}
      backLabel={i18n.translate('FundaraLineTerms.back')}
      backEmphasis="tertiary"
      trackingName="FundaraLineTermsBackButton"
      onBack={onBack}
      footer={
        <Box padding="400" gap="300" backgroundColor="bg">
          <Text variant="bodySmall" color="text-secondary" textAlign="center">
            {i18n.translate('FundaraLineTerms.footerConfirmation')}
          </Text>
          <Button
            emphasis="high"
            size="large"
            testID="fundara-line-terms-submit-button"
            trackingName="FundaraLineTermsAgreeAndSubmitButton"
            disabled={!agreementPdfUrl}
            loading={submitting}
            debouncesLonger
            onPress={onSubmit}
          >
            {i18n.translate('FundaraLineTerms.submitButton')}
          </Button>
        </Box>
      }
    >
      <FundaraLineTermsContent agreementPdfUrl={agreementPdfUrl} />
    </PageScreen>
  );
}

const paragraphs = [
  'dynamicFundingDescription',
  'repaymentDescription',
  'businessUseDescription',
] as const;

function FundaraLineTermsContent({
  agreementPdfUrl,
}: Pick<FundaraLineTermsProps, 'agreementPdfUrl'>) {
  const [i18n] = useI18n(termsStrings);
  const { openURL } = useLinking();
  return (
    <PageScroll>
      <Box gap="400" paddingHorizontal="400" paddingVertical="600">
        <Text variant="titleMedium+" accessibilityRole="header">
          {i18n.translate('FundaraLineTerms.summaryTitle')}
        </Text>
        {paragraphs.map((key) => (
          <Text key={key} variant="body" color="text-secondary">
            {i18n.translate(`FundaraLineTerms.${key}`)}
          </Text>
        ))}
        <SinglePressable
          accessibilityRole="link"
          accessibilityLabel={i18n.translate('FundaraLineTerms.agreementLinkLabel')}
          testID="fundara-line-terms-agreement-link"
          trackingName="FundaraLineTermsAgreementButton"
          onPress={() => {
            if (agreementPdfUrl) openURL({ url: agreementPdfUrl, reportErrors: true });
          }}
        >
          <Text variant="body">
            {i18n.translate('FundaraLineTerms.agreementPrompt')}
            <Text variant="body" color="text-highlight">
              {i18n.translate('FundaraLineTerms.agreementLink')}
            </Text>
          </Text>
        </SinglePressable>
      </Box>
    </PageScroll>
  );
}
