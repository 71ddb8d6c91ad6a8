import { backButton } from './simulatedBackButton';

test('a handler that is removed twice takes no other one with it', () => {
  const ask = jest.fn(() => true);
  backButton.onPress(ask);
  const remove = backButton.onPress(() => true);
  remove();
  remove();
  backButton.press();
  expect(ask).toHaveBeenCalled();
});
