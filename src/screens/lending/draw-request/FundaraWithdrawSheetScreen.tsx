import { Box, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { acceptsPress, numberFormat, useDebouncedPresses, useDeviceValue } from '@ledgora/platform';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#components/button';
import { IconButton } from '#components/icons';
import { KeypadForm, NumericKeypad } from '#components/numeric-keypad';
import { HeaderTitle, ScreenHeader, useStageName } from '#components/screen';
import { useSideInsets } from '#components/screen-state';
import { useShowToast } from '#components/toasts';
import {
  appendAmountInput,
  deleteAmountInput,
  parseAmountInput,
  useAmountText,
} from '#components/transfers';
import { type ScreenProps, useBackButton, useOwnScreen } from '#core/navigation';
import { CurrencyCode } from '#core/schema';
import { whenNavigationUnblocked } from '#core/submission';
import type { Money } from '../line/lineOfCreditAccount';
import { FUNDARA_WITHDRAW_MIN_AMOUNT, type FundaraWithdrawFlow } from './drawEligibility';
import { FundaraWithdrawContent } from './FundaraWithdrawContent';
import { FundaraWithdrawDestinationSelector } from './FundaraWithdrawDestinationSelector';
import { FundaraWithdrawReviewContent } from './FundaraWithdrawReviewContent';
import { FundaraWithdrawSubmittedContent } from './FundaraWithdrawSubmittedContent';
import { withdrawStrings } from './strings';
import { type DrawRequest, useCreateDraw } from './useCreateDraw';
import { useDrawName } from './useDrawName';
import { useFundaraLineWithdrawFlow } from './useFundaraLineWithdrawFlow';

/**
 * Draws money from the line of credit: the user enters the amount and the account, reviews both and
 * submits.
 */
export function FundaraWithdrawSheetScreen({ navigation }: ScreenProps<'FundaraWithdraw'>) {
  const [i18n] = useI18n(withdrawStrings);
  const { formatCurrency } = useCurrency();
  const { bottom } = useSafeAreaInsets();
  const sideInsets = useSideInsets();
  const separator = useDeviceValue(numberFormat).decimalSeparator || '.';
  const availability = useFundaraLineWithdrawFlow();
  const { flow } = availability;

  const [amountText, setAmountText] = useAmountText(separator);
  const [destinationId, setDestinationId] = useState<string>();
  const [isSelecting, setSelecting] = useState(false);
  /** A copy, so that the draw is submitted as reviewed, even if newer data arrives meanwhile. */
  const [reviewed, setReviewed] = useState<DrawRequest & { name: string }>();
  const [isReviewWanted, setReviewWanted] = useState(false);
  const nameOf = useDrawName();
  const [submitted, setSubmitted] = useState<Money>();
  const entry = isSelecting ? 'accounts' : 'entry';
  useDebouncedPresses(submitted ? 'submitted' : reviewed ? 'review' : entry);
  useCloseWithoutDraw(availability, !!submitted);
  useStageName(!reviewed && !submitted && i18n.translate('FundaraWithdraw.title'));

  const amount = parseAmountInput(amountText, separator);
  const destination =
    flow?.destinations.find(({ id }) => id === destinationId) ?? flow?.destination;
  const { isSubmitting, prepareDraw, createDraw, isUnanswered } = useCreateDraw(setSubmitted);
  const isRetry = !!destination && isUnanswered({ destination, amount });
  const problem = flow && !isRetry ? amountProblem(amount, flow) : undefined;
  const canDraw = !!flow && amount > 0 && !problem;
  if (isReviewWanted) {
    setReviewWanted(false);
    // The reloaded data may leave less to draw.
    if (canDraw && destination && !isSelecting)
      setReviewed({ flow, destination, amount, name: nameOf(new Date()) });
  }

  const backToEntry = () => setReviewed(undefined);
  function goBack() {
    if (isSelecting) setSelecting(false);
    else if (!submitted) backToEntry();
    // The confirmation has only just appeared, and the user hasn't read it yet.
    else if (acceptsPress(undefined, true)) navigation.goBack();
  }
  useBackButton(goBack, !!submitted || isSelecting || !!reviewed);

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
    <Box flex={1} backgroundColor="surface-base" style={sideInsets}>
      <Box
        flex={1}
        // On a phone the list has no window of its own, so screen readers would also read what it covers.
        importantForAccessibility={isSelecting ? 'no-hide-descendants' : 'auto'}
      >
        <ScreenHeader
          left={
            reviewed ? (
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
              {i18n.translate(`FundaraWithdraw.${reviewed ? 'reviewTitle' : 'title'}`)}
            </HeaderTitle>
          }
        />
        <KeypadForm
          keypad={
            flow &&
            !reviewed && (
              <NumericKeypad
                onInput={(key) => setAmountText((text) => appendAmountInput(text, key, separator))}
                onDeletePress={() => setAmountText(deleteAmountInput)}
              />
            )
          }
          foot={
            <Box paddingHorizontal="400" paddingTop="200" style={{ paddingBottom: bottom + 16 }}>
              {reviewed ? (
                <Button
                  key="submit"
                  emphasis="high"
                  size="large"
                  trackingName="FundaraWithdrawSubmitButton"
                  loading={isSubmitting}
                  debouncesLonger
                  onPress={() => void createDraw(reviewed)}
                >
                  {i18n.translate('FundaraWithdraw.submit')}
                </Button>
              ) : (
                <Button
                  key="continue"
                  emphasis="high"
                  size="large"
                  trackingName="FundaraWithdrawContinueButton"
                  disabled={!canDraw}
                  // The user can't review another draw while one is being submitted.
                  loading={isSubmitting}
                  onPress={async () => setReviewWanted(await prepareDraw())}
                >
                  {i18n.translate('FundaraWithdraw.continue')}
                </Button>
              )}
            </Box>
          }
        >
          {reviewed ? (
            <FundaraWithdrawReviewContent
              amount={formatAmount(reviewed.amount, 2)}
              monthlyRate={reviewed.flow.monthlyRate}
              drawName={reviewed.name}
              destination={reviewed.destination}
            />
          ) : (
            flow &&
            destination && (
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
              />
            )
          )}
        </KeypadForm>
      </Box>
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

/** Closes the sheet with a message when no draw is possible, unless one has just been made. */
function useCloseWithoutDraw(
  { error, unavailable, flow }: ReturnType<typeof useFundaraLineWithdrawFlow>,
  isOver: boolean,
) {
  const [i18n] = useI18n(withdrawStrings);
  const { showErrorToast } = useShowToast();
  const { close, isOpen } = useOwnScreen();
  const giveUp = useEffectEvent(() => {
    if (isOver || !isOpen()) return;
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
  // A refresh that fails doesn't close the sheet, because the earlier data still allows the draw.
  const hasFailed = !flow && (!!error || unavailable);
  useEffect(() => {
    if (!hasFailed) return;
    let isCurrent = true;
    // The dialog that tells of an unclear draw would close with the sheet, before the user has read it.
    void whenNavigationUnblocked().then(() => isCurrent && giveUp());
    return () => {
      isCurrent = false;
    };
  }, [hasFailed]);
}
