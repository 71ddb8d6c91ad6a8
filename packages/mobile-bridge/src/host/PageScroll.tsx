import { RefreshControl } from '@ledgora/platform/components';
import { type ComponentRef, type ReactNode, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { leaveUnaskedScript } from '../navigation/pageScripts';
import type { MobileBridgeClient } from '../types/members';

interface PageScrollProps {
  client: MobileBridgeClient;
  isLocked?: boolean;
  canScroll: boolean;
  canRefresh: boolean;
  isAtTop: boolean;
  isRefreshing: boolean;
  children: ReactNode;
}

/** The page scrolls itself; its container adds pull-to-refresh. */
export function PageScroll(props: PageScrollProps) {
  const { client, isLocked, canScroll, canRefresh, isAtTop, isRefreshing, children } = props;
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const [width, setWidth] = useState<number>();

  async function refresh() {
    const { flowManager } = client;
    const { screenManager } = flowManager;
    if (screenManager.mobileBridgeStack?.peek()?.dirty) {
      const staysAsItIs = await flowManager.handleUnsavedChanges();
      scroll.current?.scrollTo({ y: 0, animated: true });
      if (staysAsItIs) return;
      screenManager.clearContextualSaveBar();
      client.injectJavaScript(leaveUnaskedScript);
    }
    await screenManager.takeSnapshot();
    client.reload();
  }

  return (
    <ScrollView
      ref={scroll}
      testID="mobile-bridge-scroll-view"
      style={styles.fill}
      contentContainerStyle={[styles.page, isLocked && { width }]}
      onLayout={({ nativeEvent }) => isLocked && setWidth(nativeEvent.layout.width)}
      scrollEnabled={canScroll}
      bounces={false}
      alwaysBounceVertical={false}
      alwaysBounceHorizontal={!isLocked}
      directionalLockEnabled={isLocked}
      keyboardShouldPersistTaps="handled"
      refreshControl={
        canRefresh ? (
          <RefreshControl
            refreshing={isRefreshing}
            enabled={isAtTop && canScroll}
            onRefresh={() => void refresh()}
          />
        ) : undefined
      }
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flexGrow: 1 },
});
