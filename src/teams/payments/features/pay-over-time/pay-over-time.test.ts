import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { formatAfterpayGrantAlias, formatAfterpayMaskedAlias } from './afterpay/alias';
import { selectIsFlexEligibilityLoading } from './eligibility';
import { createFlexListeners } from './flex/flex-listeners';
import { isVerificationStale } from './flex/phone-verification';
import { createLivbleSession } from './livble/session';
import { getAfterpayTitle, getLivbleBannerText } from './providers';
import { payOverTimeApi } from './requests';

test.each([
  [2000, 1, false, 'Pay as low as $530 today*, the rest later'],
  [2000, 3, false, 'Pay as low as $535 today*, the rest later'],
  [2000, 4, false, 'Pay as low as $540 today*, the rest later'],
  [50, 4, true, 'Pay as low as $18 today*, the rest later'],
  [50, 4, false, undefined],
  [1, 4, true, 'Split your rent into 2, 3, or 4 payments'],
])('Livble’s banner for $%d on day %d, overpayment %p', (balance, day, isOverpaymentAllowed, text) => {
  expect(getLivbleBannerText(balance, isOverpaymentAllowed, new Date(2027, 0, day))).toBe(text);
});

test('Afterpay’s title rounds the half down', () => {
  expect([999, 1].map(getAfterpayTitle)).toEqual(['Pay $499 now*, the rest later', 'Pay half now, the rest later']);
});

test.each([
  [' Ada@Example.com ', 'ada@example.com', 'a***@example.com'],
  ['O’Neil@example.com', "o'neil@example.com", 'o***@example.com'],
  ['(212) 555-0142', '+12125550142', '+1 ••• •••42'],
  ['0000000000', null, '+1 ••• •••••'],
  ['@example.com', null, '+1 ••• •••••'],
])('the Afterpay alias %p', (typed, sent, shown) => {
  expect(formatAfterpayGrantAlias(typed)).toBe(sent);
  expect(formatAfterpayMaskedAlias(sent ?? undefined)).toBe(shown);
});

test.each([
  ['2026-07-11T12:00:00', false],
  ['2026-07-10T12:00:00', true],
  ['never', true],
  [null, true],
])('a phone verified at %p is stale: %p', (verifiedAt, isStale) => {
  expect(isVerificationStale(verifiedAt, new Date('2027-01-10T12:00:00'))).toBe(isStale);
});

test.each([
  ['an answer', async () => ({ data: {} })],
  ['a failure', () => Promise.reject(new Error('down'))],
])('after %s from Flex, the balance doesn’t wait while it is asked for again', async (_, get) => {
  const fetcher = { get };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const ask = () => store.dispatch(payOverTimeApi.endpoints.getFlexAccount.initiate(undefined, { forceRefetch: true }));
  const isWaiting = () => selectIsFlexEligibilityLoading(store.getState());
  const first = ask();
  expect(isWaiting()).toBe(true);
  await first;
  const again = ask();
  expect(isWaiting()).toBe(false);
  await again;
});

test('Flex finishes once, on the last event, even one that follows the close', () => {
  jest.useFakeTimers();
  const onFinished = jest.fn();
  const { onEvent, onClose } = createFlexListeners(onFinished);
  onEvent({ type: 'MODAL_ONBOARDING_COMPLETED', data: { autopayEnabled: true } });
  onClose();
  jest.advanceTimersByTime(50);
  onClose();
  onEvent({ type: 'MODAL_PAYMENT_COMPLETED' });
  jest.advanceTimersByTime(200);
  jest.useRealTimers();
  expect(onFinished.mock.calls).toEqual([[{ flexAutopayEnabled: true, flexPaymentCompleted: true }]]);
});

test('Livble’s close waits for the split rent and sends no batch of its own', async () => {
  const host = {
    sendBatch: jest.fn(),
    sendSettlement: () => new Promise<void>((resolve) => setTimeout(resolve, 5)),
    onPaymentSuccess: jest.fn(),
    onExperienceClosed: jest.fn(),
    onError: jest.fn(),
  };
  const handleEvent = createLivbleSession('session', host);
  void handleEvent('SPLIT_RENT', { settlement_id: 'settlement' });
  await handleEvent('EXPERIENCE_CLOSED');
  expect(host.onPaymentSuccess).toHaveBeenCalledTimes(1);
  expect(host.onExperienceClosed).not.toHaveBeenCalled();
  expect(host.sendBatch.mock.calls).toEqual([[expect.objectContaining({ livbleSdkEventType: 'SPLIT_RENT' })]]);
});

test('a kit error after the rent is split still ends as a payment', async () => {
  const host = {
    sendBatch: jest.fn(),
    sendSettlement: async () => {},
    onPaymentSuccess: jest.fn(),
    onExperienceClosed: jest.fn(),
    onError: jest.fn(),
  };
  const handleEvent = createLivbleSession('session', host);
  void handleEvent('SPLIT_RENT', { settlement_id: 'settlement' });
  await handleEvent('ERROR');
  expect(host.onPaymentSuccess).toHaveBeenCalledTimes(1);
  expect(host.onError).not.toHaveBeenCalled();
});
