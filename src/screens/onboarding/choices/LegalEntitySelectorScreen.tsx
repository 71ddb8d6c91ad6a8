import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Avatar } from '#components/avatar';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';
import type { ScreenProps } from '#core/navigation';
import { OnboardingChoiceCard } from './OnboardingChoiceCard';
import { OnboardingStepLayout } from './OnboardingStepLayout';
import { legalEntitySelectorStrings } from './strings';

/** Sample data, until the servers return the companies that own the user's stores. */
const legalEntities = [
  {
    id: 'harbor-coffee-inc',
    name: 'Harbor Coffee Inc.',
    entityType: 'C corporation',
    location: 'New York, USA',
  },
  {
    id: 'harbor-coffee-wholesale-corp',
    name: 'Harbor Coffee Wholesale Corp.',
    entityType: 'C corporation',
    location: 'Delaware, USA',
  },
];

/** Lets the user begin onboarding with a known company or with a new one. */
export function LegalEntitySelectorScreen({
  navigation,
}: ScreenProps<'OnboardingLegalEntitySelector'>) {
  const [i18n] = useI18n(legalEntitySelectorStrings);
  return (
    <OnboardingStepLayout title={i18n.translate('title')} gap="400">
      {legalEntities.map(({ id, name, entityType, location }) => (
        <OnboardingChoiceCard
          key={id}
          title={name}
          description={`${entityType} · ${location}`}
          leading={<Avatar name={name} entityType="store" size="large" shape="rectangle" />}
          disableTracking
          // Sample companies can't be opened.
          onPress={() => {}}
        />
      ))}
      <StartNewBusinessButton
        label={i18n.translate('startNewBusiness')}
        onPress={() => navigation.navigate('OnboardingBusinessTypeSelector')}
      />
    </OnboardingStepLayout>
  );
}

const StartNewBusinessButton = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Box alignItems="center">
    <SinglePressable
      accessibilityLabel={label}
      trackingName="LegalEntitySelectorStartNewBusinessButton"
      onPress={onPress}
    >
      {({ pressed }) => (
        <Box
          flexDirection="row"
          alignItems="center"
          gap="200"
          paddingHorizontal="400"
          paddingVertical="300"
          borderRadius="full"
          backgroundColor={pressed ? 'surface-sunken-strong' : 'surface-sunken'}
        >
          <Icon type="plus" size="small" color="icon" />
          <Text variant="body+" flexShrink={1}>
            {label}
          </Text>
        </Box>
      )}
    </SinglePressable>
  </Box>
);
