import {
  Box,
  Cell,
  CellAccessory,
  Checkbox,
  CheckboxIcon,
  Collapsible,
  Illustration,
  List,
  NavigationCell,
  RadioButton,
  RadioButtonIcon,
  Text,
} from '@ledgora/design-kit';
import { useState } from 'react';
import Svg, { Path } from 'react-native-svg';
import { nothing, Sample } from '../Sample';

const states = [false, true, 'indeterminate'] as const;
const drawing =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 6 4"><path fill="#8fd3b6" d="M0 0h6v4H0z"/><path fill="#12312b" d="m0 4 2-3 2 3 1-1 1 1z"/></svg>';
const picture = { uri: `data:image/svg+xml;base64,${btoa(drawing)}` };

const Hill = ({ width, height }: { width?: number; height?: number }) => (
  <Svg viewBox="0 0 6 4" width={width} height={height}>
    <Path d="m0 4 2-3 2 3 1-1 1 1z" fill="#0a7d5a" />
  </Svg>
);

export function CellsSection() {
  return (
    <Box gap="600">
      <Marks />
      <Schedules />
      <Cells />
      <Choices />
      <LongList />
      <Sample name="illustrations: an address, a drawing, stretched">
        <Illustration source={picture.uri} />
        <Illustration source={Hill} width={60} height={40} />
        <Illustration source={Hill} width="stretch" height={40} />
      </Sample>
    </Box>
  );
}
CellsSection.title = 'Cells';

const Marks = () => (
  <Sample name="marks, the second row disabled">
    {[false, true].map((disabled) => (
      <Box key={String(disabled)} flexDirection="row" gap="400">
        {states.map((checked) => (
          <CheckboxIcon key={String(checked)} checked={checked} disabled={disabled} />
        ))}
        <RadioButtonIcon disabled={disabled} />
        <RadioButtonIcon checked disabled={disabled} />
        <RadioButtonIcon checked disabled={disabled} color="icon-success" />
      </Box>
    ))}
  </Sample>
);

const schedules = [
  ['once', 'Once', undefined],
  ['weekly', 'Every week', 'On the day of the first payment'],
  ['monthly', 'Every month', 'On the last day of a month that is shorter'],
] as const;

function Schedules() {
  const [schedule, setSchedule] = useState<string>('once');
  return (
    <Sample name="radio buttons">
      <Box>
        {schedules.map(([value, label, helpText]) => (
          <RadioButton
            key={value}
            label={label}
            helpText={helpText}
            checked={schedule === value}
            onChange={() => setSchedule(value)}
          />
        ))}
        <RadioButton label="Every day" disabled onChange={nothing} />
      </Box>
    </Sample>
  );
}

const Cells = () => (
  <Sample name="cells">
    <Box>
      <NavigationCell title="Everyday account" label="·· 4821" onPress={nothing} />
      <Cell
        icon={{ type: 'bank' }}
        accessory={<CellAccessory.NavigationChevron />}
        onPress={nothing}
      >
        <Cell.Labels subtitle="3 accounts">Linked banks</Cell.Labels>
      </Cell>
      <Cell image={{ source: picture, borderRadius: 'medium' }} selected onPress={nothing}>
        <Cell.Labels subtitle="Selected">Harbor Roasters</Cell.Labels>
      </Cell>
      <Cell testOnlyPressed image={{ source: picture, size: 'small' }} onPress={nothing}>
        <Cell.Labels>Pressed</Cell.Labels>
      </Cell>
      <Cell disabled icon={{ type: 'lock', color: 'icon-disabled' }} onPress={nothing}>
        <Cell.Labels color="text-disabled">Disabled</Cell.Labels>
      </Cell>
      <Cell
        variant="tight"
        titleVariant="body-md/medium"
        accessory={<Text variant="body-md">$12.00</Text>}
        accessibleAccessory
      >
        <Cell.Labels>Tight, not to be pressed</Cell.Labels>
      </Cell>
      <Cell
        accessoryFlexDirection={null}
        accessory={<Text variant="body-md">Lindqvist & Söhne Kaffeerösterei</Text>}
        accessibleAccessory
      >
        <Cell.Labels>Recipient</Cell.Labels>
      </Cell>
    </Box>
  </Sample>
);

function Choices() {
  const [checked, setChecked] = useState<boolean | 'indeterminate'>('indeterminate');
  const [isOpen, setOpen] = useState(false);
  return (
    <Sample name="cells to choose by">
      <Box>
        <Cell
          checkbox={{ checked, onChange: setChecked, title: 'All accounts' }}
          accessibilityLabel="All accounts"
        >
          <Text variant="body-xs" color="text-secondary">
            Statements of each account
          </Text>
        </Cell>
        <Cell
          checkbox={{
            type: 'single-select',
            checked: isOpen,
            onChange: setOpen,
            title: 'Other dates',
          }}
        />
        <Cell disabled checkbox={{ checked: true, title: 'Disabled' }} />
        <Collapsible collapsed={!isOpen}>
          <Text variant="body-md" padding="400">
            Choose the first and the last day.
          </Text>
        </Collapsible>
        <Box padding="400" alignItems="flex-start">
          <Checkbox accessibilityLabel="By itself" checked={checked} onChange={setChecked} />
        </Box>
      </Box>
    </Sample>
  );
}

const payments = Array.from({ length: 500 }, (_, index) => `Payment ${index + 1}`);

const LongList = () => (
  <Sample name="500 cells">
    <Box height={400}>
      <List
        data={payments}
        renderItem={({ item }) => (
          <Cell
            accessibilityLabel={item}
            image={{ source: picture, borderRadius: 'medium' }}
            accessory={<CellAccessory.NavigationChevron label="$12.00" />}
            onPress={nothing}
          >
            <Cell.Labels subtitle="Harbor Roasters">{item}</Cell.Labels>
          </Cell>
        )}
      />
    </Box>
  </Sample>
);
