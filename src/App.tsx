import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { createMMKV } from 'react-native-mmkv';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

const kv = createMMKV({ id: 'x' });
const Stack = createNativeStackNavigator();
function Home() {
  const x = useSharedValue(0.5);
  const s = useAnimatedStyle(() => ({ opacity: x.value }));
  return (
    <View>
      <Text>{kv.getString('a') ?? 'hello'}</Text>
      <Animated.View style={s}>
        <Text>ani</Text>
      </Animated.View>
    </View>
  );
}
export function App() {
  return (
    <GestureHandlerRootView>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Home" component={Home} />
        </Stack.Navigator>
      </NavigationContainer>
    </GestureHandlerRootView>
  );
}
