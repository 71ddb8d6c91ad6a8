import { Box } from '@ledgora/design-kit';
import { useRef, useState } from 'react';
import { AmountDisplay } from '#components/amount-display';
import { Badge } from '#components/badge';
import { BottomSheetScreen } from '#components/bottom-sheet-screen';
import { Button } from '#components/button';
import { CompactList } from '#components/compact-list';
import { HorizontalSwap } from '#components/horizontal-swap';
import { AmountInputDisplay, NumericKeypad } from '#components/numeric-keypad';
import { PinDisplay, type PinTextInputHandle } from '#components/pin-input';
import { ProgressCircle } from '#components/progress-circle';
import { SegmentedButton } from '#components/segmented-button';
import { TextField, TextFieldLarge } from '#components/text-field';
import { CurrencyCode } from '#core/schema';
import { nothing, Sample } from '../Sample';

const badges = [
  'neutral',
  'neutralOnColor',
  'highlight',
  'highlightSubtle',
  'critical',
  'criticalSubtle',
  'warning',
] as const;
const kinds = [
  { value: 'business', label: 'Business' },
  { value: 'individual', label: 'Individual' },
] as const;

export function InputsSection() {
  const [kind, setKind] = useState<'business' | 'individual'>('business');
  const [name, setName] = useState('');
  return (
    <Box gap="600">
      <Sample name="badges">
        <Box flexDirection="row" flexWrap="wrap" gap="200">
          {badges.map((variant) => (
            <Badge key={variant} variant={variant} text={variant} />
          ))}
        </Box>
      </Sample>
      <Sample name="amounts">
        <AmountDisplay money={{ amount: '128450.12', currencyCode: CurrencyCode.Usd }} />
        <AmountDisplay money={{ amount: '-1208450999.12', currencyCode: CurrencyCode.Usd }} />
      </Sample>
      <Sample name="facts">
        <CompactList
          title="Draw details"
          rows={[
            { label: 'Amount', value: '$12,000.00' },
            { label: 'Agreement', value: 'March 4', onPress: nothing },
          ]}
        />
      </Sample>
      <Sample name="choice">
        <SegmentedButton options={kinds} selectedValue={kind} onChange={setKind} />
        <HorizontalSwap
          index={kind === 'business' ? 0 : 1}
          items={[<Badge key="b" text="A company" />, <Badge key="i" text="A person" />]}
        />
      </Sample>
      <Sample name="progress">
        <Box flexDirection="row" gap="300">
          {[0, 0.001, 0.4, 1].map((progress) => (
            <ProgressCircle key={progress} progress={progress} />
          ))}
          <ProgressCircle progress={0.6} status="pending" />
          <ProgressCircle progress={1} status="complete" />
          <ProgressCircle progress={0.3} size="small" />
        </Box>
      </Sample>
      <Sample name="text fields">
        <TextFieldLarge label="Recipient's name" value={name} onChange={setName} />
        <TextFieldLarge
          label="Routing number"
          value="02100002"
          error="Enter 9 digits"
          icon="bank"
          onChange={nothing}
        />
        <TextFieldLarge label="Share" value="25" suffix="%" helperText="At least 25" disabled />
        <TextField label="Street" value={name} placeholder="1 Pier Street" onChange={setName} />
        <TextField
          label="Description"
          hideLabel
          value="Rent 🏠"
          suffix="7/10"
          error="No emojis or special characters"
          onChange={nothing}
        />
        <TextField label="Amount" value="12.00" prefix="$" icon="cash" disabled />
      </Sample>
      <Amount />
      <NewPin />
      <Sample name="a sheet of its own">
        <BottomSheetScreen variant="priorityGlow">
          <Box padding="600" height={140} justifyContent="flex-end">
            <Button emphasis="high" onPress={nothing}>
              Continue
            </Button>
          </Box>
        </BottomSheetScreen>
      </Sample>
    </Box>
  );
}
InputsSection.title = 'Inputs';

function Amount() {
  const [text, setText] = useState('');
  return (
    <Sample name="amount and keypad">
      <AmountInputDisplay testID="amount" accessibilityLabel="Amount" value={`$${text || '0'}`} />
      <NumericKeypad
        onInput={(character) => setText((typed) => typed + character)}
        onDeletePress={() => setText((typed) => typed.slice(0, -1))}
      />
    </Sample>
  );
}

/** Shown only after a press, since it takes the focus, and the gallery would scroll to it. */
function NewPin() {
  const [isShown, setShown] = useState(false);
  if (isShown) return <Pin />;
  return (
    <Button size="small" fullWidth={false} emphasis="medium" onPress={() => setShown(true)}>
      Choose a PIN
    </Button>
  );
}

function Pin() {
  const input = useRef<PinTextInputHandle>(null);
  const [digits, setDigits] = useState('');
  const isWrong = digits.length === 4 && digits !== '1234';
  return (
    <Sample name="a new PIN">
      <Box height={320}>
        <PinDisplay
          inputRef={input}
          title="Choose a PIN for your card"
          maskable
          errorMessage={isWrong ? 'The PINs differ. Try again.' : undefined}
          onChange={setDigits}
        />
      </Box>
      <NumericKeypad
        showDecimalKey={false}
        onInput={(character) => input.current?.handleInput(character)}
        onDeletePress={() => input.current?.handleDelete()}
      />
    </Sample>
  );
}
