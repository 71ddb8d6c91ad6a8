// A small app with only the root stack and the device layer, so that their tests don't depend on
// the real app's screens.
import {
  alert,
  appState,
  deviceSimulator,
  fontScale,
  http,
  keyboard,
  locales,
  numberFormat,
  permissions,
  reduceMotion,
  timeZone,
  useDeviceValue,
  windowSize,
} from '@ledgora/platform';
import {
  FocusedSheetView,
  ModalWindow,
  RefreshControl,
  SafeAreaProvider,
} from '@ledgora/platform/components';
import { createStack } from '@ledgora/platform/stack';
import {
  createNavigationContainerRef,
  NavigationContainer,
  usePreventRemove,
} from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { AppRegistry, Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

const Stack = createStack();
const ref = createNavigationContainerRef<any>();
const events: string[] = [];
Object.assign(globalThis, { deviceSimulator, navigation: ref, events });

const Button = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Pressable role="button" onPress={onPress} style={{ padding: 16 }}>
    <Text style={{ color: '#3b5bdb', fontWeight: '600' }}>{title}</Text>
  </Pressable>
);

function useEvents(navigation: any, name: string) {
  useEffect(() => {
    const types = ['transitionStart', 'transitionEnd', 'sheetDetentChange', 'gestureCancel'];
    const ends = types.map((type) =>
      navigation.addListener(type, ({ data }: any) =>
        events.push(
          [name, type, data?.closing ?? data?.index].filter((x) => x !== undefined).join(' '),
        ),
      ),
    );
    return () => ends.forEach((end) => end());
  }, [navigation, name]);
}

function Base({ navigation }: any) {
  const [refreshing, setRefreshing] = useState(false);
  const refresh = () => {
    events.push('refresh');
    setRefreshing(true);
    setTimeout(() => setRefreshing(false), 500);
  };
  return (
    <ScrollView refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}>
      <Text style={{ padding: 16, fontSize: 28 }}>Base here</Text>
      {['Card', 'Full', 'Sheet', 'Fitted', 'Guarded', 'Clear'].map((name) => (
        <Button key={name} title={`Open ${name}`} onPress={() => navigation.navigate(name)} />
      ))}
      {Array.from({ length: 30 }, (_, row) => (
        <Text key={row} style={{ padding: 16, borderTopWidth: 1, borderColor: '#e6e6ee' }}>
          Row {row}
        </Text>
      ))}
    </ScrollView>
  );
}

function Plain({ navigation, route }: any) {
  useEvents(navigation, route.name);
  const [menu, setMenu] = useState(false);
  const [focused, setFocused] = useState(false);
  return (
    <View style={{ padding: 16, alignItems: 'flex-start' }}>
      <Text style={{ fontSize: 24 }}>{route.name} here</Text>
      <Button title="Next card" onPress={() => navigation.push('Card')} />
      <Button title="Next sheet" onPress={() => navigation.push('Fitted')} />
      <Button title="Replace" onPress={() => navigation.replace('Full')} />
      <Button title="Menu" onPress={() => setMenu(true)} />
      <Button title="Alert" onPress={() => alert('Sure?', undefined, [{ text: 'Yes' }])} />
      <Button title="Focus" onPress={() => setFocused(true)} />
      <FocusedSheetView
        visible={focused}
        sheetSizes={['medium', 'large']}
        nativelyLaunched={false}
        originReactTag={null}
        onDismiss={() => events.push('dismissed')}
        onDidDismiss={() => events.push('gone')}
      >
        <View style={{ flex: 1, padding: 16, backgroundColor: '#fff' }}>
          <Text>Focused here</Text>
          <Button title="Hide" onPress={() => setFocused(false)} />
        </View>
      </FocusedSheetView>
      <ModalWindow visible={menu} label="Menu" onRequestClose={() => setMenu(false)}>
        <Text style={{ margin: 120 }}>Menu here</Text>
      </ModalWindow>
    </View>
  );
}

function Listed({ navigation, route }: any) {
  useEvents(navigation, route.name);
  const [presses, setPresses] = useState(0);
  return (
    <View style={{ flex: 1 }}>
      <Text style={{ padding: 16, fontSize: 24 }}>{route.name} here</Text>
      <Button title={`Pressed ${presses}`} onPress={() => setPresses(presses + 1)} />
      <ScrollView testID="list" style={{ flex: 1 }}>
        {Array.from({ length: 40 }, (_, row) => (
          <Text key={row} style={{ padding: 16 }}>
            Line {row}
          </Text>
        ))}
      </ScrollView>
    </View>
  );
}

function Guarded({ navigation }: any) {
  const [asked, setAsked] = useState(0);
  const [saved, setSaved] = useState(false);
  usePreventRemove(!saved, () => setAsked((count) => count + 1));
  return (
    <View style={{ padding: 16, height: 400 }}>
      <Text style={{ fontSize: 24 }}>Guarded here</Text>
      <Text testID="asked">Asked {asked}</Text>
      <Button title="Save" onPress={() => setSaved(true)} />
      <Button title="Close" onPress={() => navigation.goBack()} />
    </View>
  );
}

/** Shows the device's current values. */
function Device() {
  const [answer, setAnswer] = useState('nothing asked');
  const ask = () =>
    http
      .fetch('https://banking.ledgora.localhost/anything')
      .then((response) => setAnswer(`status ${response.status}`))
      .catch((error) => setAnswer(`${error.name}: ${error.message}`));
  const values = {
    answer,
    locales: useDeviceValue(locales).join(),
    decimal: useDeviceValue(numberFormat).decimalSeparator,
    timeZone: useDeviceValue(timeZone),
    noonInLondon: new Date('2026-01-01T12:00Z').getHours(),
    fontScale: useDeviceValue(fontScale),
    stillness: useDeviceValue(reduceMotion),
    width: useDeviceValue(windowSize).width,
    topInset: useSafeAreaInsets().top,
    keyboard: useDeviceValue(keyboard.height),
    state: useDeviceValue(appState),
  };
  return (
    <View>
      <Button title="Ask the bank" onPress={ask} />
      <Button
        title="Ask for the camera"
        onPress={() => permissions.request('camera').then(setAnswer)}
      />
      {Object.entries(values).map(([name, value]) => (
        <Text key={name}>{`${name}: ${value}`}</Text>
      ))}
    </View>
  );
}

const sheet = {
  presentation: 'formSheet',
  headerShown: false,
  sheetAllowedDetents: 'fitToContents',
  contentStyle: {
    backgroundColor: '#fbfbfe',
    paddingBottom: 24,
    boxShadow: [
      { offsetX: 0, offsetY: 6, blurRadius: 4, spreadDistance: -4, color: '#c8c8d8', inset: true },
    ],
  },
} as const;

const App = () => (
  <SafeAreaProvider>
    <NavigationContainer
      ref={ref}
      linking={{
        prefixes: [],
        config: {
          initialRouteName: 'Base',
          screens: {
            Base: '',
            Card: 'card',
            Full: 'full',
            Sheet: 'sheet',
            Fitted: 'fitted',
            Guarded: 'guarded',
            Clear: 'clear',
            Device: 'device',
          },
        },
      }}
    >
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="Base" component={Base} />
        <Stack.Screen name="Device" component={Device} />
        <Stack.Screen name="Card" component={Plain} options={{ headerShown: true }} />
        <Stack.Screen name="Full" component={Plain} options={{ presentation: 'fullScreenModal' }} />
        <Stack.Screen
          name="Sheet"
          component={Listed}
          options={{ ...sheet, sheetAllowedDetents: [0.5, 1], sheetGrabberVisible: true }}
        />
        <Stack.Screen name="Fitted" component={Plain} options={sheet} />
        <Stack.Screen name="Guarded" component={Guarded} options={sheet} />
        <Stack.Screen
          name="Clear"
          component={Plain}
          options={{
            presentation: 'transparentModal',
            animation: 'none',
            contentStyle: { backgroundColor: 'transparent' },
          }}
        />
      </Stack.Navigator>
    </NavigationContainer>
  </SafeAreaProvider>
);

AppRegistry.registerComponent('Stack', () => App);
AppRegistry.runApplication('Stack', {
  initialProps: {},
  rootTag: document.getElementById('root') as never,
});
