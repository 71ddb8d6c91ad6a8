import { Box, Counter, CurrencyField, TextField } from '@ledgora/design-kit';
import { useState } from 'react';
import { Button } from '#components/button';
import { nothing, Sample } from '../Sample';

export function TextFieldsSection() {
  const [name, setName] = useState('');
  const [note, setNote] = useState('');
  const [amount, setAmount] = useState('12.5');
  const [isAsked, setAsked] = useState(false);
  return (
    <Box gap="600">
      <Sample name="typing, with a button" gap="300">
        <TextField
          label="Recipient"
          helperText="As on their bank statement"
          value={name}
          onChange={setName}
          focused={isAsked}
          focusShouldWaitForNavigation={false}
          onFocusChanged={setAsked}
          icon={{
            type: 'x-circle',
            action: { accessibilityLabel: 'Clear recipient', onPress: () => setName('') },
          }}
        />
        <Button size="small" emphasis="medium" fullWidth={false} onPress={() => setAsked(!isAsked)}>
          Type a name
        </Button>
        <CurrencyField label="Amount to send" value={amount} onChange={setAmount} />
        <TextField label="Note" multiline value={note} onChange={setNote} />
        <TextField label="Three lines" multiline={3} value={note} onChange={setNote} />
      </Sample>
      <Sample name="states" gap="300">
        <TextField label="Amount" prefix="$" placeholder="0.00" onChange={nothing} />
        <TextField label="Share" value="25" suffix="%" icon={{ type: 'lock' }} onChange={nothing} />
        <TextField
          label="Routing number"
          value="02100002"
          error="Enter 9 digits"
          onChange={nothing}
        />
        <TextField placeholder="Without a label" error onChange={nothing} />
        <TextField
          label="Account"
          value="Everyday ·· 4821"
          helperText="It can't be changed"
          icon={{ type: 'lock' }}
          editable={false}
        />
        <TextField
          style={{ textAlign: 'center' }}
          value="Without a frame"
          onChange={nothing}
          accessibilityLabel="Plain"
        />
      </Sample>
      <Sample name="counts" flexDirection="row">
        <Counter value={7} />
        <Counter value={12} />
        <Counter value="1.5k" />
      </Sample>
    </Box>
  );
}
TextFieldsSection.title = 'Text fields';
