import { Box, Text } from '@ledgora/design-kit';
import { useDebouncedPresses } from '@ledgora/platform';
import { useState } from 'react';
import { Button } from '#components/button';
import { Card } from '#components/card';
import { useAsk } from '#components/dialogs';
import { EntityItem } from '#components/entity-item';
import { IconButton } from '#components/icons';
import { useSubmission } from '#core/submission';
import { Sample } from '../Sample';

/** Buttons on which repeated or early presses must have no effect. */
export const PressesSection = () => (
  <Box gap="600">
    <Payments />
    <Row />
    <Question />
  </Box>
);
PressesSection.title = 'Presses';

function Payments() {
  const [number, setNumber] = useState(0);
  return <Payment key={number} onAnother={() => setNumber(number + 1)} />;
}

/** "Review" and "Send" are one button in the same position. */
function Payment({ onAnother }: { onAnother(): void }) {
  const [isReviewed, setReviewed] = useState(false);
  const [sent, setSent] = useState(0);
  const submission = useSubmission();
  useDebouncedPresses(isReviewed);

  const send = () =>
    submission.submit(async () => {
      await new Promise((resolve) => setTimeout(resolve, 600));
      setSent((before) => before + 1);
      return 'done';
    });
  return (
    <Sample name="a payment in two stages">
      <Text variant="body">Payments sent: {sent}</Text>
      <Button
        emphasis="high"
        debouncesLonger={isReviewed}
        onPress={isReviewed ? send : () => setReviewed(true)}
      >
        {isReviewed ? 'Send' : 'Review'}
      </Button>
      <Button size="small" emphasis="medium" fullWidth={false} onPress={onAnother}>
        Another payment
      </Button>
    </Sample>
  );
}

function Row() {
  const [opened, setOpened] = useState(0);
  return (
    <Sample name="a row that opens and can be swiped">
      <Text variant="body">Times opened: {opened}</Text>
      <Card variant="fill">
        <EntityItem onPress={() => setOpened((before) => before + 1)}>
          <EntityItem.Content>
            <EntityItem.Title title="Harbor Supplies" />
            <EntityItem.Description text="Checking ·· 4821" />
          </EntityItem.Content>
          <EntityItem.Actions>
            <IconButton type="trash" size="small" tone="critical" accessibilityLabel="Delete" />
          </EntityItem.Actions>
        </EntityItem>
      </Card>
    </Sample>
  );
}

const longText = Array.from(
  { length: 40 },
  (_, i) => `${i + 1}. The merchant reads every line before the answer.`,
).join('\n');

function Question() {
  const ask = useAsk();
  const [answer, setAnswer] = useState<string>();
  const askAbout = async (body: string) => {
    const actions = [
      { answer: 'stay', label: 'Keep editing', variant: 'tertiary' },
      { answer: 'go', label: 'Discard', variant: 'destructive' },
    ] as const;
    setAnswer(await ask({ title: 'Unsaved changes', body, actions }));
  };
  return (
    <Sample name="a question">
      <Text variant="body">Answer: {answer ?? 'none'}</Text>
      <Button onPress={() => void askAbout('They would be lost.')}>Ask</Button>
      <Button onPress={() => void askAbout(longText)}>Ask at length</Button>
    </Sample>
  );
}
