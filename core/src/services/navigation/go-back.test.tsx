import {
  CommonActions,
  createNavigationContainerRef,
  NavigationContainer,
  StackActions,
} from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import { useStepBack } from './use-step-back';
import { useNavigationGoBack, useZelkNavigation } from './use-zelk-navigation';

const Stack = createNativeStackNavigator();
const Empty = () => null;

/** Where a form that has been saved goes. */
const leave = { goBack: () => {}, backButton: () => {} };

function Form() {
  leave.goBack = useZelkNavigation().goBack;
  leave.backButton = useNavigationGoBack();
  return null;
}

test.each(['goBack', 'backButton'] as const)('a form that the member has left closes no other screen: %s', (way) => {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="List" component={Empty} />
        <Stack.Screen name="Form" component={Form} />
        <Stack.Screen name="Help" component={Empty} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const current = () => navigation.getCurrentRoute()?.name;
  act(() => navigation.navigate('Form'));
  act(() => navigation.navigate('Help'));
  act(() => leave[way]());
  expect(current()).toBe('Help');
  act(() => navigation.goBack());
  act(() => leave[way]());
  expect(current()).toBe('List');
});

const goToStepBefore = jest.fn();

function Steps() {
  const closeWith = useStepBack(true, goToStepBefore);
  const { goBack } = useZelkNavigation();
  leave.goBack = () => closeWith(goBack);
  return null;
}

test('a screen of several steps goes back a step, and gives way to whatever else takes it off the screen', () => {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="List" component={Empty} />
        <Stack.Screen name="Steps" component={Steps} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigation.navigate('Steps'));
  for (const back of [CommonActions.goBack(), StackActions.pop()]) act(() => navigation.dispatch(back));
  expect(goToStepBefore).toHaveBeenCalledTimes(2);
  expect(navigation.getCurrentRoute()?.name).toBe('Steps');

  for (const takeOff of [
    () => navigation.dispatch(CommonActions.navigate('List', undefined, { pop: true })),
    () => leave.goBack(),
  ]) {
    act(takeOff);
    expect(goToStepBefore).toHaveBeenCalledTimes(2);
    expect(navigation.getCurrentRoute()?.name).toBe('List');
    act(() => navigation.navigate('Steps'));
  }
});
