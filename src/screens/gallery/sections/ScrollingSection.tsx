import { Box, FocusedSheet, ScrollView, Text } from '@ledgora/design-kit';
import { useState } from 'react';
import { Button } from '#components/button';
import { Sample } from '../Sample';

const days = Array.from({ length: 31 }, (_, day) => day + 1);

const Days = () =>
  days.map((day) => (
    <Text key={day} variant="body-md" padding="300">
      March {day}
    </Text>
  ));

export function ScrollingSection() {
  const [isOpen, setOpen] = useState(false);
  return (
    <Box gap="600">
      <Sample name="with a shadow once it has been scrolled">
        <Box height={180} backgroundColor="bg-surface">
          <ScrollView shadow tabIndex={0}>
            <Days />
          </ScrollView>
        </Box>
      </Sample>
      <Sample name="across">
        <ScrollView horizontal tabIndex={0}>
          <Days />
        </ScrollView>
      </Sample>
      <Button onPress={() => setOpen(true)}>Choose a day</Button>
      <FocusedSheet visible={isOpen} title="March" onDismiss={() => setOpen(false)}>
        <ScrollView tabIndex={0}>
          <Days />
        </ScrollView>
      </FocusedSheet>
    </Box>
  );
}
ScrollingSection.title = 'Scrolling';
