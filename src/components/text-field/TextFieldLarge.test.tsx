import { KitTestRoot } from '@ledgora/design-kit/testing';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { TextFieldLarge } from './TextFieldLarge';

test('a field with a value repeats its label and error in the hint for screen readers', () => {
  const field = (value: string) => (
    <KitTestRoot>
      <TextFieldLarge label="Routing number" value={value} error="Too short" hint="Nine digits" />
    </KitTestRoot>
  );
  render(field('0210'));
  expect(screen.getByHintText('Routing number, Too short, Nine digits')).toBeOnTheScreen();
  screen.rerender(field(''));
  expect(screen.getByHintText('Nine digits')).toBeOnTheScreen();
});

test('a screen gets the field once, not at every keystroke', () => {
  let timesGiven = 0;
  function Form() {
    const [name, setName] = useState('');
    return (
      <TextFieldLarge
        label="Name"
        value={name}
        onChange={setName}
        inputRef={() => {
          timesGiven += 1;
        }}
      />
    );
  }
  render(
    <KitTestRoot>
      <Form />
    </KitTestRoot>,
  );
  fireEvent.changeText(screen.getByLabelText('Name'), 'H');
  fireEvent.changeText(screen.getByLabelText('Name'), 'Ha');
  expect(timesGiven).toBe(1);
});
