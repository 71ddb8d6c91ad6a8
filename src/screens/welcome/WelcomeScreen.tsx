import { Box, SafeAreaView, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { useState } from 'react';
import { Image } from 'react-native';
import Animated, {
  FadeIn,
  FadeOut,
  LayoutAnimationConfig,
  useAnimatedStyle,
  withTiming,
} from 'react-native-reanimated';
import { Button } from '#components/button';
import { LateSpinner } from '#components/icons';
import type { ScreenProps } from '#core/navigation';
import { BUILD_IDENTIFIER } from '#core/settings';
import { useLogin } from '#identity';
import coinHero from './coin_hero.png';
import { welcomeStrings } from './strings';

export function WelcomeScreen({ navigation }: ScreenProps<'Welcome'>) {
  const [i18n] = useI18n(welcomeStrings);
  const { spacing } = useValtrioTheme();
  const { width } = useDeviceValue(windowSize);
  const [showVersion, setShowVersion] = useState(false);
  const { handleLogin, isContentHidden } = useLogin({
    onLoginSuccess: () => navigation.navigate('Destinations'),
  });
  const versionStyle = useAnimatedStyle(() => ({ opacity: withTiming(showVersion ? 1 : 0) }));
  const heroSide = width - 2 * spacing['800'];

  return (
    <SafeAreaView>
      {/* Skips the fade when the app starts: it is for content that comes back after a login attempt. */}
      <LayoutAnimationConfig skipEntering>
        {!isContentHidden && (
          <Animated.View
            entering={FadeIn}
            exiting={FadeOut}
            style={{ flex: 1, justifyContent: 'flex-end' }}
          >
            <Box
              flexShrink={1}
              alignItems="center"
              paddingHorizontal="800"
              paddingBottom="1000"
              overflow="hidden"
            >
              <Image
                source={coinHero}
                resizeMode="contain"
                style={{ width: heroSide, height: heroSide, flexShrink: 1 }}
              />
            </Box>
            <Box gap="400" padding="400">
              <Text
                variant="displayLarge"
                textAlign="center"
                allowFontScaling={false}
                paddingBottom="400"
                accessibilityRole="header"
                onPress={() => setShowVersion(!showVersion)}
              >
                {i18n.translate('WelcomeScreen.bankOnYourAmbition')}
              </Text>
              <Button
                size="large"
                emphasis="high"
                icon="vendrix"
                trackingName="WelcomeLoginButton"
                onPress={handleLogin}
              >
                {i18n.translate('WelcomeScreen.loginWithVendrix')}
              </Button>
              <Animated.View style={versionStyle} aria-hidden={!showVersion}>
                <Text variant="bodySmall" color="text-secondary" textAlign="center">
                  Version {BUILD_IDENTIFIER}
                </Text>
              </Animated.View>
            </Box>
          </Animated.View>
        )}
      </LayoutAnimationConfig>
      {isContentHidden && <LateSpinner />}
    </SafeAreaView>
  );
}
