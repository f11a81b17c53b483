import { createStack } from '@app/navigation/create-stack';
import { rootRouter } from '@app/navigation/root-router';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { CommonActions, NavigationContainer, StackActions } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { useKeptDraft } from './use-kept-draft';

const Stack = createStack();
const HOME = { name: 'HomeTabs' };
const FORM = { name: 'Form' };
const LATER_STEP = { name: 'LaterStep' };
const WALLET = CommonActions.navigate('HomeTabs', { screen: 'WalletHome' });

const keep = jest.fn();
function Form() {
  useKeptDraft(keep);
  return null;
}
function StepFrame() {
  useStepBack(true, () => {});
  return null;
}
function LaterStep() {
  useKeptDraft(keep);
  return <StepFrame />;
}

afterEach(() => keep.mockClear());

test.each([
  ['goes back', [HOME, FORM], CommonActions.goBack(), true],
  ['follows a notification to a home tab', [HOME, FORM], WALLET, true],
  ['follows one from a later step of a screen', [HOME, LATER_STEP], WALLET, true],
  ['finishes a later screen', [HOME, FORM, { name: 'Receipt' }], WALLET, false],
  ['chooses another home', [HOME, FORM], CommonActions.reset({ routes: [HOME] }), false],
  ['has sent the form', [HOME, FORM], StackActions.popTo('HomeTabs'), false],
])('what was typed in a form when the member %s', (_, routes, action, isKept) => {
  render(
    <NavigationContainer ref={navigationRef} initialState={{ routes }}>
      <Stack.Navigator UNSTABLE_router={rootRouter}>
        <Stack.Screen name="HomeTabs">{() => null}</Stack.Screen>
        <Stack.Screen name="Form" component={Form} />
        <Stack.Screen name="LaterStep" component={LaterStep} />
        <Stack.Screen name="Receipt">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigationRef.dispatch(action));
  expect(navigationRef.getRootState()?.routes).toHaveLength(1);
  expect(keep).toHaveBeenCalledTimes(isKept ? 1 : 0);
});
