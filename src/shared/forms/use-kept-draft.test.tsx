import { createStack } from '@app/navigation/create-stack';
import { rootRouter } from '@app/navigation/root-router';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { CommonActions, NavigationContainer, StackActions } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { useKeptDraft } from './use-kept-draft';

const Stack = createStack();
const HOME = { name: 'HomeTabs' };
const FORM = { name: 'Form' };
const WALLET = CommonActions.navigate('HomeTabs', { screen: 'WalletHome' });

const keep = jest.fn();
function Form() {
  useKeptDraft(keep);
  return null;
}

afterEach(() => keep.mockClear());

test.each([
  ['goes back', [HOME, FORM], CommonActions.goBack(), true],
  ['follows a notification to a home tab', [HOME, FORM], WALLET, true],
  ['finishes a later step', [HOME, FORM, { name: 'Receipt' }], WALLET, false],
  ['chooses another home', [HOME, FORM], CommonActions.reset({ routes: [HOME] }), false],
  ['has sent the form', [HOME, FORM], StackActions.popTo('HomeTabs'), false],
])('what was typed in a form when the member %s', (_, routes, action, isKept) => {
  render(
    <NavigationContainer ref={navigationRef} initialState={{ routes }}>
      <Stack.Navigator UNSTABLE_router={rootRouter}>
        <Stack.Screen name="HomeTabs">{() => null}</Stack.Screen>
        <Stack.Screen name="Form" component={Form} />
        <Stack.Screen name="Receipt">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigationRef.dispatch(action));
  expect(navigationRef.getRootState()?.routes).toHaveLength(1);
  expect(keep).toHaveBeenCalledTimes(isKept ? 1 : 0);
});
