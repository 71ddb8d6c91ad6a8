import {
  Box,
  FocusedSheet,
  HtmlText,
  OverlayTray,
  OverlayTrayOptionList,
  Text,
} from '@ledgora/design-kit';
import { useState } from 'react';
import { Button } from '#components/button';
import { Sample } from '../Sample';

const accounts = [
  { value: 'everyday', label: 'Everyday account' },
  { value: 'tax', label: 'Sales tax' },
  { value: 'savings', label: 'Savings for the second oven' },
];

export function OverlaysSection() {
  const [open, setOpen] = useState<'sheet' | 'tray'>();
  const [selected, setSelected] = useState(['everyday']);
  const close = () => setOpen(undefined);
  return (
    <Box gap="600">
      <Button onPress={() => setOpen('sheet')}>Open sheet</Button>
      <Button onPress={() => setOpen('tray')}>Open tray</Button>
      <FocusedSheet visible={open === 'sheet'} title="Earnings rate" onDismiss={close}>
        <Text variant="body" padding="400">
          You earn 3.45% on every dollar, paid out each month.
        </Text>
      </FocusedSheet>
      <OverlayTray visible={open === 'tray'} title="From account" onDismiss={close}>
        <OverlayTrayOptionList
          options={accounts}
          selected={selected}
          onChange={(next) => {
            setSelected(next);
            close();
          }}
        />
      </OverlayTray>
      <Sample name="text with marks">
        <HtmlText variant="body" onLinkPress={() => {}}>
          {'Fees are <b>waived</b> for ACH. Read the <a href="https://example.com">terms</a>.'}
        </HtmlText>
      </Sample>
    </Box>
  );
}
OverlaysSection.title = 'Overlays';
