import { createStack } from '@app/navigation/create-stack';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { READING_MS } from '@core/services/submission/look-up';
import { submit } from '@core/services/submission/submission';
import type { SubmissionOptions } from '@core/services/submission/types';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { CommonActions, NavigationContainer, StackActions } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { OpenAttemptNotice } from './OpenAttemptNotice';

const Stack = createStack();
const NEWS = 'Your booking went through';

let submission: SubmissionOptions<string, object>;
let requests: number;
let goOn: () => void;

/** A flow whose steps, and perhaps the receipt, are one screen. */
function Checkout() {
  const [isNext, setNext] = useState(false);
  goOn = () => setNext(true);
  if (isNext) return null;
  return <OpenAttemptNotice submission={submission} noun="booking" advice="Wait a moment." />;
}

const Empty = () => null;
const openReceipt = () => navigationRef.dispatch(StackActions.replace('Receipt'));
const openHome = () => navigationRef.dispatch(CommonActions.navigate('Home'));

beforeEach(() => {
  jest.useFakeTimers();
  zelkStorage.clearAll();
  requests = 0;
  submission = {
    name: 'booking',
    async send() {
      requests += 1;
      if (requests === 1) throw { isAxiosError: true, code: 'ERR_NETWORK' };
      return {};
    },
    readAnswer: () => 'accepted',
    lookUp: async () => ({}),
    hasOwnUnknownMessage: true,
  };
});
afterEach(() => jest.useRealTimers());

test.each<{ title: string; onFound?: () => void; leave?: () => void; isNewOrder: boolean }>([
  { title: 'has read the notice', isNewOrder: true },
  { title: 'has read the receipt', onFound: openReceipt, isNewOrder: true },
  { title: 'has read the receipt on the same screen', onFound: () => goOn(), isNewOrder: true },
  { title: 'closes the receipt at once', onFound: openReceipt, leave: openHome, isNewOrder: false },
  { title: 'leaves the notice at once', leave: openHome, isNewOrder: false },
  { title: 'leaves the notice at once for the next step', leave: () => goOn(), isNewOrder: false },
])('whoever $title books again: $isNewOrder', async ({ onFound, leave, isNewOrder }) => {
  await submit(submission, 'massage');
  submission.onAccepted = onFound;
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="Home" component={Empty} />
        <Stack.Screen name="Checkout" component={Checkout} />
        <Stack.Screen name="Receipt" component={Empty} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigationRef.dispatch(CommonActions.navigate('Checkout')));
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(screen.queryByText(NEWS) !== null).toBe(onFound === undefined);
  if (leave) act(leave);
  await act(() => jest.advanceTimersByTimeAsync(READING_MS));
  if (!leave) act(openHome);
  submission.onAccepted = undefined;
  await act(() => submit(submission, 'massage'));
  expect(requests).toBe(isNewOrder ? 2 : 1);
});
