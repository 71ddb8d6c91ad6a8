import {
  Box,
  ColorPickerLauncher,
  ColorPreview,
  DatePicker,
  DropdownPicker,
  SearchBar,
  Text,
  TextFieldPicker,
  useDebounce,
  useLocalizeFilterableDateRange,
} from '@ledgora/design-kit';
import { useState } from 'react';
import { nothing, Sample } from '../Sample';

const itemsOf = (names: string) => names.split(', ').map((label) => ({ value: label, label }));
const kinds = itemsOf('Café, Bakery, Restaurant');
const sections = [
  {
    title: 'Close by',
    items: itemsOf('Maine, Massachusetts, New Hampshire, Rhode Island, Vermont'),
  },
  { title: 'Others', items: itemsOf('California, New York, North Carolina, Texas, Washington') },
];
const months = itemsOf(
  'January, February, March, April, May, June, July, August, September, October, November, December, None',
);
const units = [
  { value: 'usd', label: 'USD', accessibilityLabel: 'US dollars' },
  { value: 'percent', label: '%', accessibilityLabel: 'Per cent' },
];
const noon = new Date(2026, 2, 4, 12, 30);
const march = { from: new Date(2026, 2, 1), until: new Date(2026, 2, 31) };

export function PickersSection() {
  const [kind, setKind] = useState('');
  const [state, setState] = useState('Maine');
  const [month, setMonth] = useState('');
  const [date, setDate] = useState<Date | undefined>(noon);
  const [tip, setTip] = useState('');
  const [unit, setUnit] = useState('usd');
  const [query, setQuery] = useState('');
  const searched = useDebounce(query);
  const localizeRange = useLocalizeFilterableDateRange();
  const [color, setColor] = useState<string | null>('#0062FE');
  return (
    <Box gap="600">
      <Sample name="a few items, many, and many in sections" gap="300">
        <DropdownPicker
          label="Kind of business"
          optional
          showClearButton
          items={kinds}
          selected={kind}
          onChange={({ value }) => setKind(value)}
        />
        <DropdownPicker
          label="Month"
          items={months}
          selected={month}
          helperText="In which the year begins"
          onChange={({ value }) => setMonth(value)}
        />
        <DropdownPicker
          label="State"
          showClearButton
          sections={sections}
          selected={state}
          onChange={({ value }) => setState(value)}
        />
        <DropdownPicker label="Kind" items={kinds} error="Choose one" onChange={nothing} />
        <DropdownPicker label="Kind" items={kinds} disabled onChange={nothing} />
      </Sample>
      <Sample name="dates" gap="300">
        {(['date', 'time', 'date-time'] as const).map((mode) => (
          <DatePicker key={mode} title={`By ${mode}`} mode={mode} value={date} onChange={setDate} />
        ))}
        <DatePicker
          title="Within March"
          mode="date"
          value={date}
          minimumDate={march.from}
          maximumDate={march.until}
          error="The books of April are open"
          onChange={setDate}
        />
        <Text variant="body-md">{localizeRange(march)}</Text>
      </Sample>
      <Sample name="an amount and its unit" gap="300">
        <TextFieldPicker
          label="Tip"
          placeholder="0"
          value={tip}
          onChangeText={setTip}
          items={units}
          selected={unit}
          onChangeSelection={({ value }) => setUnit(value)}
          pickerAccessibilityLabel="Unit"
        />
        <TextFieldPicker
          placeholder="Without a label"
          items={units}
          error="Too much"
          onChangeText={nothing}
          onChangeSelection={nothing}
          pickerAccessibilityLabel="Unit"
        />
        <TextFieldPicker
          label="Fixed"
          value="15"
          disabled
          items={units}
          selected="percent"
          onChangeText={nothing}
          onChangeSelection={nothing}
          pickerAccessibilityLabel="Unit"
        />
      </Sample>
      <Sample name="search">
        <SearchBar
          query={query}
          setQuery={setQuery}
          autofocusSearch={false}
          showCancel
          searchActions={[{ type: 'filter', accessibilityLabel: 'Filter', onPress: nothing }]}
        />
        <SearchBar
          query={query}
          setQuery={setQuery}
          placeholder="Between buttons"
          autofocusSearch={false}
          leftActions={[{ type: 'menu', accessibilityLabel: 'Menu', onPress: nothing }]}
          rightActions={[{ type: 'share', accessibilityLabel: 'Share', onPress: nothing }]}
        />
        <Text variant="body-md">Once nobody types any more: {searched || 'all'}</Text>
      </Sample>
      <Sample name="a colour, and none" alignItems="flex-start">
        <ColorPickerLauncher initialColor={color} onChange={setColor} />
        <ColorPreview color="#0062F" isValid={false} />
      </Sample>
    </Box>
  );
}
PickersSection.title = 'Pickers';
