import { deviceSimulator } from '@ledgora/platform';
import { WebView } from '@ledgora/platform/components';
import { render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';

function CardNumbers() {
  const [isReady, setReady] = useState(false);
  return (
    <>
      <Text>{isReady ? 'Numbers' : 'Loading'}</Text>
      <WebView
        isolated
        source={{ url: 'https://cards.ledgora.localhost/secret' }}
        onMessage={({ text }) => text === 'ready' && setReady(true)}
      />
    </>
  );
}

test("a screen hears its page, which the screen's test plays", async () => {
  await render(<CardNumbers />);
  const page = await waitFor(() => deviceSimulator.webViews.page('/secret'));
  screen.getByText('Loading');
  page.post('ready');
  await screen.findByText('Numbers');
});
