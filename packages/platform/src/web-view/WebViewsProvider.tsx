import { type PropsWithChildren, useLayoutEffect, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Portal, PortalHost, PortalProvider } from 'react-native-teleport';
import { useDeviceValue } from '../deviceValue';
import { addContainer, placements, tellDrawn } from './placement';
import { StillPage } from './StillPage';
import { WebView } from './WebView';

const hostName = (tag: number | undefined) => (tag === undefined ? undefined : `web-view-${tag}`);

/** Keeps the live web views, around all screens that may show one. */
export function WebViewsProvider({ children }: PropsWithChildren) {
  return (
    <PortalProvider>
      {children}
      <LiveWebViews />
    </PortalProvider>
  );
}

function LiveWebViews() {
  const { views } = useDeviceValue(placements);
  useLayoutEffect(tellDrawn);
  return (
    <View
      style={styles.parking}
      pointerEvents="none"
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      {views.map(({ id, tag, opacity, props, onReady }) => (
        <Portal key={id} hostName={hostName(tag)} style={styles.fill}>
          <View style={[styles.fill, { opacity }]} pointerEvents="auto">
            <WebView {...props} ref={onReady} />
          </View>
        </Portal>
      ))}
    </View>
  );
}

interface ContainerProps {
  style?: ViewStyle;
  testID?: string;
  /** Something lies over the page, so screen readers don't read it. */
  isCovered?: boolean;
  /** Receives the tag by which a web view can be moved into this container, after each layout. */
  onLayout?(tag: number): void;
}

let lastTag = 0;

/** An empty box into which a live web view can be moved. */
export function MobileBridgeTransportableView({
  style,
  testID,
  isCovered = false,
  onLayout,
}: ContainerProps) {
  const [tag] = useState(() => ++lastTag);
  useLayoutEffect(() => addContainer(tag), [tag]);
  const picture = useDeviceValue(placements).pictures[tag];
  return (
    <View
      style={style}
      testID={testID}
      // Otherwise a phone would take the web view out of the window whenever `isCovered` changes.
      collapsable={false}
      aria-hidden={isCovered}
      importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
      onLayout={() => onLayout?.(tag)}
    >
      <PortalHost name={`web-view-${tag}`} style={styles.fill} />
      {picture && <StillPage {...picture} />}
    </View>
  );
}

const fill = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;
const styles = StyleSheet.create({
  fill,
  // As large as a screen and within the window: browsers stop drawing pages anywhere else.
  parking: { ...fill, zIndex: -1, opacity: 0, visibility: 'hidden' } as ViewStyle,
});
