import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import type { PaymentHome } from './types';
import { useCurrentPaymentHome } from './use-current-payment-home';
import { usePersistedState } from './use-persisted-state';

const STORED = 'PERSISTED-STATE-oon-active-home-payment';

const mockSettings = {
  checkoutSettings: undefined as { paymentMethods: PaymentHome[] } | undefined,
  addCheckoutSetting: jest.fn(),
};
jest.mock('./use-checkout-settings', () => ({ useCheckoutSettings: () => ({ ...mockSettings }) }));

test.each<[PaymentHome[] | undefined, PaymentHome | undefined]>([
  [undefined, 'VENMO'],
  [['CHECK', 'VENMO'], 'VENMO'],
  [['CHECK', 'RPPS'], 'CHECK'],
  [['NEWER' as PaymentHome, 'CHECK'], 'CHECK'],
  [[], undefined],
])('with the kinds %j, a stored VENMO becomes %s', (paymentMethods, current) => {
  zelkStorage.setObject(STORED, { state: 'VENMO' });
  mockSettings.checkoutSettings = paymentMethods && { paymentMethods };
  expect(renderHook(useCurrentPaymentHome).result.current.currentPaymentHome).toBe(current);
});

test('a kind that one screen adds becomes current on a screen that was already open, unless adding fails', async () => {
  mockSettings.checkoutSettings = { paymentMethods: ['CHECK', 'RPPS'] };
  const [tab, setup] = [renderHook(useCurrentPaymentHome), renderHook(useCurrentPaymentHome)];
  mockSettings.addCheckoutSetting.mockRejectedValueOnce(new Error('offline'));
  await expect(setup.result.current.addPaymentMethod('RPPS')).rejects.toThrow('offline');
  expect(tab.result.current.currentPaymentHome).toBe('CHECK');
  await act(() => setup.result.current.addPaymentMethod('RPPS'));
  expect(tab.result.current.currentPaymentHome).toBe('RPPS');
});

test('state that was stored for another id is replaced by the initial value', () => {
  zelkStorage.setObject('PERSISTED-STATE-tab', { id: 'one', state: 'kept' });
  expect(renderHook(() => usePersistedState('first', 'tab', 'one')).result.current[0]).toBe('kept');
  expect(renderHook(() => usePersistedState('first', 'tab', 'two')).result.current[0]).toBe('first');
  expect(zelkStorage.getObject('PERSISTED-STATE-tab')).toEqual({ id: 'two', state: 'first' });
});
