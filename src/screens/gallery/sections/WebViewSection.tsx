import { Box, Text } from '@ledgora/design-kit';
import {
  MobileBridgeTransportableNativeModule,
  MobileBridgeTransportableView,
  openWebView,
  VendrixWebViewNativeModule,
  WebView,
  type WebViewCommands,
} from '@ledgora/platform/web-view';
import { useEffect, useRef, useState } from 'react';
import { Button } from '#components/button';
import { SegmentedButton } from '#components/segmented-button';
import { Sample } from '../Sample';

const source = { url: 'https://pages.ledgora.localhost/' };
const html = '<h1>A note</h1><script>ReactNativeWebView.postMessage("read")</script>';
const answers = [
  { value: 'follow', label: 'Follow links' },
  { value: 'stay', label: 'Stay' },
] as const;

/** A page with links of every kind, beside a list of the events that the app gets from it. */
export function WebViewSection() {
  const view = useRef<WebViewCommands>(null);
  const [answer, setAnswer] = useState<'follow' | 'stay'>('follow');
  const [events, setEvents] = useState<string[]>([]);
  const logEvent = (...words: unknown[]) => setEvents((known) => [words.join(' '), ...known]);

  return (
    <Box gap="600">
      <Sample name="a page">
        <Box flexDirection="row" flexWrap="wrap" gap="200">
          <Tool name="Back" onPress={() => view.current?.goBack()} />
          <Tool name="Forward" onPress={() => view.current?.goForward()} />
          <Tool name="Reload" onPress={() => view.current?.reload()} />
          <Tool name="Home" onPress={() => view.current?.load(source)} />
          <Tool name="Note" onPress={() => view.current?.load({ html })} />
          <Tool
            name="Title"
            onPress={() =>
              view.current?.evaluate('document.title').then((t) => logEvent('title', t))
            }
          />
        </Box>
        <SegmentedButton options={answers} selectedValue={answer} onChange={setAnswer} />
        <Box height={400} borderRadius="rounded-md" overflow="hidden">
          <WebView
            ref={view}
            source={source}
            onNavigate={(url) => {
              logEvent('asks', url);
              return answer === 'follow';
            }}
            onNewWindow={(url) => logEvent('window', url)}
            onDownload={({ url, mimeType }) => logEvent('file', url, mimeType)}
            onLoadStart={({ url }) => logEvent('starts', url)}
            onLoadEnd={({ url, status }) => logEvent('ends', url, status)}
            onLoadFailed={({ url, reason }) => logEvent('fails', url, reason)}
            onMessage={({ text, origin, isMainFrame }) =>
              logEvent(isMainFrame ? 'page' : 'frame', origin, 'says', text)
            }
          />
        </Box>
        <Box height={120} overflow="scroll" testID="events">
          {events.map((event, i) => (
            <Text key={events.length - i} variant="bodyMini">
              {event}
            </Text>
          ))}
        </Box>
      </Sample>
      <IsolatedView />
      <MovingView />
    </Box>
  );
}
WebViewSection.title = 'Web views';

function IsolatedView() {
  const [count, setCount] = useState(0);
  return (
    <Sample name="with cookies of its own" testID="isolated">
      <Tool name="Begin anew" onPress={() => setCount(count + 1)} />
      <Box height={160}>
        <WebView key={count} isolated transparent source={source} />
      </Box>
    </Sample>
  );
}

/** One live web view that moves between two places. A snapshot covers its former place. */
function MovingView() {
  const [view, setView] = useState<ReturnType<typeof openWebView>>();
  useEffect(() => {
    const opened = openWebView({ source });
    setView(opened);
    return opened.close;
  }, []);
  const tags = useRef<number[]>([]);
  const [place, setPlace] = useState(0);
  const [isShown, setShown] = useState(true);
  const move = async () => {
    const [from = 0, to = 0] = place ? tags.current.toReversed() : tags.current;
    await MobileBridgeTransportableNativeModule.takeSnapshot(from);
    await MobileBridgeTransportableNativeModule.transport(from, to);
    await MobileBridgeTransportableNativeModule.removeSnapshot(to);
    setPlace(1 - place);
  };
  return (
    <Sample name="a live view that moves">
      <Box flexDirection="row" gap="200">
        <Tool name="Move" onPress={move} />
        <Tool
          name={isShown ? 'Close its screen' : 'Open a screen'}
          onPress={() => setShown(!isShown)}
        />
      </Box>
      {view &&
        isShown &&
        [0, 1].map((i) => (
          <Box key={i} height={360} testID={`place ${i}`}>
            <MobileBridgeTransportableView
              style={{ flex: 1 }}
              onLayout={(tag) => {
                tags.current[i] = tag;
                if (i === place) void VendrixWebViewNativeModule.transport(view.id, tag);
              }}
            />
          </Box>
        ))}
    </Sample>
  );
}

const Tool = ({ name, onPress }: { name: string; onPress: () => void }) => (
  <Button size="small" fullWidth={false} emphasis="medium" onPress={onPress}>
    {name}
  </Button>
);
