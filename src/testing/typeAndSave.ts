import { act, fireEvent, screen } from '@testing-library/react-native';

/**
 * Types a text and saves it as a busy phone reports it: the last key and the press come together, before the app is drawn
 * again. Without the name of a button, the keyboard's return key saves.
 */
export async function typeAndSave(label: string | RegExp, text: string, button?: string) {
  const field = await screen.findByLabelText(label);
  await fireEvent.changeText(field, text.slice(0, -1));
  const saving = button && (await screen.findByRole('button', { name: button }));
  await act(async () => {
    fireEvent.changeText(field, text);
    if (saving) fireEvent.press(saving);
    else fireEvent(field, 'submitEditing', { nativeEvent: { text } });
  });
}
