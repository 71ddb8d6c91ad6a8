import { Box, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { isSettled, numberFormat, useDeviceValue, useSettling } from '@ledgora/platform';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#components/button';
import { IconButton } from '#components/icons';
import { HeaderTitle, ScreenHeader } from '#components/screen';
import { FixedFoot } from '#components/screen-state';
import { useShowToast } from '#components/toasts';
import {
  appendAmountInput,
  deleteAmountInput,
  parseAmountInput,
  useAmountText,
} from '#components/transfers';
import { type ScreenProps, useBackButton, useOwnScreen } from '#core/navigation';
import { CurrencyCode } from '#core/schema';
import type { Money } from '../line/lineOfCreditAccount';
import { FUNDARA_WITHDRAW_MIN_AMOUNT, type FundaraWithdrawFlow } from './drawEligibility';
import { FundaraWithdrawContent } from './FundaraWithdrawContent';
import { FundaraWithdrawDestinationSelector } from './FundaraWithdrawDestinationSelector';
import { FundaraWithdrawReviewContent } from './FundaraWithdrawReviewContent';
import { FundaraWithdrawSubmittedContent } from './FundaraWithdrawSubmittedContent';
import { withdrawStrings } from './strings';
import { useCreateDraw } from './useCreateDraw';
import { useDrawName } from './useDrawName';
import { useFundaraLineWithdrawFlow } from './useFundaraLineWithdrawFlow';

/** Draws money from the line of credit: how much, to which account, a last look, and done. */
export function FundaraWithdrawSheetScreen({ navigation }: ScreenProps<'FundaraWithdraw'>) {
  const [i18n] = useI18n(withdrawStrings);
  const { formatCurrency } = useCurrency();
  const { bottom } = useSafeAreaInsets();
  const separator = useDeviceValue(numberFormat).decimalSeparator || '.';
  const availability = useFundaraLineWithdrawFlow();
  const { flow } = availability;

  const [step, setStep] = useState<'entry' | 'review'>('entry');
  const [amountText, setAmountText] = useAmountText(separator);
  const [destinationId, setDestinationId] = useState<string>();
  const [isSelecting, setSelecting] = useState(false);
  const nameOf = useDrawName();
  const [drawName, setDrawName] = useState('');
  const [submitted, setSubmitted] = useState<Money>();
  useSettling(submitted ? 'submitted' : step);
  useCloseWithoutDraw(availability, !!submitted);

  const amount = parseAmountInput(amountText, separator);
  const destination =
    flow?.destinations.find(({ id }) => id === destinationId) ?? flow?.destination;
  const requested = flow && { ...flow.availableBalance, amount: String(amount) };
  const { isSubmitting, createDraw, isUnanswered } = useCreateDraw(() => setSubmitted(requested));
  const isRetry = !!destination && isUnanswered({ destination, amount: String(amount) });
  const problem = flow && !isRetry ? amountProblem(amount, flow) : undefined;

  const isReview = step === 'review';
  const backToEntry = () => setStep('entry');
  function goBack() {
    if (isSelecting) setSelecting(false);
    else if (!submitted) backToEntry();
    // Nobody has read yet what has only just appeared.
    else if (isSettled()) navigation.goBack();
  }
  useBackButton(goBack, !!submitted || isSelecting || isReview);

  if (submitted) return <FundaraWithdrawSubmittedContent amount={submitted} onClose={goBack} />;

  const formatAmount = (value: string | number, precision: number) =>
    formatCurrency({
      value: String(value),
      currency: flow?.availableBalance.currencyCode ?? CurrencyCode.Usd,
      form: 'short',
      precision,
    });
  const problemTexts = {
    aboveAvailable: () =>
      i18n.translate('FundaraWithdraw.availableAmountValidation', {
        amount: formatAmount(flow?.availableBalance.amount ?? 0, 2),
      }),
    belowMinimum: () =>
      i18n.translate('FundaraWithdraw.minimumAmountValidation', {
        amount: formatAmount(FUNDARA_WITHDRAW_MIN_AMOUNT, 0),
      }),
  };

  return (
    <Box flex={1} backgroundColor="surface-base">
      <ScreenHeader
        left={
          isReview ? (
            <IconButton
              key="back"
              type="chevron-left"
              emphasis="secondary"
              accessibilityLabel={i18n.translate('FundaraWithdraw.back')}
              trackingName="FundaraWithdrawReviewBackButton"
              onPress={backToEntry}
            />
          ) : (
            <IconButton
              key="close"
              type="cross"
              emphasis="secondary"
              accessibilityLabel={i18n.translate('FundaraWithdraw.close')}
              trackingName="FundaraWithdrawDismiss"
              onPress={navigation.goBack}
            />
          )
        }
        middle={
          <HeaderTitle>
            {i18n.translate(`FundaraWithdraw.${isReview ? 'reviewTitle' : 'title'}`)}
          </HeaderTitle>
        }
      />
      <Box flex={1}>
        {flow &&
          destination &&
          (isReview ? (
            <FundaraWithdrawReviewContent
              amount={formatAmount(amount, 2)}
              monthlyRate={flow.monthlyRate}
              drawName={drawName}
              destination={destination}
            />
          ) : (
            <FundaraWithdrawContent
              amount={formatAmount(
                amountText.replace(separator, '.').replace(/\.$/, ''),
                amountText.includes(separator) ? 2 : 0,
              )}
              available={formatAmount(flow.availableBalance.amount, 2)}
              problem={problem && problemTexts[problem]()}
              destination={destination}
              onSelectDestination={
                flow.destinations.length > 1 ? () => setSelecting(true) : undefined
              }
              onInput={(key) => setAmountText((text) => appendAmountInput(text, key, separator))}
              onDeletePress={() => setAmountText(deleteAmountInput)}
            />
          ))}
      </Box>
      <FixedFoot paddingHorizontal="400" paddingTop="200" style={{ paddingBottom: bottom + 16 }}>
        {isReview ? (
          <Button
            key="submit"
            emphasis="high"
            size="large"
            trackingName="FundaraWithdrawSubmitButton"
            loading={isSubmitting}
            onPress={() => {
              if (flow && destination)
                void createDraw({ flow, destination, amount: String(amount) });
            }}
          >
            {i18n.translate('FundaraWithdraw.submit')}
          </Button>
        ) : (
          <Button
            key="continue"
            emphasis="high"
            size="large"
            trackingName="FundaraWithdrawContinueButton"
            disabled={!flow || !(amount > 0) || !!problem}
            onPress={() => {
              setDrawName(nameOf(new Date()));
              setStep('review');
            }}
          >
            {i18n.translate('FundaraWithdraw.continue')}
          </Button>
        )}
      </FixedFoot>
      {isSelecting && flow && destination && (
        <FundaraWithdrawDestinationSelector
          destinations={flow.destinations}
          selected={destination}
          onClose={() => setSelecting(false)}
          onSelect={({ id }) => {
            setDestinationId(id);
            setSelecting(false);
          }}
        />
      )}
    </Box>
  );
}

function amountProblem(amount: number, { availableBalance }: FundaraWithdrawFlow) {
  if (amount > Number(availableBalance.amount)) return 'aboveAvailable';
  if (amount > 0 && amount < FUNDARA_WITHDRAW_MIN_AMOUNT) return 'belowMinimum';
  return undefined;
}

/** Nobody can draw now: says so and closes the sheet, unless the draw has been made. */
function useCloseWithoutDraw(
  { error, unavailable, flow }: ReturnType<typeof useFundaraLineWithdrawFlow>,
  isOver: boolean,
) {
  const [i18n] = useI18n(withdrawStrings);
  const { showErrorToast } = useShowToast();
  const { close } = useOwnScreen();
  const giveUp = useEffectEvent(() => {
    if (isOver) return;
    if (error)
      Observability.logger.error({
        tags: ['FundaraWithdrawSheetScreen', 'load'],
        message: 'Fundara withdraw data failed to load',
        error,
      });
    showErrorToast(
      i18n.translate(`FundaraWithdraw.${error ? 'loadingError' : 'unavailableError'}`),
    );
    close();
  });
  // What is being drawn outlasts a refresh that fails.
  const hasFailed = !flow && (!!error || unavailable);
  useEffect(() => {
    if (hasFailed) giveUp();
  }, [hasFailed]);
}
