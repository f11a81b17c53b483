import { setFlags } from '@core/features/flags/state';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { NO_OUTAGE, readOutage } from './payment-outage';
import { usePaymentButtons, usePaymentsPausedReason } from './use-payment-buttons';

const RENTAL = { isMortgage: false, inNetwork: true };
const variant = (fields = {}, enabled = true) => ({
  enabled,
  payload: { value: { minAppVersion: '2.10.0', outagePayments: ['inn-rent'], ...fields } },
});

test.each([
  ['a mortgage', variant(), { isMortgage: true, inNetwork: true }],
  ['a home outside the network', variant(), { isMortgage: false, inNetwork: false }],
  ['the minimum version itself', variant({ minAppVersion: '2.9.0' }), RENTAL],
  ['no minimum version', variant({ minAppVersion: undefined }), RENTAL],
  ['no kinds of payment', variant({ outagePayments: [] }), RENTAL],
  ['a disabled variant', variant({}, false), RENTAL],
])('no outage for %s', (_, flag, home) => {
  expect(readOutage(flag, home, '2.9.0')).toBe(NO_OUTAGE);
});

test.each([
  [{ title: '' }, { title: 'App update available', hideAppstoreCta: false }],
  [
    { title: 'Back soon', hideAppstoreCta: 'true' },
    { title: 'Back soon', hideAppstoreCta: true },
  ],
  [{ hideAppstoreCta: true }, { hideAppstoreCta: false }],
])('an older app with %j', (fields, expected) => {
  expect(readOutage(variant(fields), RENTAL, '2.9.0')).toMatchObject({ isOutage: true, ...expected });
});

test('while an older app may not pay, nothing that offers a payment starts one, and it says why', () => {
  const store = createAppStore({
    fetcher: { get: async () => ({ data: {} }) },
    handleError() {},
  } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => createElement(Provider, { store, children });
  const { result } = renderHook(() => [usePaymentButtons().paymentDisabled, usePaymentsPausedReason()], { wrapper });
  expect(result.current).toEqual([false, undefined]);
  const payload = { type: 'json', value: JSON.stringify({ minAppVersion: '999.0.0', outagePayments: ['inn-rent'] }) };
  act(() => {
    store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'unit', inNetwork: true }, 'home', undefined));
    const toggle = { name: 'app.is-payment-outage-enabled', enabled: true };
    store.dispatch(setFlags({ [toggle.name]: { ...toggle, variant: { name: 'on', enabled: true, payload } } }));
  });
  expect(result.current).toEqual([true, 'Update your app to continue making payments.']);
});
