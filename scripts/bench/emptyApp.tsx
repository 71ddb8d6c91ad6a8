// As little as an app can be on the libraries that ours stands on: what the start can't do without.
import { ApolloClient, ApolloProvider, InMemoryCache } from '@apollo/client';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { Provider } from 'jotai';
import { AppRegistry, Pressable, Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { FadeIn } from 'react-native-reanimated';

const Tabs = createBottomTabNavigator();
const client = new ApolloClient({ cache: new InMemoryCache(), uri: '/graphql' });

const Screen = () => (
  <Animated.View entering={FadeIn}>
    <Pressable role="button">
      <Text>Log in</Text>
    </Pressable>
  </Animated.View>
);

const App = () => (
  <Provider>
    <ApolloProvider client={client}>
      <GestureHandlerRootView style={{ flex: 1 }}>
        <NavigationContainer>
          <Tabs.Navigator tabBar={() => null} screenOptions={{ headerShown: false }}>
            <Tabs.Screen name="Screen" component={Screen} />
          </Tabs.Navigator>
        </NavigationContainer>
      </GestureHandlerRootView>
    </ApolloProvider>
  </Provider>
);

AppRegistry.registerComponent('Empty', () => App);
AppRegistry.runApplication('Empty', {
  initialProps: {},
  rootTag: document.getElementById('root') as never,
});
