import { KitTestRoot } from '@ledgora/design-kit/testing';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { TextFieldLarge } from './TextFieldLarge';

test('a screen reader hears the error also where a value or a placeholder hides the label', () => {
  const field = (value: string, placeholder?: string) => (
    <KitTestRoot>
      <TextFieldLarge
        label="Routing number"
        value={value}
        placeholder={placeholder}
        error="Too short"
        hint="Nine digits"
      />
    </KitTestRoot>
  );
  render(field('0210'));
  expect(screen.getByHintText('Routing number, Too short, Nine digits')).toBeOnTheScreen();
  screen.rerender(field(''));
  expect(screen.getByHintText('Nine digits')).toBeOnTheScreen();
  screen.rerender(field('', 'Routing number'));
  expect(screen.getByHintText('Too short, Nine digits')).toBeOnTheScreen();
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
