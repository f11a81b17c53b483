import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  NavigationContainer,
  type ParamListBase,
  type TabNavigationState,
  TabRouter,
  useNavigationBuilder,
} from '@react-navigation/native';
import { configureStore, createSlice } from '@reduxjs/toolkit';
import { createApi, fetchBaseQuery } from '@reduxjs/toolkit/query/react';
import axios from 'axios';
import { registerRootComponent } from 'expo';
import { useFonts } from 'expo-font';
import { LinearGradient } from 'expo-linear-gradient';
import { lazy, Suspense, useEffect, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { createMMKV } from 'react-native-mmkv';
import Animated from 'react-native-reanimated';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import Svg, { Path } from 'react-native-svg';
import { Provider } from 'react-redux';

/**
 * What an app costs that has the same libraries as ours and does nothing: two tabs that answer a press, and a map
 * without places on the second.
 */
const api = createApi({ baseQuery: fetchBaseQuery(), endpoints: () => ({}) });
const counter = createSlice({ name: 'counter', initialState: 0, reducers: {} });
const store = configureStore({
  reducer: { counter: counter.reducer, [api.reducerPath]: api.reducer },
  middleware: (standard) => standard().concat(api.middleware),
});
createMMKV({ id: 'empty' });
axios.create();

type Options = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  TabNavigationState<ParamListBase>,
  object,
  Record<string, never>,
  unknown
>;

function Tabs(options: Options) {
  const { state, navigation, descriptors, NavigationContent } = useNavigationBuilder(TabRouter, options);
  return (
    <NavigationContent>
      <View style={{ flex: 1 }}>{descriptors[state.routes[state.index]?.key ?? '']?.render()}</View>
      <View role="tablist" style={{ flexDirection: 'row' }}>
        {state.routes.map(({ name, key }, index) => (
          <Pressable
            key={key}
            role="tab"
            aria-selected={index === state.index}
            onPress={() => navigation.navigate(name)}
          >
            <Svg width={24} height={24} viewBox="0 0 24 24">
              <Path d="M4 4h16v16H4z" />
            </Svg>
            <Text>{name}</Text>
          </Pressable>
        ))}
      </View>
    </NavigationContent>
  );
}

const { Navigator, Screen } = createNavigatorFactory(Tabs)();

const Empty = () => (
  <Animated.View>
    <Text>Nothing here</Text>
    <LinearGradient colors={['white', 'black']} />
  </Animated.View>
);

const BareMap = lazy(() => import('./BareMap'));
/** Long after the first press is answered, so that the map counts for the memory only. */
const MAP_DELAY_MS = 1000;

function WithMap() {
  const [hasMap, setHasMap] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setHasMap(true), MAP_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return <Suspense fallback={null}>{hasMap ? <BareMap /> : <Empty />}</Suspense>;
}

function App() {
  const [hasFonts] = useFonts({});
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <SafeAreaProvider>
        <Provider store={store}>
          {hasFonts && (
            <NavigationContainer>
              <Navigator>
                <Screen name="One" component={Empty} />
                <Screen name="Two" component={WithMap} />
              </Navigator>
            </NavigationContainer>
          )}
        </Provider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

registerRootComponent(App);
requestIdleCallback(() => import('./later'));
