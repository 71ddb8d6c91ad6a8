/*
 * Mounts the screenshot run: `installProbato` decides whether there is one and wraps
 * `ProbatoContainer` in the app's providers. The container follows the state from `useProbato`,
 * drawing either an empty view or the current test case, and passes the hook's other results on to
 * the test case as its reports. The same state feeds a status panel drawn on top.
 */
import { OnDeviceProbatoNativeModule } from '@ledgora/platform';
import { SafeAreaProvider } from '@ledgora/platform/components';
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SafeAreaBox, SafeAreaView } from '../layout/safeArea';
import type { ProbatoState } from './clients';
import { isProbatoRunning } from './idling';
import { ScreenshotTestContainer } from './ScreenshotTestContainer';
import { useProbato } from './useProbato';

export interface ProbatoContainerProps {
  /** Registers the test cases. */
  testLoader: () => void;
  /** A server chooses the test cases, not the phone. */
  useProbatoServer?: boolean;
}

/** Shows one test case after the other while their screenshots are taken. */
export function ProbatoContainer({ testLoader, useProbatoServer = true }: ProbatoContainerProps) {
  // The test case below is keyed by `testKey`, so a new key makes React mount a fresh
  // `ScreenshotTestContainer`, with no height or error left over from the last one.
  const { state, ...reports } = useProbato(testLoader, useProbatoServer);
  return (
    <View style={styles.fill}>
      <SafeAreaProvider>
        <SafeAreaView>
          <SafeAreaProvider>
            {state.name === 'idle' ? (
              <View style={styles.empty} />
            ) : (
              <ScreenshotTestContainer
                key={state.testKey}
                testName={state.testName}
                testOptions={state.testOptions}
                renderFunction={state.render}
                {...reports}
              />
            )}
          </SafeAreaProvider>
        </SafeAreaView>
      </SafeAreaProvider>
      <ProbatoStatusOverlay probatoState={state} />
    </View>
  );
}

const bottomEdge = ['bottom'] as const;

function ProbatoStatusOverlay({ probatoState }: { probatoState: ProbatoState }) {
  // TypeScript also narrows `probatoState` through this constant, which is why `testName` can be
  // read below.
  const isIdle = probatoState.name === 'idle';
  return (
    <View testID="probato-status" pointerEvents="none" style={StyleSheet.absoluteFill}>
      <SafeAreaBox edges={bottomEdge} style={styles.bottom}>
        <View style={styles.panel}>
          <View style={styles.row}>
            <Text style={styles.title}>{isIdle ? 'Idle' : 'Capturing'}</Text>
            <View style={[styles.dot, { backgroundColor: isIdle ? 'yellow' : 'red' }]} />
          </View>
          <Text numberOfLines={2} ellipsizeMode="tail" style={styles.name}>
            {isIdle ? '' : probatoState.testName}
          </Text>
        </View>
      </SafeAreaBox>
    </View>
  );
}

export interface ProbatoOptions {
  /** Returns the function that registers the test cases. */
  screenshotTestLoaderProvider: () => () => void;
  /** The providers that every test case needs. */
  appWrapper: ComponentType<{ children: ReactNode }>;
}

/** Returns the component that takes the screenshots; undefined when none are taken. */
export function installProbato({ screenshotTestLoaderProvider, appWrapper }: ProbatoOptions) {
  // Has to come first: when no screenshots are taken, the test loader is then not even asked for.
  if (!isProbatoRunning()) return undefined;
  const Wrapper = appWrapper;
  // Fetched once here, so every render hands the same function to the container.
  const testLoader = screenshotTestLoaderProvider();
  // A server is used just where the on-device module is missing.
  return () => (
    <Wrapper>
      <ProbatoContainer testLoader={testLoader} useProbatoServer={!OnDeviceProbatoNativeModule} />
    </Wrapper>
  );
}

/**
 * The panel's height is fixed, so it stays the same size for an empty name and for one of two
 * lines. The dot is a circle because its radius is half its side: 12 of 24.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  bottom: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  panel: {
    margin: 16,
    padding: 16,
    borderRadius: 16,
    height: 108,
    gap: 4,
    backgroundColor: 'rgba(0, 0, 0, 0.8)',
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: 24, fontWeight: 'bold', color: 'white' },
  dot: { width: 24, height: 24, borderRadius: 12 },
  name: { fontSize: 16, color: 'white' },
});
