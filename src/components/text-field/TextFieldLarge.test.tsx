import { KitTestRoot } from '@ledgora/design-kit/testing';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { TextFieldLarge } from './TextFieldLarge';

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
