import {
  Box,
  FocusedSheet,
  HtmlText,
  OverlayTray,
  OverlayTrayOptionList,
  Text,
} from '@ledgora/design-kit';
import { useRef, useState } from 'react';
import { type HostInstance, View } from 'react-native';
import { Button } from '#components/button';
import { Sample } from '../Sample';

const accounts = [
  { value: 'everyday', label: 'Everyday account' },
  { value: 'tax', label: 'Sales tax' },
  { value: 'savings', label: 'Savings for the second oven' },
];

export function OverlaysSection() {
  const [open, setOpen] = useState<'sheet' | 'origin' | 'tray'>();
  const origin = useRef<HostInstance>(null);
  const [selected, setSelected] = useState(['everyday']);
  const close = () => setOpen(undefined);
  return (
    <Box gap="600">
      <Button onPress={() => setOpen('sheet')}>Open sheet</Button>
      <Button onPress={() => setOpen('tray')}>Open tray</Button>
      <View ref={origin} collapsable={false}>
        <Button onPress={() => setOpen('origin')}>Open popover</Button>
      </View>
      <FocusedSheet
        visible={open === 'origin'}
        originRef={origin}
        title="Account name"
        onDismiss={close}
      >
        <Text variant="body" padding="400">
          On a large screen this stands beside its button.
        </Text>
      </FocusedSheet>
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
        {(['text', 'text-critical'] as const).map((color) => (
          <HtmlText
            key={color}
            variant="body"
            color={color}
            html='Fees are <b>waived</b> for <i>ACH</i>. Read the <a href="https://example.com">terms</a>.'
            onLinkPress={() => setOpen('sheet')}
          />
        ))}
      </Sample>
    </Box>
  );
}
OverlaysSection.title = 'Overlays';
