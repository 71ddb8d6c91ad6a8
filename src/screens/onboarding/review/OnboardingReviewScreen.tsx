import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { Button } from '#components/button';
import { IconButton } from '#components/icons';
import { PageScroll } from '#components/screen';
import { OnboardingFormFrame } from '../OnboardingFormFrame';
import { sampleBusiness } from './sampleBusiness';
import { onboardingReviewStrings } from './strings';

/** The last step: shows the entered data, and the terms that the user agrees to. */
export function OnboardingReviewScreen() {
  const [i18n] = useI18n(onboardingReviewStrings);
  return (
    <OnboardingFormFrame
      trackingPrefix="OnboardingReview"
      middle={
        <Text
          variant="titleMedium+"
          color="content-primary"
          accessibilityRole="header"
          numberOfLines={1}
        >
          {i18n.translate('title')}
        </Text>
      }
    >
      <OnboardingReviewContent business={sampleBusiness} />
    </OnboardingFormFrame>
  );
}

function OnboardingReviewContent({ business }: { business: typeof sampleBusiness }) {
  const [i18n] = useI18n(onboardingReviewStrings);
  const { aboutYourBusiness, businessOfferings, businessOwners } = business;

  return (
    <PageScroll>
      <Box gap="400" padding="400">
        <ReviewSection title={i18n.translate('businessSection')}>
          <ReviewBlock
            title={aboutYourBusiness.businessName}
            editLabel={i18n.translate('editBusiness')}
            rows={[
              [i18n.translate('addressLabel'), aboutYourBusiness.address],
              [i18n.translate('phoneLabel'), aboutYourBusiness.phoneNumber],
            ]}
          />
          <ReviewBlock
            title={i18n.translate('descriptionBlockTitle')}
            editLabel={i18n.translate('editDescription')}
            rows={[
              [i18n.translate('categoryLabel'), businessOfferings.category],
              [i18n.translate('websiteLabel'), businessOfferings.websiteUrl],
              [i18n.translate('descriptionLabel'), businessOfferings.details],
            ]}
          />
        </ReviewSection>
        <ReviewSection title={i18n.translate('ownersSection')}>
          {businessOwners.map((owner) => (
            <ReviewBlock
              key={owner.id}
              title={owner.name}
              editLabel={i18n.translate('editOwner')}
              rows={[
                [i18n.translate('addressLabel'), owner.address],
                [i18n.translate('phoneLabel'), owner.phoneNumber],
                [i18n.translate('dateOfBirthLabel'), owner.dateOfBirth],
                [i18n.translate('taxIdLabel'), owner.taxId],
              ]}
            />
          ))}
        </ReviewSection>
        <Box gap="250">
          <Text variant="bodySmall" color="content-secondary" textAlign="center">
            {i18n.translate('terms', {
              ledgoraTerms: <TermsLink name="ledgoraTerms" />,
              stripeConnectedAccountAgreement: <TermsLink name="stripeConnectedAccountAgreement" />,
              stripeTreasuryTerms: <TermsLink name="stripeTreasuryTerms" />,
            })}
          </Text>
          {/* Submitting isn't built yet. */}
          <Button emphasis="high" disableTracking onPress={() => {}}>
            {i18n.translate('submit')}
          </Button>
        </Box>
      </Box>
    </PageScroll>
  );
}

function ReviewSection({ title, children }: { title: string; children: ReactNode }) {
  const { effectStyles } = useValtrioTheme();
  return (
    <Box
      gap="400"
      padding="400"
      borderRadius="rounded-lg"
      backgroundColor="surface-elevated-strong"
      style={effectStyles['borders-subtle']}
    >
      <Text variant="bodySmall+" color="content-secondary" accessibilityRole="header">
        {title}
      </Text>
      {children}
    </Box>
  );
}

interface ReviewBlockProps {
  title: string;
  editLabel: string;
  /** Labels and values. A row without a value is left out. */
  rows: [label: string, value: string][];
}

const ReviewBlock = ({ title, editLabel, rows }: ReviewBlockProps) => (
  <Box gap="400" padding="400" borderRadius="rounded-md" backgroundColor="surface-sunken">
    <Box flexDirection="row" alignItems="center" gap="300">
      <Text variant="body+" color="content-primary" flex={1}>
        {title}
      </Text>
      <IconButton
        type="edit"
        size="small"
        emphasis="secondary"
        accessibilityLabel={editLabel}
        disableTracking
      />
    </Box>
    <Box gap="200">
      {rows.map(
        ([label, value]) =>
          value && (
            <Text key={label} variant="body" color="content-primary">
              <Text variant="body" color="content-secondary">
                {label}
              </Text>
              {value}
            </Text>
          ),
      )}
    </Box>
  </Box>
);

type Terms = 'ledgoraTerms' | 'stripeConnectedAccountAgreement' | 'stripeTreasuryTerms';

/** The terms can't be opened yet. */
function TermsLink({ name }: { name: Terms }) {
  const [i18n] = useI18n(onboardingReviewStrings);
  return (
    <Text variant="bodySmall" color="text-highlight" accessibilityRole="link">
      {i18n.translate(name)}
    </Text>
  );
}
