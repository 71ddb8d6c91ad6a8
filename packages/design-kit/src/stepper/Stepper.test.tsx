/*
 * Presses the buttons of a Stepper driven by useStepper and checks the number shown after each
 * press.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { KitTestRoot } from '../testRoot';
import { Stepper, useStepper } from './Stepper';

test('steps stop at the limits, even if a limit is between two steps', () => {
  const Copies = () => <Stepper {...useStepper({ initial: 4, min: 1, max: 9, step: 4 })} />;
  render(<Copies />, { wrapper: KitTestRoot });
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
  // From 8, a full step would give 12 and stops at 9; from 5, it reaches 1 exactly.
  for (const [name, shown] of [
    ['Increase', '8'],
    ['Increase', '9'],
    ['Increase', '9'],
    ['Decrease', '5'],
    ['Decrease', '1'],
    ['Decrease', '1'],
  ] as const) {
    press(name);
    expect(screen.getByText(shown)).toBeVisible();
  }
});
