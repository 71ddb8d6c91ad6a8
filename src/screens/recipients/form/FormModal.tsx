import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { IconButton } from '#components/icons';
import { HeaderTitle, Screen, ScreenHeader, useScreenTitle } from '#components/screen';
import { recipientFormStrings } from '../strings';

interface FormModalProps {
  title: string;
  /** The tracking name of the close button. */
  trackingName: string;
  /** While the form is being submitted, it can't be closed. */
  loading?: boolean;
  children: ReactNode;
}

/**
 * The frame of a form that covers the app. Screens say its title to screen readers themselves: some draw one frame
 * while they load and then another.
 */
export function FormModal({ title, trackingName, loading = false, children }: FormModalProps) {
  const [i18n] = useI18n(recipientFormStrings);
  const navigation = useNavigation();
  useScreenTitle(title);
  return (
    <Screen
      header={
        <ScreenHeader
          left={
            <IconButton
              type="cross"
              emphasis="secondary"
              accessibilityLabel={i18n.translate('close')}
              trackingName={trackingName}
              disabled={loading}
              onPress={navigation.goBack}
            />
          }
          middle={<HeaderTitle>{title}</HeaderTitle>}
        />
      }
    >
      {children}
    </Screen>
  );
}
