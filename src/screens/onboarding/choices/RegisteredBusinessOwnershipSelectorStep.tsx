import { useI18n } from '@ledgora/i18n';
import type { ScreenProps } from '#core/navigation';
import { OnboardingChoiceCard } from './OnboardingChoiceCard';
import { OnboardingStepLayout } from './OnboardingStepLayout';
import { ownershipSelectorStrings } from './strings';

const shares = [
  'oneHundredPercent',
  'twentyFivePercentOrMore',
  'lessThanTwentyFivePercent',
] as const;

export function RegisteredBusinessOwnershipSelectorStep({
  navigation,
  route: { params },
}: ScreenProps<'OnboardingRegisteredBusinessOwnershipSelector'>) {
  const [i18n] = useI18n(ownershipSelectorStrings);
  return (
    <OnboardingStepLayout title={i18n.translate('title')} gap="250">
      {shares.map((share) => (
        <OnboardingChoiceCard
          key={share}
          title={i18n.translate(`${share}.title`)}
          description={i18n.translate(`${share}.description`)}
          trackingContext={{
            trackingName: 'RegisteredBusinessOwnershipSelectorOwnershipPercentageCard',
            componentValue: share,
          }}
          onPress={() =>
            // Users with a small share can only open the account if they have a leading role.
            share === 'lessThanTwentyFivePercent'
              ? navigation.navigate('OnboardingRoleSelector', params)
              : navigation.navigate('OnboardingAboutYou', params)
          }
        />
      ))}
    </OnboardingStepLayout>
  );
}
