import { Box } from '@ledgora/design-kit';
import type { SpacingKey } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import type { ReactNode } from 'react';
import { PageScreen, PageScroll, useScreenHeaderHeight, useStageName } from '#components/screen';
import { OnboardingTitle } from '../OnboardingTitle';
import { onboardingStrings } from '../strings';

interface OnboardingStepLayoutProps {
  /** The question. */
  title: string;
  titleAccessory?: ReactNode;
  /** The space between the answers. */
  gap: SpacingKey;
  children: ReactNode;
}

/** A question with its answers. Pressing an answer opens the next step. */
export function OnboardingStepLayout(props: OnboardingStepLayoutProps) {
  const [i18n] = useI18n(onboardingStrings);
  useStageName(props.title);
  return (
    <PageScreen
      surface="surface-base"
      trackingName="OnboardingStepBackButton"
      backLabel={i18n.translate('back')}
    >
      <OnboardingStepLayoutContent {...props} />
    </PageScreen>
  );
}

function OnboardingStepLayoutContent({
  title,
  titleAccessory,
  gap,
  children,
}: OnboardingStepLayoutProps) {
  const paddingTop = useScreenHeaderHeight();
  const { height } = useDeviceValue(windowSize);
  return (
    <PageScroll>
      {/* Unless the question is long, the answers begin in the middle, within reach of the thumb. */}
      <Box
        justifyContent="center"
        gap="400"
        padding="400"
        style={{ minHeight: (height - paddingTop) / 2 }}
      >
        <OnboardingTitle>{title}</OnboardingTitle>
        {titleAccessory}
      </Box>
      <Box paddingHorizontal="400" gap={gap}>
        {children}
      </Box>
    </PageScroll>
  );
}
