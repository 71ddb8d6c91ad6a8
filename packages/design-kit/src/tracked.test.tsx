import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import {
  CurrencyField,
  DatePicker,
  SearchBar,
  TextField,
  TextFieldPicker,
  TextInput,
} from './index';
import { KitTestRoot } from './testRoot';
import { InteractionTracking, type TrackedInteraction } from './tracking';

const nothing = () => {};

test('typed text is reported separately from the data that are analysed', async () => {
  jest.useFakeTimers();
  const seen: TrackedInteraction[] = [];
  const watcher = {
    processInteraction: (interaction: TrackedInteraction) => void seen.push(interaction),
    processNavigation: nothing,
  };
  render(
    <KitTestRoot>
      <InteractionTracking configuration={{ interactionWatchers: [watcher] }}>
        <TextField trackingName="Name" label="Name" onChange={nothing} />
        <CurrencyField trackingName="Income" label="Income" value="" onChange={nothing} />
        <TextInput
          trackingName="Note"
          accessibilityLabel="Note"
          textVariant="body-md"
          onChangeText={nothing}
        />
        <SearchBar trackingName="Search" query="" setQuery={nothing} />
        <TextFieldPicker
          trackingName="Tip"
          label="Tip"
          items={[{ value: '%', label: '%' }]}
          onChangeText={nothing}
          onChangeSelection={nothing}
        />
        <DatePicker trackingName="Birthday" title="Birthday" mode="date" onChange={nothing} />
      </InteractionTracking>
    </KitTestRoot>,
  );
  const fields = ['Name', 'Income', 'Note', 'Search', 'Tip'];
  for (const name of fields) fireEvent.changeText(screen.getByLabelText(name), '1987');
  fireEvent.press(screen.getAllByRole('button').at(-1) as never);
  await act(async () => deviceSimulator.dateDialogs.choose(new Date(1987, 3, 12)));
  act(() => jest.runAllTimers());
  jest.useRealTimers();

  expect(seen.map(({ componentName }) => componentName).sort()).toEqual(
    [...fields, 'Birthday'].sort(),
  );
  for (const { metadata, ...analysed } of seen) {
    expect(metadata?.eventDetailsSensitive).toContain('1987');
    expect(JSON.stringify(analysed)).not.toContain('1987');
  }
});
