import { Box, ReanimatedBox, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import {
  type ComponentProps,
  type ComponentRef,
  type PropsWithChildren,
  type Ref,
  useRef,
  useState,
} from 'react';
import { ScrollView } from 'react-native';
import { LayoutAnimationConfig } from 'react-native-reanimated';
import { Banner } from '#components/banner';
import { Button } from '#components/button';
import { useIsKeypadBeside } from '#components/numeric-keypad';
import { PinTextInput, type PinTextInputHandle, type PinTextInputProps } from './PinTextInput';
import { pinDisplayStrings } from './strings';
import { usePinDisplayAnimations } from './usePinDisplayAnimations';

export interface PinDisplayProps
  extends Pick<PinTextInputProps, 'length' | 'disabled' | 'onChange'> {
  inputRef: Ref<PinTextInputHandle>;
  title: string;
  /** The digits begin hidden and can be shown. */
  maskable?: boolean;
  errorMessage?: string;
}

/** Larger texts would leave no room for the keypad below. */
const MAX_FONT_SCALE = 1.3;

/** One step of entering a code. */
export function PinDisplay({
  inputRef,
  title,
  maskable = false,
  errorMessage,
  disabled,
  ...input
}: PinDisplayProps) {
  const [i18n] = useI18n(pinDisplayStrings);
  const [isHidden, setHidden] = useState(true);
  const { layoutTransition, fadeIn, fadeOut } = usePinDisplayAnimations([
    maskable,
    isHidden,
    !!errorMessage,
    errorMessage,
  ]);
  const { spacing } = useValtrioTheme();
  const isEnlarged = useDeviceValue(fontScale) > 1;
  const isKeypadBeside = useIsKeypadBeside();
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);

  return (
    <LayoutAnimationConfig skipEntering>
      <ScrollView
        ref={scroll}
        // The keypad is part of the screen, so taps needn't close a keyboard.
        keyboardShouldPersistTaps="always"
        showsVerticalScrollIndicator={false}
        // Scrolls to the error message, which is below everything else and visible only for a
        // moment.
        onContentSizeChange={() => errorMessage && scroll.current?.scrollToEnd()}
        contentContainerStyle={{
          flexGrow: 1,
          paddingVertical: spacing[isKeypadBeside || isEnlarged ? '200' : '600'],
          gap: spacing[isKeypadBeside ? '200' : '400'],
        }}
      >
        <Half layout={layoutTransition} justifyContent="flex-end" paddingHorizontal="600">
          <Text
            variant="body+"
            textAlign="center"
            numberOfLines={isEnlarged ? 3 : 2}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
          >
            {title}
          </Text>
        </Half>
        <ReanimatedBox layout={layoutTransition}>
          <PinTextInput
            ref={inputRef}
            title={title}
            {...input}
            disabled={disabled}
            masked={maskable && isHidden}
            error={errorMessage !== undefined}
          />
        </ReanimatedBox>
        <Half layout={layoutTransition} alignItems="center">
          {maskable && (
            <Button
              size="small"
              emphasis="medium"
              fullWidth={false}
              icon={isHidden ? 'view' : 'hide'}
              disabled={disabled}
              trackingName="PinDisplayToggleVisibilityButton"
              onPress={() => setHidden(!isHidden)}
            >
              {i18n.translate(isHidden ? 'PinDisplay.showPin' : 'PinDisplay.hidePin')}
            </Button>
          )}
        </Half>
        {errorMessage && (
          <ReanimatedBox
            layout={layoutTransition}
            entering={fadeIn}
            exiting={fadeOut}
            paddingHorizontal="400"
          >
            <Banner variant="critical">
              <Text
                variant="bodySmall+"
                color="text-critical"
                textAlign="center"
                maxFontSizeMultiplier={MAX_FONT_SCALE}
                accessibilityRole="alert"
                accessibilityLiveRegion="polite"
              >
                {errorMessage}
              </Text>
            </Banner>
          </ReanimatedBox>
        )}
      </ScrollView>
    </LayoutAnimationConfig>
  );
}

type HalfProps = PropsWithChildren<Omit<ComponentProps<typeof ReanimatedBox>, 'children'>>;

/**
 * The parts above and below the digits are equally high, so that the digits don't move. On a small
 * screen each is at least as high as its content.
 */
function Half({ children, ...props }: HalfProps) {
  const [minHeight, setMinHeight] = useState(0);
  return (
    <ReanimatedBox {...props} flex={1} style={{ minHeight }}>
      <Box onLayout={({ nativeEvent }) => setMinHeight(nativeEvent.layout.height)}>{children}</Box>
    </ReanimatedBox>
  );
}
