import { useTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import type { ReactElement, Ref } from 'react';
import type { HostInstance } from 'react-native';
import { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { Box, ReanimatedBox } from '../box';
import { IconButton } from '../icon-button';
import { Text } from '../text';
import { DRAG_INDICATOR } from './constants';
import { overlayTrayStrings } from './strings';

export const OverlayTrayGrabber = () => (
  <Box width="100%" alignItems="center">
    <Box
      {...DRAG_INDICATOR}
      alignSelf="center"
      borderRadius="medium"
      backgroundColor="bg-fill-tertiary"
    />
  </Box>
);

export interface OverlayTrayHeaderProps {
  ref?: Ref<HostInstance>;
  icon?: ReactElement;
  title?: string;
  showGrabber?: SharedValue<boolean>;
  showCloseButton?: boolean;
  /** Keeps room for the grabber. */
  alwaysExpandable?: boolean;
  onDismiss?: () => void;
}

export function OverlayTrayHeader({
  ref,
  icon,
  title,
  showGrabber,
  showCloseButton,
  alwaysExpandable,
  onDismiss,
}: OverlayTrayHeaderProps) {
  const [i18n] = useI18n(overlayTrayStrings);
  const { dimensions, spacing } = useTheme();
  const grabber = useAnimatedStyle(() => ({ opacity: showGrabber?.value ? 1 : 0 }));
  const hasTitleRow = !!(title || icon);

  return (
    <Box ref={ref} minHeight={alwaysExpandable ? DRAG_INDICATOR.height + 13 : undefined}>
      <ReanimatedBox position="absolute" top={0} left={0} right={0} style={grabber}>
        <OverlayTrayGrabber />
      </ReanimatedBox>
      <Box
        justifyContent="center"
        minHeight={showCloseButton ? dimensions.iconMedium + 16 : undefined}
        marginBottom={showCloseButton || hasTitleRow ? '050' : '0'}
      >
        {hasTitleRow && (
          <Box
            flexDirection="row"
            alignItems="center"
            paddingVertical="200"
            marginHorizontal="400"
            overflow="visible"
          >
            {icon && <Box paddingEnd="400">{icon}</Box>}
            {title && <Text variant="heading-md">{title}</Text>}
          </Box>
        )}
        {showCloseButton && (
          <Box
            position="absolute"
            right={spacing['300']}
            padding="200"
            borderRadius="extraExtraLarge"
            backgroundColor="bg-fill-secondary"
            alignItems="center"
            justifyContent="center"
          >
            <IconButton
              type="check"
              size="medium"
              onPress={onDismiss}
              accessibilityLabel={i18n.translate('Dismiss.accessibilityLabel')}
            />
          </Box>
        )}
      </Box>
    </Box>
  );
}
