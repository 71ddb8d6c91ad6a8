import { Box, SafeAreaView, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { Button } from '#components/button';
import { navigatorStrings } from './strings';

/** Shown in place of a page that isn't available for this business or on this phone. */
export function NotCapableScreen() {
  const [i18n] = useI18n(navigatorStrings);
  const navigation = useNavigation();
  return (
    <SafeAreaView>
      <Box flex={1} justifyContent="center" padding="600" gap="300" backgroundColor="surface-base">
        <Text variant="titleLarge+" accessibilityRole="header">
          {i18n.translate('NotCapable.title')}
        </Text>
        <Text variant="body" color="text-secondary">
          {i18n.translate('NotCapable.description')}
        </Text>
        <Button trackingName="NotCapableBackButton" onPress={() => navigation.goBack()}>
          {i18n.translate('NotCapable.back')}
        </Button>
      </Box>
    </SafeAreaView>
  );
}
