import {
  ActionsFocusedSheet,
  ActionsFocusedSheetContent,
  Box,
  ContextMenuPickerCell,
  DropdownButton,
  OverlayTrayEnabledProvider,
  Popover,
  Text,
} from '@ledgora/design-kit';
import { useState } from 'react';
import { Button } from '#components/button';
import { nothing, Sample } from '../Sample';

const exports = [
  { content: 'Export as PDF', icon: 'download', onAction: nothing },
  { content: 'Send by email', icon: 'send', disabled: true, onAction: nothing },
  { content: 'Delete', icon: 'delete', destructive: true, onAction: nothing },
] as const;
const intervals = [
  { value: 'once', label: 'Once' },
  { value: 'weekly', label: 'Every week' },
  {
    value: 'monthly',
    label: 'Every month',
    submenu: [
      { value: 'first', label: 'On the first day' },
      { value: 'last', label: 'On the last day' },
    ],
  },
];
const intervalLabels: Record<string, string> = {
  once: 'Once',
  weekly: 'Every week',
  first: 'On the first day of the month',
  last: 'On the last day of the month',
};

export function MenusSection() {
  const [open, setOpen] = useState<'sheet' | 'tray' | 'popover'>();
  const [interval, setInterval] = useState('once');
  const [last, setLast] = useState('none');
  const close = () => setOpen(undefined);
  const sections = [
    {
      title: 'Payment',
      items: [
        { title: 'Pay again', icon: 'replay-outline', onPress: () => setLast('pay again') },
        {
          title: 'Share the receipt',
          subtitle: 'As a PDF',
          icon: 'share',
          accessoryIcon: 'external',
          onPress: () => setLast('share'),
        },
        { title: 'Change the amount', icon: 'edit', disabled: true, onPress: nothing },
      ],
    },
    {
      showDivider: true,
      items: [
        {
          title: 'Cancel the payment',
          icon: 'cancel',
          type: 'destructive',
          onPress: () => setLast('cancel'),
        },
      ],
    },
  ] as const;
  const content = (
    <ActionsFocusedSheetContent
      sections={sections}
      onActionPressed={(act) => {
        close();
        act();
      }}
    />
  );
  return (
    <Box gap="600">
      <Sample name={`last action: ${last}`}>
        <Button onPress={() => setOpen('sheet')}>Actions in a sheet</Button>
        <Button onPress={() => setOpen('tray')}>Actions in a tray</Button>
      </Sample>
      <ActionsFocusedSheet visible={open === 'sheet'} onDismiss={close}>
        {content}
      </ActionsFocusedSheet>
      <OverlayTrayEnabledProvider>
        <ActionsFocusedSheet visible={open === 'tray'} title="Coast Bakery" onDismiss={close}>
          {content}
        </ActionsFocusedSheet>
      </OverlayTrayEnabledProvider>
      <Sample name="buttons with a menu">
        {(['high', 'medium'] as const).map((emphasis) => (
          <DropdownButton
            key={emphasis}
            emphasis={emphasis}
            items={exports}
            onPress={nothing}
            dropdownAccessibilityLabel={`More exports, ${emphasis}`}
          >
            Export
          </DropdownButton>
        ))}
        <DropdownButton disabled items={exports} dropdownAccessibilityLabel="No exports">
          Export
        </DropdownButton>
        <Box alignItems="flex-start">
          <DropdownButton items={exports} dropdownAccessibilityLabel="More exports, at the edge">
            PDF
          </DropdownButton>
        </Box>
        <DropdownButton items={exports} dropdownAccessibilityLabel="More exports, long">
          Rechnungen und Kontoauszüge exportieren
        </DropdownButton>
      </Sample>
      <Popover
        active={open === 'popover'}
        label="Anything in a panel"
        onClose={close}
        contentHeight={80}
        activator={<Button onPress={() => setOpen('popover')}>Anything in a panel</Button>}
      >
        <Text variant="body-md" padding="400">
          It opens where there is room.
        </Text>
      </Popover>
      <Sample name="cells that open the system's menu">
        <ContextMenuPickerCell
          label="Repeat"
          subtitle={intervalLabels[interval]}
          icon="replay-outline"
          items={intervals}
          selectedValue={interval}
          onSelect={({ value }) => setInterval(value)}
        />
        <ContextMenuPickerCell label="Not now" icon="lock" disabled onSelect={nothing} />
      </Sample>
    </Box>
  );
}
MenusSection.title = 'Menus';
