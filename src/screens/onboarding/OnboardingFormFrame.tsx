import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { IconButton } from '#components/icons';
import { Screen, ScreenHeader } from '#components/screen';
import { onboardingStrings } from './strings';
import { useOnboardingExitDialog } from './useOnboardingExitDialog';

interface OnboardingFormFrameProps {
  /** Shown between the buttons of the header. */
  middle: ReactNode;
  /** The prefix of the tracking names of the header's buttons. */
  trackingPrefix: string;
  children: ReactNode;
}

/** The frame of steps with a form. It asks for confirmation before the user leaves. */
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
