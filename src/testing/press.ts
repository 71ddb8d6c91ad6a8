import { fireEvent, screen } from '@testing-library/react-native';

/** Presses the button of this name once it is there. */
export const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
