import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { Button } from '#components/button';
import { PageScreen, useScreenHeaderHeight } from '#components/screen';
import { useIsFundaraLineRolloutEnabled } from '#core/flags';
import type { ScreenProps } from '#core/navigation';
import { WithdrawalRequirementStatus } from '#core/schema';
import { kycStrings } from './strings';
import { useFundaraLineKycRequirements } from './useFundaraLineKycRequirements';

/** Shows the status of the verification for the line of credit, and starts it. */
export function FundaraLineScreen({ navigation }: ScreenProps<'FundaraLine'>) {
  const [i18n] = useI18n(kycStrings);
  const isEnabled = useIsFundaraLineRolloutEnabled();
  const requirements = useFundaraLineKycRequirements(isEnabled);
  if (!isEnabled) return <Box flex={1} />;
  const { inquiryReference, loading } = requirements;
  return (
    <PageScreen
      title={i18n.translate('title')}
      backLabel="Back"
      trackingName="FundaraLineBackButton"
    >
      <SetUp>
        <Text variant="body" color="text-secondary">
          {i18n.translate(getFundaraLineDescriptionKey(requirements))}
        </Text>
        <Button
          emphasis="high"
          trackingName="FundaraLineVerifyIdentityButton"
          disabled={loading || !inquiryReference}
          onPress={() => {
            if (!inquiryReference) return;
            Observability.meter.increment({ name: 'fundara_line_kyc_launch' });
            navigation.navigate('FundaraLineKyc', { inquiryReference });
          }}
        >
          {i18n.translate('cta')}
        </Button>
      </SetUp>
    </PageScreen>
  );
}

const SetUp = ({ children }: { children: React.ReactNode }) => (
  <Box padding="400" gap="400" style={{ marginTop: useScreenHeaderHeight() }}>
    {children}
  </Box>
);

function getFundaraLineDescriptionKey({
  error,
  requirementStatus,
}: Pick<ReturnType<typeof useFundaraLineKycRequirements>, 'error' | 'requirementStatus'>) {
  if (error) return 'errorDescription';
  return requirementStatus === WithdrawalRequirementStatus.Passed
    ? 'completeDescription'
    : 'description';
}
