import { Box, Text, TextInput } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import type { TextInputInstance } from '@ledgora/platform';
import { useRef, useState } from 'react';
import { useRevealInput } from '#components/form-scroll';
import { Icon } from '#components/icons';
import { getContainerStyle, TextFieldLarge } from '#components/text-field';
import { SinglePressable } from '#components/tracked-pressable';
import type { ScreenProps } from '#core/navigation';
import { SectionTitle } from './FormSection';
import { OnboardingProgressStepLayout } from './OnboardingProgressStepLayout';
import { getOnboardingScreenConfig, resolveOnboardingConfigContext } from './onboardingConfig';
import { SectionToggle } from './SectionToggle';
import { businessOfferingsStrings } from './strings';
import { useOnboardingForm } from './useOnboardingForm';

/** The form about what the business sells, and its website. */
export function BusinessOfferingsScreen({
  navigation,
  route,
}: ScreenProps<'OnboardingBusinessOfferings'>) {
  const [i18n] = useI18n(businessOfferingsStrings);
  const context = resolveOnboardingConfigContext(route.params);
  const { businessType } = context;
  const { formData, canContinue, handleFieldChange } = useOnboardingForm(
    getOnboardingScreenConfig(context, 'businessOfferings'),
  );
  const [hasWebsite, setHasWebsite] = useState(true);
  const { websiteUrl = '', description = '', category = '', subcategory = '' } = formData;

  return (
    <OnboardingProgressStepLayout
      currentStep="businessOfferings"
      title={i18n.translate(businessType === 'nonprofit' ? 'nonprofitTitle' : 'title')}
      trackingName="OnboardingBusinessOfferingsNextButton"
      canContinue={canContinue && (hasWebsite ? websiteUrl : description) !== ''}
      onNext={() =>
        navigation.navigate(
          businessType === 'registeredBusiness' ? 'OnboardingBusinessOwners' : 'OnboardingReview',
        )
      }
    >
      <Box gap="300">
        <SectionTitle title={i18n.translate('websiteSection')}>
          <SectionToggle
            label={i18n.translate('noWebsite')}
            trackingName="OnboardingBusinessOfferingsNoWebsiteToggle"
            checked={!hasWebsite}
            action={(hasNone) => setHasWebsite(!hasNone)}
          />
        </SectionTitle>
        <TextFieldLarge
          label={i18n.translate('url')}
          helperText={i18n.translate('urlHelperText')}
          value={websiteUrl}
          onChange={(text) => handleFieldChange('websiteUrl', text)}
          disabled={!hasWebsite}
          keyboardType="url"
          autoCapitalize="none"
          autoCorrect={false}
        />
      </Box>
      <Box gap="300">
        <SectionTitle title={i18n.translate('industrySection')} />
        {/* The list isn't built yet: a press selects the most common value. */}
        <SelectRow
          label={i18n.translate('category')}
          value={category}
          onPress={() => handleFieldChange('category', 'General retail')}
        />
        <SelectRow
          label={i18n.translate('subcategory')}
          value={subcategory}
          onPress={() => handleFieldChange('subcategory', 'General merchandise')}
        />
      </Box>
      {!hasWebsite && (
        <Box gap="300">
          <SectionTitle title={i18n.translate('descriptionSection')} />
          <DescriptionField
            value={description}
            onChange={(text) => handleFieldChange('description', text)}
          />
        </Box>
      )}
    </OnboardingProgressStepLayout>
  );
}

interface SelectRowProps {
  label: string;
  value: string;
  onPress: () => void;
}

function SelectRow({ label, value, onPress }: SelectRowProps) {
  return (
    <SinglePressable
      accessibilityLabel={label}
      accessibilityValue={value ? { text: value } : undefined}
      disableTracking
      onPress={onPress}
    >
      {({ pressed }) => (
        <FieldSurface pressed={pressed}>
          <Box flexDirection="row" alignItems="center" gap="200" minHeight={32}>
            <Text variant="body" color={value ? undefined : 'text-secondary'} flex={1}>
              {value || label}
            </Text>
            <Icon type="select" />
          </Box>
        </FieldSurface>
      )}
    </SinglePressable>
  );
}

const MAX_DESCRIPTION_LENGTH = 255;
const DESCRIPTION_LINES = 5;

function DescriptionField({
  value,
  onChange,
}: {
  value: string;
  onChange: (text: string) => void;
}) {
  const [i18n] = useI18n(businessOfferingsStrings);
  const { textVariants } = useValtrioTheme();
  const input = useRef<TextInputInstance>(null);
  const revealInput = useRevealInput();
  return (
    <FieldSurface>
      <TextInput
        ref={input}
        onFocus={() => revealInput(input.current)}
        textVariant="body"
        accessibilityLabel={i18n.translate('descriptionSection')}
        placeholder={i18n.translate('descriptionPlaceholder')}
        value={value}
        onChangeText={onChange}
        maxLength={MAX_DESCRIPTION_LENGTH}
        multiline
        style={{
          minHeight: DESCRIPTION_LINES * textVariants.body.lineHeight,
          textAlignVertical: 'top',
        }}
      />
      <Text variant="bodySmall" color="text-secondary" textAlign="right">
        {i18n.translate('descriptionCharacterCount', {
          enteredCharacters: value.length,
          maxCharacters: MAX_DESCRIPTION_LENGTH,
        })}
      </Text>
    </FieldSurface>
  );
}

/** Looks like a text field. */
function FieldSurface({
  pressed = false,
  children,
}: {
  pressed?: boolean;
  children: React.ReactNode;
}) {
  const { effectStyles } = useValtrioTheme();
  const look = { disabled: false, error: false, focused: false, pressed };
  const [ground, effect] = getContainerStyle(look);
  return (
    <Box
      padding="400"
      borderRadius="rounded-md"
      backgroundColor={ground}
      style={effect && effectStyles[effect]}
    >
      {children}
    </Box>
  );
}
