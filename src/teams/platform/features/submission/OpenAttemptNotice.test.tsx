import { createStack } from '@app/navigation/create-stack';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { READING_MS } from '@core/services/submission/announcements';
import { IN_FLIGHT_MS } from '@core/services/submission/look-up';
import { submit } from '@core/services/submission/submission';
import type { SubmissionOptions } from '@core/services/submission/types';
import { ScrollUpToContext } from '@kit/screen/scroll-up-to';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { CommonActions, NavigationContainer, StackActions } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { type ReactNode, useState } from 'react';
import { AccessibilityInfo } from 'react-native';
import { InSightContext } from './in-sight';
import { OpenAttemptNotice } from './OpenAttemptNotice';

const Stack = createStack();
const NEWS = 'Your booking went through';

let submission: SubmissionOptions<string, object>;
let requests: number;
let goOn: (next: ReactNode) => void;
let isInSight: boolean;
const scrollUpTo = jest.fn();

const Notice = () => <OpenAttemptNotice submission={submission} noun="booking" advice="Wait a moment." />;

/** A flow whose steps, and perhaps the receipt, are one screen. */
function Checkout() {
  const [content, setContent] = useState<ReactNode>(<Notice key="loading" />);
  goOn = setContent;
  return (
    <ScrollUpToContext value={scrollUpTo}>
      <InSightContext value={isInSight}>{content}</InSightContext>
    </ScrollUpToContext>
  );
}

const Empty = () => null;
const openReceipt = () => navigationRef.dispatch(StackActions.replace('Receipt'));
const openHome = () => navigationRef.dispatch(CommonActions.navigate('Home'));
const finishLoading = () => goOn(<Notice key="loaded" />);

beforeEach(() => {
  jest.useFakeTimers();
  zelkStorage.clearAll();
  requests = 0;
  isInSight = true;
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

async function showCheckout() {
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
}

/** Opens the checkout after a booking whose answer was lost. */
async function openCheckout(onFound?: () => void) {
  await submit(submission, 'massage');
  submission.onAccepted = onFound;
  await showCheckout();
  submission.onAccepted = undefined;
}

test.each<{ title: string; onFound?: () => void; leave?: () => void; isHidden?: boolean; isNewOrder: boolean }>([
  { title: 'has read the notice', isNewOrder: true },
  { title: 'has read the receipt', onFound: openReceipt, isNewOrder: true },
  { title: 'has read the receipt on the same screen', onFound: () => goOn(null), isNewOrder: true },
  { title: 'closes the receipt at once', onFound: openReceipt, leave: openHome, isNewOrder: false },
  { title: 'had the notice behind another panel', isHidden: true, isNewOrder: false },
  { title: 'leaves the notice at once', leave: openHome, isNewOrder: false },
  { title: 'leaves the notice at once for the next step', leave: () => goOn(null), isNewOrder: false },
])('whoever $title books again: $isNewOrder', async ({ onFound, leave, isHidden = false, isNewOrder }) => {
  isInSight = !isHidden;
  await openCheckout(onFound);
  expect(screen.queryByText(NEWS) !== null).toBe(!isHidden && onFound === undefined);
  if (leave) act(leave);
  await act(() => jest.advanceTimersByTimeAsync(READING_MS));
  if (!leave) act(openHome);
  await act(() => submit(submission, 'massage'));
  expect(requests).toBe(isNewOrder ? 2 : 1);
});

test('a phone’s screen reader says how it ended', async () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
  await openCheckout();
  expect(say).toHaveBeenLastCalledWith(expect.stringContaining(NEWS));
});

test('whoever comes back at once reads the notice again', async () => {
  await openCheckout();
  act(openReceipt);
  // Also before the next look-up has an answer.
  submission.lookUp = () => new Promise(() => {});
  act(() => navigationRef.dispatch(CommonActions.navigate('Checkout')));
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(screen.queryByText(NEWS)).not.toBeNull();
});

test.each([
  { title: 'while the outcome is found', onFound: finishLoading, wait: 0 },
  { title: 'after the notice was read', wait: READING_MS },
])('a page that has loaded $title says what the loading page said, and asks before it books again', async (load) => {
  await openCheckout(load.onFound);
  await act(() => jest.advanceTimersByTimeAsync(load.wait));
  if (!load.onFound) act(finishLoading);
  await act(() => jest.advanceTimersByTimeAsync(READING_MS));
  expect(screen.queryByText(NEWS)).not.toBeNull();
  await act(() => submit(submission, 'massage'));
  expect(requests).toBe(1);
});

test.each([
  { title: 'something else there', leave: () => {} },
  { title: 'on another screen', leave: openHome },
])('whoever may have scrolled past the notice, where they pressed, is asked before they book $title', async (next) => {
  await showCheckout();
  await act(() => submit(submission, 'massage'));
  await act(() => jest.advanceTimersByTimeAsync(READING_MS));
  expect(screen.queryByText(NEWS)).not.toBeNull();
  act(next.leave);
  await act(() => submit(submission, 'facial'));
  expect(requests).toBe(1);
  await act(() => submit(submission, 'facial'));
  expect(requests).toBe(2);
});

test('whoever pressed a button further down is led to the notice, once for each press, as soon as it can be seen', async () => {
  isInSight = false;
  submission.lookUp = async () => undefined;
  await showCheckout();
  scrollUpTo.mockClear();
  await act(() => submit(submission, 'massage'));
  expect(screen.queryByText('Wait a moment.')).not.toBeNull();
  expect(scrollUpTo).not.toHaveBeenCalled();
  isInSight = true;
  act(() => goOn(<Notice key="loading" />));
  expect(scrollUpTo).toHaveBeenCalledTimes(1);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  requests = 0;
  await act(() => submit(submission, 'massage'));
  expect(scrollUpTo).toHaveBeenCalledTimes(2);
  submission.lookUp = async () => ({});
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(screen.queryByText(NEWS)).not.toBeNull();
  expect(scrollUpTo).toHaveBeenCalledTimes(2);
});

test.each([
  { title: 'isn’t told that it failed', omitsCanceled: false, wait: IN_FLIGHT_MS },
  { title: 'at once isn’t told of the success again', omitsCanceled: true, wait: 0 },
])('whoever canceled the booking after the notice of its success $title', async ({ omitsCanceled, wait }) => {
  submission.omitsCanceled = omitsCanceled;
  await showCheckout();
  await act(() => submit(submission, 'massage'));
  await act(() => jest.advanceTimersByTimeAsync(READING_MS));
  expect(screen.queryByText(NEWS)).not.toBeNull();
  act(openHome);
  submission.lookUp = async () => undefined;
  await act(() => jest.advanceTimersByTimeAsync(wait));
  act(() => navigationRef.dispatch(CommonActions.navigate('Checkout')));
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(screen.queryByRole('alert')).toBeNull();
  await act(() => submit(submission, 'massage'));
  expect(requests).toBe(2);
});

test('a notice of success goes once the member has canceled the booking on the same page', async () => {
  submission.omitsCanceled = true;
  await openCheckout();
  await act(() => jest.advanceTimersByTimeAsync(READING_MS));
  const cancellation: SubmissionOptions<string, object> = {
    name: 'cancellation',
    async send() {
      submission.lookUp = async () => undefined;
      return {};
    },
    readAnswer: () => 'refused',
  };
  await act(() => submit(cancellation, 'massage'));
  expect(screen.queryByText(NEWS)).not.toBeNull();
  cancellation.readAnswer = () => 'accepted';
  await act(() => submit(cancellation, 'massage'));
  expect(screen.queryByRole('alert')).toBeNull();
});

test('whoever read that it went through is told when it failed after all', async () => {
  await showCheckout();
  await act(() => submit(submission, 'massage'));
  await act(() => jest.advanceTimersByTimeAsync(READING_MS));
  expect(screen.queryByText(NEWS)).not.toBeNull();
  act(openHome);
  submission.readAnswer = () => 'refused';
  act(() => navigationRef.dispatch(CommonActions.navigate('Checkout')));
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(screen.queryByText('Your booking didn’t go through')).not.toBeNull();
});
