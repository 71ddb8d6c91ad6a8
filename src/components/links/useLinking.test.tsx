import { KitTestRoot } from '@ledgora/design-kit/testing';
import { clipboard } from '@ledgora/platform';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ScreenStateProvider } from '#components/screen-state';
import { ToastProvider } from '#components/toasts';
import { useLinking } from './useLinking';

function Link({ url }: { url: string }) {
  const { openURL } = useLinking();
  return <Text onPress={() => openURL(url)}>Open</Text>;
}

test.each([
  ['copied', async () => {}, true],
  ['refused', () => Promise.reject(new Error('No clipboard')), false],
])('a link that opens nothing can be copied: %s', async (_name, setText, isConfirmed) => {
  const write = jest.spyOn(clipboard, 'setText').mockImplementation(setText);
  render(
    <KitTestRoot>
      <ScreenStateProvider>
        <ToastProvider>
          <Link url="javascript:alert(1)" />
        </ToastProvider>
      </ScreenStateProvider>
    </KitTestRoot>,
  );
  fireEvent.press(screen.getByText('Open'));
  fireEvent.press(await screen.findByText('Copy URL'));
  await waitFor(() => expect(write).toHaveBeenCalledWith('javascript:alert(1)'));
  await waitFor(() => expect(!!screen.queryByText('Link copied')).toBe(isConfirmed));
});
