import { useI18n } from '@ledgora/i18n';
import type { ScreenProps } from '#core/navigation';
import { OnboardingChoiceCard } from './OnboardingChoiceCard';
import { OnboardingStepLayout } from './OnboardingStepLayout';
import { roleSelectorStrings } from './strings';

const trackingName = 'RoleSelectorRoleCard';

export function RoleSelectorStep({
  navigation,
  route: { params },
}: ScreenProps<'OnboardingRoleSelector'>) {
  const [i18n] = useI18n(roleSelectorStrings);
  return (
    <OnboardingStepLayout title={i18n.translate('title')} gap="250">
      <OnboardingChoiceCard
        title={i18n.translate(`${params.businessType}.title`)}
        description={i18n.translate(`${params.businessType}.description`)}
        trackingContext={{ trackingName, componentValue: 'executiveOrOfficer' }}
        onPress={() => navigation.navigate('OnboardingAboutYou', params)}
      />
      <OnboardingChoiceCard
        title={i18n.translate('somethingElse.title')}
        description={i18n.translate('somethingElse.description')}
        trackingContext={{ trackingName, componentValue: 'somethingElse' }}
        onPress={() => navigation.navigate('OnboardingRegisteredBusinessOwnerInvite')}
      />
    </OnboardingStepLayout>
  );
}
