import { Box } from '@ledgora/design-kit';
import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { Button } from '#components/button';
import { HorizontalSwap } from '#components/horizontal-swap';
import { IconButton } from '#components/icons';
import { KeypadForm, NumericKeypad } from '#components/numeric-keypad';
import { PinDisplay, type PinDisplayProps, type PinTextInputHandle } from '#components/pin-input';
import {
  HeaderTitle,
  Screen,
  ScreenHeader,
  useScreenHeaderHeight,
  useStageName,
} from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import { useBackButton } from '#core/navigation';

const DIGITS = 4;

export interface PinStep
  extends Pick<PinDisplayProps, 'title' | 'maskable' | 'errorMessage' | 'disabled' | 'onChange'> {
  heading: string;
  /** The digits typed so far. */
  digits: string;
}

interface PinStepsScreenProps {
  /** The prefix of the names under which presses are tracked. */
  trackingName: string;
  i18n: { translate(key: 'close' | 'back' | 'continueButton'): string };
  steps: readonly PinStep[];
  /** The index of the current step. */
  index: number;
  disabled: boolean;
  loading: boolean;
  /** The button's label while loading. */
  loadingText: string;
  /** Returns to an earlier step; without it the user can only close the screen. */
  onBack?: () => void;
  onContinue: () => unknown;
}

/** Asks for four digits at each step. The keypad stays in place between steps. */
export function PinStepsScreen({ onBack, ...props }: PinStepsScreenProps) {
  const { i18n, index, steps, trackingName } = props;
  const navigation = useNavigation();
  useBackButton(() => onBack?.(), !!onBack);
  useStageName(steps[index]?.heading);
  return (
    <Screen
      header={
        <ScreenHeader
          left={
            <IconButton
              type={onBack ? 'chevron-left' : 'cross'}
              emphasis="secondary"
              accessibilityLabel={i18n.translate(onBack ? 'back' : 'close')}
              trackingName={`${trackingName}BackButton`}
              onPress={onBack ?? navigation.goBack}
            />
          }
          middle={
            <HorizontalSwap
              index={index}
              items={steps.map(({ heading }) => <HeaderTitle key={heading}>{heading}</HeaderTitle>)}
            />
          }
        />
      }
    >
      <PinSteps {...props} />
    </Screen>
  );
}

function PinSteps({
  trackingName,
  i18n,
  steps,
  index,
  disabled,
  loading,
  loadingText,
  onContinue,
}: Omit<PinStepsScreenProps, 'onBack'>) {
  // During the transition both steps are mounted, so each has an input of its own.
  const inputs = useRef<(PinTextInputHandle | null)[]>([]);
  const paddingTop = useScreenHeaderHeight();
  const paddingBottom = useBottomInset();
  const isComplete = steps[index]?.digits.length === DIGITS;

  return (
    <Box flex={1} style={{ paddingTop }}>
      <KeypadForm
        keypad={
          <Box paddingHorizontal="400" paddingBottom="400">
            <NumericKeypad
              showDecimalKey={false}
              disabled={disabled}
              onInput={(digit) => inputs.current[index]?.handleInput(digit)}
              onDeletePress={() => inputs.current[index]?.handleDelete()}
            />
          </Box>
        }
        foot={
          <Box paddingHorizontal="400" style={{ paddingBottom }}>
            <Button
              emphasis="high"
              size="large"
              disabled={!loading && (disabled || !isComplete)}
              loading={loading}
              loadingText={loadingText}
              trackingName={`${trackingName}ContinueButton`}
              onPress={onContinue}
            >
              {i18n.translate('continueButton')}
            </Button>
          </Box>
        }
      >
        <HorizontalSwap
          index={index}
          fullWidth
          fullHeight
          items={steps.map(({ heading, digits: _digits, ...display }, i) => (
            <PinDisplay
              key={heading}
              {...display}
              length={DIGITS}
              inputRef={(input) => {
                inputs.current[i] = input;
              }}
            />
          ))}
        />
      </KeypadForm>
    </Box>
  );
}
