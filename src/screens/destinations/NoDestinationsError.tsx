import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { ScrollView } from 'react-native';
import { Button } from '#components/button';
import { Icon } from '#components/icons';
import { useLinking } from '#components/links';
import { useScreenName } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import { MARKETING_HOST } from '#core/settings';
import { useFullLogout } from '#identity';
import { destinationsStrings } from './strings';

const LEARN_MORE_URL = `https://${MARKETING_HOST}/finance`;

/** Shown when the user has signed in but has nothing to open. */
export function NoDestinationsError() {
  const [i18n] = useI18n(destinationsStrings);
  const { openURL } = useLinking();
  const { fullLogout, logoutLoading } = useFullLogout();
  const { spacing } = useValtrioTheme();
  const paddingBottom = useBottomInset();
  const title = i18n.translate('NoDestinationsError.title');
  useScreenName(title);
  return (
    // Scrolls, since with large text the logout button would be out of sight on a small phone.
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        flexGrow: 1,
        gap: spacing['300'],
        paddingHorizontal: spacing['400'],
        paddingBottom,
      }}
    >
      <Box flexGrow={1} alignItems="center" gap="300" style={{ paddingTop: 124 }}>
        <Icon type="disabled" size={90} fontScaling={false} />
        <Text variant="heading-lg" textAlign="center" accessibilityRole="header">
          {title}
        </Text>
        <Text variant="body-md" color="text-secondary" textAlign="center">
          {i18n.translate('NoDestinationsError.message')}
        </Text>
      </Box>
      <Box gap="300">
        <Button
          emphasis="high"
          trackingName="NoDestinationsLearnMoreButton"
          onPress={() => openURL({ url: LEARN_MORE_URL, reportErrors: true })}
        >
          {i18n.translate('NoDestinationsError.learnMoreButton')}
        </Button>
        <Button
          emphasis="medium"
          loading={logoutLoading}
          trackingName="NoDestinationsLogoutButton"
          onPress={fullLogout}
        >
          {i18n.translate('NoDestinationsError.logoutButton')}
        </Button>
      </Box>
    </ScrollView>
  );
}
