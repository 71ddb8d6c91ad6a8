import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { KitTestRoot } from '../testRoot';
import { FastImageBox } from './FastImageBox';

const photo = (uri: string, onError?: () => void) => (
  <KitTestRoot>
    <FastImageBox
      testID="photo"
      source={{ uri }}
      width={40}
      height={40}
      borderRadius="medium"
      showPlaceholder
      onError={onError}
    />
  </KitTestRoot>
);

test('the placeholder is shown until the image has loaded or failed, and again for the next image', () => {
  const failed = jest.fn();
  const view = render(photo('a'));
  const parts = () => screen.getByTestId('photo').children.length;
  const image = () => screen.UNSAFE_getByType(Image);
  expect(parts()).toBe(2);
  fireEvent(image(), 'load');
  expect(parts()).toBe(1);

  view.rerender(photo('b', failed));
  expect(parts()).toBe(2);
  fireEvent(image(), 'error');
  expect(parts()).toBe(1);
  expect(failed).toHaveBeenCalledTimes(1);
});
