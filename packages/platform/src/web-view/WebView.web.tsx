import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { View } from 'react-native';
import { BrowserFrame } from './BrowserFrame';
import { SimulatedWebView } from './SimulatedWebView';
import { playPages } from './simulatedPages';
import type { WebViewProps } from './WebView';

export function WebView(props: WebViewProps) {
  const { ref, source, style, isolated, transparent, scrolls = true } = props;
  const [view] = useState(() => new SimulatedWebView());
  const element = useRef<HTMLIFrameElement>(null);
  useLayoutEffect(() => {
    view.props = props;
  });
  useImperativeHandle(ref, () => view, [view]);
  useLayoutEffect(() => {
    if (!element.current) return playPages(view);
    const frame = new BrowserFrame(element.current, view);
    return () => frame.close();
  }, [view]);

  const load = useEffectEvent(() => source && view.load(source));
  const address = JSON.stringify(source);
  useEffect(() => {
    if (address) load();
  }, [address]);

  return (
    <View style={[{ flex: 1 }, style]}>
      {typeof document !== 'undefined' && (
        <iframe
          ref={element}
          scrolling={scrolls ? undefined : 'no'}
          {...(isolated && { credentialless: '' })}
          style={{
            flex: 1,
            width: '100%',
            border: 0,
            background: transparent ? 'none' : '#fff',
            colorScheme: 'light',
            // Otherwise a double click on the link that opens the page would select all of it.
            userSelect: 'none',
          }}
        />
      )}
    </View>
  );
}
