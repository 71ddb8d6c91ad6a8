import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Image } from 'react-native';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';
import type { ScreenProps } from '#core/navigation';
import flag from './assets/business-location-united-states-flag.png';
import { OnboardingChoiceCard } from './OnboardingChoiceCard';
import { OnboardingStepLayout } from './OnboardingStepLayout';
import { businessTypeSelectorStrings } from './strings';

const businessTypes = ['soleProprietor', 'registeredBusiness', 'nonprofit'] as const;

export function BusinessTypeSelectorStep({
  navigation,
}: ScreenProps<'OnboardingBusinessTypeSelector'>) {
  const [i18n] = useI18n(businessTypeSelectorStrings);

  function handleBusinessTypePress(businessType: (typeof businessTypes)[number]) {
    if (businessType === 'registeredBusiness')
      navigation.navigate('OnboardingRegisteredBusinessOwnershipSelector', { businessType });
    else if (businessType === 'nonprofit')
      navigation.navigate('OnboardingRoleSelector', { businessType });
    else navigation.navigate('OnboardingAboutYou', { businessType });
  }
  return (
    <OnboardingStepLayout
      title={i18n.translate('title')}
      titleAccessory={
        <BusinessLocation onPress={() => navigation.navigate('OnboardingBusinessLocation')} />
      }
      gap="300"
    >
      {businessTypes.map((businessType) => (
        <OnboardingChoiceCard
          key={businessType}
          title={i18n.translate(`${businessType}.title`)}
          description={i18n.translate(`${businessType}.description`)}
          trackingContext={{
            trackingName: 'BusinessTypeSelectorBusinessTypeCard',
            componentValue: businessType,
          }}
          onPress={() => handleBusinessTypePress(businessType)}
        />
      ))}
    </OnboardingStepLayout>
  );
}

/** The only location that is supported. A press opens an explanation. */
function BusinessLocation({ onPress }: { onPress: () => void }) {
  const [i18n] = useI18n(businessTypeSelectorStrings);
  const { effectStyles } = useValtrioTheme();
  const { isAccessibleFontScale } = useTextScaleSettings();
  return (
    <SinglePressable
      accessibilityLabel={i18n.translate('businessLocation.accessibilityLabel')}
      trackingName="BusinessTypeSelectorBusinessLocationButton"
      onPress={onPress}
      style={{ alignSelf: 'flex-start', maxWidth: '100%' }}
    >
      {({ pressed }) => (
        <Box
          flexDirection="row"
          flexWrap={isAccessibleFontScale ? 'wrap' : undefined}
          alignItems="center"
          gap="200"
          paddingHorizontal="400"
          paddingVertical="200"
          borderRadius="full"
          backgroundColor={pressed ? 'bg-fill-tertiary' : 'surface-base'}
          style={effectStyles['shadow-default']}
        >
          <Text variant="body+" color="text-secondary">
            {i18n.translate('businessLocation.label')}
          </Text>
          <Image source={flag} resizeMode="contain" style={{ width: 21, height: 14 }} />
          <Text variant="body+" flexShrink={1}>
            {i18n.translate('businessLocation.unitedStates')}
          </Text>
          <Icon type="chevron-down" color="icon-secondary" fontScaling={false} />
        </Box>
      )}
    </SinglePressable>
  );
}
