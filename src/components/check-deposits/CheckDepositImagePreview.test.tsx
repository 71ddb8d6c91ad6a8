import { KitTestRoot } from '@ledgora/design-kit/testing';
import { fireEvent, render, screen } from '@testing-library/react-native';
import {
  CheckDepositImagePreview,
  type CheckDepositImagePreviewProps,
} from './CheckDepositImagePreview';

const retake = jest.fn();
const preview = (props: Partial<CheckDepositImagePreviewProps> = {}) => (
  <CheckDepositImagePreview
    testID="check"
    frontImageTestID="front"
    backImageTestID="back"
    frontImage={{ originalUrl: 'file:///front.jpg', smallUrl: 'https://files.example/small' }}
    backImage={{ originalUrl: 'file:///back.jpg' }}
    cameraButton={{ accessibilityLabel: 'Retake', onPress: retake }}
    {...props}
  />
);
const photo = (side: string) => screen.getByTestId(side, { includeHiddenElements: true });

test('photos can be taken again, but not while they are being sent', async () => {
  await render(preview(), { wrapper: KitTestRoot });
  expect([photo('front').props.source.uri, photo('back').props.source.uri]).toEqual([
    'https://files.example/small',
    'file:///back.jpg',
  ]);
  await fireEvent.press(screen.getByRole('button', { name: 'Retake' }));
  expect(retake).toHaveBeenCalledTimes(1);

  await screen.rerender(preview({ uploading: true }));
  screen.getByText('Uploading');
  expect(screen.queryByRole('button')).not.toBeOnTheScreen();
  await screen.rerender(preview({ uploading: true, uploadingLabel: 'One moment' }));
  screen.getByText('One moment');
});

test.each(['front', 'back'])(
  'a check whose %s photo is lost is not shown, but can be photographed again',
  async (side) => {
    await render(preview(), { wrapper: KitTestRoot });
    await fireEvent(photo(side), 'error');
    screen.getByRole('button', { name: 'Retake' });
    await screen.rerender(preview({ cameraButton: undefined }));
    expect(screen.queryByTestId('check')).not.toBeOnTheScreen();
  },
);
