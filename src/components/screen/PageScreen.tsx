import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { IconButton, type IconButtonProps } from '#components/icons';
import { HeaderTitle } from './HeaderTitle';
import { Screen, type ScreenProps } from './Screen';
import { ScreenHeader } from './ScreenHeader';
import { useStageName } from './useScreenName';

interface PageScreenProps extends Omit<ScreenProps, 'header'> {
  title?: string;
  /** Names the back button in reports. */
  trackingName: string;
  backLabel: string;
  backEmphasis?: IconButtonProps['emphasis'];
  /** Called by the back button. Returns to the previous screen by default. */
  onBack?: () => void;
  right?: ReactNode;
}

/** The frame of a page that was opened from another one: the way back, and its title. */
export function PageScreen({
  title,
  trackingName,
  backLabel,
  backEmphasis = 'secondary',
  onBack,
  right,
  ...screen
}: PageScreenProps) {
  const navigation = useNavigation();
  useStageName(title);
  return (
    <Screen
      {...screen}
      header={
        <ScreenHeader
          left={
            <IconButton
              type="chevron-left"
              emphasis={backEmphasis}
              accessibilityLabel={backLabel}
              trackingName={trackingName}
              onPress={onBack ?? navigation.goBack}
            />
          }
          middle={title && <HeaderTitle>{title}</HeaderTitle>}
          right={right}
        />
      }
    />
  );
}
