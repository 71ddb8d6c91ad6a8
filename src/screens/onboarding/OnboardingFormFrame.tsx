import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { IconButton } from '#components/icons';
import { Screen, ScreenHeader } from '#components/screen';
import { onboardingStrings } from './strings';
import { useOnboardingExitDialog } from './useOnboardingExitDialog';

interface OnboardingFormFrameProps {
  /** Stands between the buttons of the header. */
  middle: ReactNode;
  /** Begins the names by which the header's buttons are reported. */
  trackingPrefix: string;
  children: ReactNode;
}

/** The frame of the steps in which people have put work: it asks before they leave it. */
export function OnboardingFormFrame({
  middle,
  trackingPrefix,
  children,
}: OnboardingFormFrameProps) {
  const [i18n] = useI18n(onboardingStrings);
  const navigation = useNavigation();
  const showExitDialog = useOnboardingExitDialog();
  return (
    <Screen
      surface="surface-base"
      header={
        <ScreenHeader
          left={
            <IconButton
              type="chevron-left"
              accessibilityLabel={i18n.translate('back')}
              trackingName={`${trackingPrefix}BackButton`}
              onPress={navigation.goBack}
            />
          }
          middle={middle}
          right={
            <IconButton
              type="exit"
              accessibilityLabel={i18n.translate('close')}
              trackingName={`${trackingPrefix}CloseButton`}
              onPress={showExitDialog}
            />
          }
        />
      }
    >
      {children}
    </Screen>
  );
}
