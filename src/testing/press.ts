import { fireEvent, screen } from '@testing-library/react-native';
// biome-ignore lint/plugin: finds fields of any kind
import { ScrollView, TextInput } from 'react-native';

/** Presses the button of this name once it is there. */
export async function press(name: string | RegExp) {
  const button = await screen.findByRole('button', { name });
  for (let view = button.parent; view; view = view.parent) {
    const takesFirstPress = view.type === ScrollView && !view.props.keyboardShouldPersistTaps;
    if (takesFirstPress && view.findAllByType(TextInput).length > 0)
      throw new Error(
        `Without keyboardShouldPersistTaps, the first press on "${name}" only closes the keyboard`,
      );
  }
  await fireEvent.press(button);
}
