/*
 * Hosts checkout and its confirmation in one navigator with the headers hidden, handing the ids it
 * was opened with to the checkout screen as initial params.
 */
import { createStack } from '@app/navigation/create-stack';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { ScreenProps } from '@core/services/navigation/route-params';
import CheckoutScreen from './CheckoutScreen';

const Stack = createStack();

const getConfirmation = lazyScreen(() => import('./DiningPaymentConfirmation'));

/** Paying a restaurant's check. */
export default function DiningCheckoutStack({ route }: ScreenProps<'DiningCheckoutStack'>) {
  // Without params both ids stay undefined, and CheckoutScreen falls back to the visit in
  // progress.
  const { orderId, visitId } = route.params ?? {};
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="DiningCheckout" component={CheckoutScreen as never} initialParams={{ orderId, visitId }} />
      <Stack.Screen name="DiningPaymentConfirmation" getComponent={getConfirmation as never} />
    </Stack.Navigator>
  );
}
