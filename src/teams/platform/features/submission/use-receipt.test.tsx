import { createStack } from '@app/navigation/create-stack';
import { createFlowStack } from '@app/navigation/flow-stack';
import { showToast } from '@kit/toasts/show-toast';
import { CommonActions, createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { useReceipt } from './use-receipt';

jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

const Stack = createStack();
let showReceipt: ReturnType<typeof useReceipt>;

function Checkout() {
  showReceipt = useReceipt();
  return null;
}
const Empty = () => null;
const Steps = createFlowStack({ CheckoutV2SelectPaymentMethod: Empty, CheckoutV2ReviewAndPay: Checkout });

test('the receipt opens only over its own checkout; whoever has left gets a notice', () => {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  const open = jest.fn();
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Home" component={Empty} />
        <Stack.Screen name="Checkout" component={Checkout} />
        <Stack.Screen name="OtherForm" component={Empty} />
        <Stack.Screen name="Flow" component={Steps} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigation.dispatch(CommonActions.navigate('Checkout')));
  showReceipt('Booked', open);
  expect(open).toHaveBeenCalledTimes(1);

  act(() => navigation.dispatch(CommonActions.navigate('OtherForm')));
  showReceipt('Booked', open);
  act(() => navigation.dispatch(CommonActions.reset({ index: 0, routes: [{ name: 'Home' }] })));
  showReceipt('Booked', open);
  expect(open).toHaveBeenCalledTimes(1);
  expect(showToast).toHaveBeenCalledTimes(2);

  // Back to an earlier step is still the same checkout.
  act(() => navigation.dispatch(CommonActions.navigate('Flow', { screen: 'CheckoutV2ReviewAndPay', initial: false })));
  act(() => navigation.dispatch(CommonActions.goBack()));
  expect(navigation.getCurrentRoute()?.name).toBe('CheckoutV2SelectPaymentMethod');
  showReceipt('Booked', open);
  expect(open).toHaveBeenCalledTimes(2);
  act(() => navigation.dispatch(CommonActions.goBack()));
  showReceipt('Booked', open);
  expect(open).toHaveBeenCalledTimes(2);
});
