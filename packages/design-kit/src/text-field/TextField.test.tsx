import { deviceSimulator, keyboard, type TextInputInstance } from '@ledgora/platform';
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentProps, createRef, useState } from 'react';
import { KitTestRoot } from '../testRoot';
import { CurrencyField } from './CurrencyField';
import { TextField } from './TextField';
import { TextInput } from './TextInput';

const field = (props: ComponentProps<typeof TextField>) => (
  <KitTestRoot>
    <TextField accessibilityLabel="Name" {...props} />
  </KitTestRoot>
);
const input = () => screen.getByLabelText('Name');

test.each([
  ['a label leaves no room for it', { label: 'Name' }, ''],
  ['a prefix lifts the label', { label: 'Name', prefix: '$' }, '0.00'],
  ['no label', {}, '0.00'],
])('the placeholder: %s', (_, props, shown) => {
  render(field({ placeholder: '0.00', ...props }));
  expect(input().props.placeholder).toBe(shown);
});

test('an error replaces the helper text, even without a text of its own', () => {
  const view = render(field({ helperText: 'Nine digits' }));
  expect(screen.getByText('Nine digits')).toBeVisible();
  view.rerender(field({ helperText: 'Nine digits', error: true }));
  expect(screen.queryByText('Nine digits')).not.toBeOnTheScreen();
  view.rerender(field({ helperText: 'Nine digits', error: 'Two are missing' }));
  expect(screen.getByText('Two are missing')).toBeVisible();
});

test('a field with a value repeats its label and error in the hint for screen readers', () => {
  const view = render(field({ value: 'H', error: 'Too short' }));
  expect(input()).toHaveProp('accessibilityHint', 'Name, Too short');
  view.rerender(field({ value: '', error: 'Too short' }));
  expect(input()).not.toHaveProp('accessibilityHint');
});

test("a field that isn't editable accepts no text", () => {
  const onChange = jest.fn();
  const view = render(field({ value: 'Harbor', onChange, editable: false }));
  fireEvent.changeText(input(), 'Harbor Coffee');
  expect(onChange).not.toHaveBeenCalled();
  view.rerender(field({ value: 'Harbor', onChange }));
  fireEvent.changeText(input(), 'Harbor Coffee');
  expect(onChange.mock.calls).toEqual([['Harbor Coffee']]);
});

test('a field that the app focuses opens the keyboard, and takes it along when it goes away', () => {
  const instance = createRef<TextInputInstance>();
  const view = render(<TextInput ref={instance} textVariant="body" />, { wrapper: KitTestRoot });
  const open = jest.spyOn(keyboard, 'open');
  instance.current?.focus();
  expect(open).toHaveBeenCalledWith(instance.current);
  const blur = jest.spyOn(instance.current as TextInputInstance, 'blur');
  view.unmount();
  expect(blur).toHaveBeenCalled();
});

test.each([
  ['the app focuses it', (field: TextInputInstance) => field.focus(), [[16, 16], 'focus']],
  ['Tab leads to it', () => {}, [[16, 16]]],
  [
    'it is pressed, which places the cursor',
    (field: TextInputInstance) => {
      fireEvent.press(input());
      field.focus();
    },
    ['focus'],
  ],
])('a long text shows its beginning until %s', (_, use, expected) => {
  jest.useFakeTimers();
  const instance = createRef<TextInputInstance>();
  render(
    <TextInput
      ref={instance}
      textVariant="body"
      accessibilityLabel="Name"
      value="Rancho Cucamonga"
    />,
    { wrapper: KitTestRoot },
  );
  const field = instance.current as TextInputInstance;
  // A letter that is typed right after the focus belongs behind the text, so the order counts.
  const done: unknown[] = [];
  jest.spyOn(field, 'setSelection').mockImplementation((...at) => void done.push(at));
  jest.spyOn(keyboard, 'open').mockImplementation(() => void done.push('focus'));
  expect(input()).toHaveProp('selection', { start: 0, end: 0 });
  use(field);
  fireEvent(input(), 'focus');
  jest.runAllTimers();
  expect(done).toEqual(expected);
  // From now on, the user places the cursor.
  expect(input().props.selection).toBeUndefined();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test("the field gets the focus after the screen's transition, with the cursor at the end", () => {
  jest.useFakeTimers();
  let arrive = () => {};
  const navigation = {
    addListener: (type: string, listener: () => void) => {
      if (type === 'transitionEnd') arrive = listener;
      return () => {};
    },
  };
  render(
    <NavigationContext value={navigation as never}>
      {field({ value: 'Harbor', focused: true })}
    </NavigationContext>,
  );
  fireEvent(input(), 'selectionChange', { nativeEvent: { selection: { start: 0, end: 0 } } });
  act(() => jest.advanceTimersByTime(2000));
  expect(input().props.selection).toBeUndefined();
  act(() => arrive());
  act(() => jest.advanceTimersByTime(2000));
  expect(input().props.selection).toEqual({ start: 6, end: 6 });
  jest.useRealTimers();
});

test.each(['en', 'de', 'fa'])('cents are typed with the separator of a phone in %s', (locale) => {
  deviceSimulator.locales.set([locale]);
  const onChange = jest.fn();
  render(
    <KitTestRoot>
      <CurrencyField label="Name" value="7.2" onChange={onChange} />
    </KitTestRoot>,
  );
  fireEvent.changeText(input(), `${input().props.value}5`);
  expect(onChange).toHaveBeenCalledWith('7.25');
  deviceSimulator.reset();
});

describe.each([
  ['.', ','],
  [',', '.'],
])('on a phone that writes cents behind "%s"', (decimalSeparator, groupingSeparator) => {
  /** Tables are written as Americans write. */
  const here = (text: string) =>
    text.replace(/[.,]/g, (sign) => (sign === '.' ? decimalSeparator : groupingSeparator));
  let setAmount: (amount: string) => void;
  function Amount() {
    const [value, setValue] = useState('');
    setAmount = setValue;
    return <CurrencyField label="Name" value={value} onChange={setValue} />;
  }
  const type = (text: string) => {
    for (const character of here(text))
      fireEvent.changeText(input(), input().props.value + character);
  };
  beforeEach(() => {
    deviceSimulator.numberFormat.set({ decimalSeparator, groupingSeparator });
    render(<Amount />, { wrapper: KitTestRoot });
  });
  afterEach(() => deviceSimulator.reset());

  test.each([
    ['1,200', '', '1200'],
    ['1,20', '', '1.20'],
    ['1.200', '', '1.20'],
    ['1,234,567.89', '', '1234567.89'],
    ['1,2', '1.255', '1.2'],
    ['1,2', '1,255', '1255'],
    ['1.2', '1,255', '1255'],
  ])('typing "%s" and pasting "%s" over it gives %s', (text, pasted, amount) => {
    type(text);
    if (pasted) fireEvent.changeText(input(), here(pasted));
    expect(input().props.value).toBe(here(amount));
  });

  test('the user can go on typing an amount that the page has set', () => {
    type('1,2');
    act(() => setAmount('1.5'));
    type('55');
    expect(input().props.value).toBe(here('1.55'));
  });
});
