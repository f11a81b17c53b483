import { createStack } from '@app/navigation/create-stack';
import { createFlowStack } from '@app/navigation/flow-stack';
import { getUserSuccess } from '@core/features/auth/actions';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { type ScreenNavigation, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showToast } from '@kit/toasts/show-toast';
import { CommonActions, NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { useLateGoBack, useReceipt } from './use-receipt';

jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

const Stack = createStack();
let showReceipt: ReturnType<typeof useReceipt>;
let lateGoBack: () => void;
let navigation: ScreenNavigation;

function Checkout() {
  showReceipt = useReceipt();
  lateGoBack = useLateGoBack();
  ({ navigation } = useZelkNavigation());
  return null;
}
const Empty = () => null;
const Steps = createFlowStack({ CheckoutV2SelectPaymentMethod: Empty, CheckoutV2ReviewAndPay: Checkout });

function start() {
  const store = createAppStore({} as ThunkExtra);
  setStore(store);
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="Home" component={Empty} />
        <Stack.Screen name="Checkout" component={Checkout} />
        <Stack.Screen name="OtherForm" component={Empty} />
        <Stack.Screen name="Flow" component={Steps} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  return {
    open: jest.fn(),
    go: (name: string, params?: object) => act(() => navigationRef.dispatch(CommonActions.navigate(name, params))),
    goBack: () => act(() => navigationRef.dispatch(CommonActions.goBack())),
    goHome: () => act(() => navigationRef.dispatch(CommonActions.reset({ index: 0, routes: [{ name: 'Home' }] }))),
    signIn: (userId: string) =>
      act(() => store.dispatch(getUserSuccess({ response: { profile: { userId } } } as never))),
  };
}

test('the receipt opens only over its own checkout, and waits there once for a member who has left', () => {
  const { open, go, goBack, goHome } = start();
  go('Checkout');
  showReceipt('Booked', open);
  expect(open).toHaveBeenCalledTimes(1);
  expect(showToast).not.toHaveBeenCalled();

  go('OtherForm');
  showReceipt('Booked', open);
  // A payment that is found once more has one receipt.
  showReceipt(undefined, open);
  expect(open).toHaveBeenCalledTimes(1);
  expect(showToast).toHaveBeenCalledTimes(1);
  goBack();
  expect(open).toHaveBeenCalledTimes(2);
  go('OtherForm');
  goBack();
  expect(open).toHaveBeenCalledTimes(2);

  goHome();
  showReceipt('Booked', open);
  go('Checkout');
  expect(open).toHaveBeenCalledTimes(2);
});

test.each([
  ['the same thing', { payee: 'ana' }, { payee: 'ana' }, 'OtherForm'],
  ['another thing', { payee: 'ana' }, { payee: 'ben' }, 'Checkout'],
  ['what its form alone tells, such as another loan,', undefined, undefined, 'Checkout'],
])('whoever has opened a checkout for %s anew', (_, before, params, shown) => {
  const { go, goBack } = start();
  go('Checkout', before);
  const [showReceiptOfFirst, first] = [showReceipt, navigation];
  goBack();
  go('Checkout', params);
  act(() => showReceiptOfFirst('Booked', () => first.replace('OtherForm' as never)));
  expect(navigationRef.getCurrentRoute()?.name).toBe(shown);
});

test('whoever has gone back a step is still in the checkout, and finds the receipt there when they return', () => {
  const { open, go, goBack } = start();
  go('Flow', { screen: 'CheckoutV2ReviewAndPay', initial: false });
  goBack();
  showReceipt('Booked', open);
  expect(open).toHaveBeenCalledTimes(1);
  go('OtherForm');
  showReceipt('Booked', open);
  expect(open).toHaveBeenCalledTimes(1);
  goBack();
  expect(open).toHaveBeenCalledTimes(2);
});

test('a page whose work ends while another lies over it is closed once the member returns', () => {
  const { go, goBack } = start();
  go('Checkout');
  go('OtherForm');
  act(lateGoBack);
  expect(navigationRef.getCurrentRoute()?.name).toBe('OtherForm');
  goBack();
  expect(navigationRef.getCurrentRoute()?.name).toBe('Home');
});

test('the receipt of one member never opens for the next', () => {
  const { open, go, goBack, signIn } = start();
  signIn('ana');
  go('Checkout');
  go('OtherForm');
  showReceipt('Booked', open);
  signIn('ben');
  goBack();
  expect(open).not.toHaveBeenCalled();
});
