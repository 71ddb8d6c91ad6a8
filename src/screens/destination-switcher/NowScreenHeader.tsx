import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { type ReactNode, useCallback, useEffectEvent } from 'react';
import { Avatar } from '#components/avatar';
import { Icon, IconButton } from '#components/icons';
import { findShopDomain } from '#components/links';
import { LARGEST_TITLE_SCALE, ScreenHeader } from '#components/screen';
import { SinglePressable } from '#components/tracked-pressable';
import { useActiveShop, useBusiness, useDestinations, useSelectedBusiness } from '#core/business';
import { useIsBusinessEntityPickerEnabled } from '#core/flags';
import { destinationSwitcherStrings } from './strings';

export const NowScreenHeader = () => (
  <ScreenHeader left={<DestinationSwitcherHeader />} right={<NowScreenHeaderRight />} />
);

/** The same switcher on screens that show why the user can't go on, such as a closed account. */
export const DestinationSwitcherScreenHeader = ({ right }: { right?: ReactNode }) => (
  <ScreenHeader left={<DestinationSwitcherHeader />} right={right} />
);

function NowScreenHeaderRight() {
  const [i18n] = useI18n(destinationSwitcherStrings);
  const navigation = useNavigation();
  return (
    <IconButton
      type="settings"
      accessibilityLabel={i18n.translate('NowScreenHeader.settingsLabel')}
      trackingName="NowScreenSettingsButton"
      onPress={() => navigation.navigate('Settings')}
    />
  );
}

/** Shows the current business, and opens the list of the others. */
function DestinationSwitcherHeader() {
  const navigation = useNavigation();
  const { activeShop } = useActiveShop();
  const { destinations, error, fetchDestinations } = useDestinations();
  const retry = useEffectEvent(() => {
    if (error) void fetchDestinations();
  });
  useFocusEffect(useCallback(() => retry(), []));
  const { businessName } = useBusiness();
  const { selectedBusiness } = useSelectedBusiness();
  const choosesBusiness = useIsBusinessEntityPickerEnabled();
  const active = destinations?.find(
    ({ webUrl }) => activeShop && findShopDomain(webUrl) === activeShop.shopDomain,
  );
  const destinationName = (choosesBusiness && businessName) || active?.name || '';
  return (
    <DestinationSwitcherHeaderView
      destinationName={destinationName}
      destinationLogoUrl={choosesBusiness && destinationName ? undefined : active?.iconUrl}
      // Several businesses may belong to one store.
      hasMultipleDestinations={
        (destinations?.length ?? 0) > 1 || (choosesBusiness && !!selectedBusiness?.hasOthers)
      }
      onPress={() =>
        navigation.navigate(choosesBusiness ? 'SwitchProfileSheet' : 'SwitchDestinationSheet')
      }
    />
  );
}

interface DestinationSwitcherHeaderViewProps {
  destinationName: string;
  destinationLogoUrl?: string;
  hasMultipleDestinations: boolean;
  onPress: () => void;
}

function DestinationSwitcherHeaderView({
  destinationName,
  destinationLogoUrl,
  hasMultipleDestinations,
  onPress,
}: DestinationSwitcherHeaderViewProps) {
  const [i18n] = useI18n(destinationSwitcherStrings);
  const { effectStyles } = useValtrioTheme();
  return (
    <SinglePressable
      accessible
      accessibilityLabel={destinationName}
      accessibilityHint={
        hasMultipleDestinations
          ? i18n.translate('DestinationSwitcherHeader.changeDestinationHint')
          : undefined
      }
      accessibilityState={{ disabled: !hasMultipleDestinations }}
      disabled={!hasMultipleDestinations}
      trackingName="DestinationSwitcherButton"
      hitSlop={{ left: 8, top: 8, bottom: 8 }}
      style={{ alignSelf: 'flex-start', flexShrink: 1, maxWidth: '100%' }}
      onPress={onPress}
    >
      {({ pressed }) => (
        <Box
          flexDirection="row"
          alignItems="center"
          gap="200"
          marginRight="300"
          minHeight={32}
          borderRadius="rounded-sm"
          backgroundColor={pressed ? 'surface-sunken' : undefined}
          style={pressed && effectStyles['borders-strong']}
        >
          <Avatar
            size="small"
            shape="rectangle"
            {...(destinationLogoUrl
              ? { image: { uri: destinationLogoUrl } }
              : { name: destinationName, variant: 'highlight' })}
          />
          <Text
            variant="titleMedium+"
            numberOfLines={1}
            maxFontSizeMultiplier={LARGEST_TITLE_SCALE}
            flexShrink={1}
          >
            {destinationName}
          </Text>
          {hasMultipleDestinations && (
            <Icon type="select" color="text-secondary" fontScaling={false} />
          )}
        </Box>
      )}
    </SinglePressable>
  );
}
