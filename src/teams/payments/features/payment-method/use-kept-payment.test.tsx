import { resetPaymentForm } from '@core/features/pay-rent/state';
import { setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import { forgetFormerHome } from '@core/features/residence/forget-home';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents } from '@core/services/format/money';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useKeptPayment } from './use-kept-payment';

let mockIsInFront = true;
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => mockIsInFront,
}));

test.each([
  ['the same home', 'one', 500_00],
  ['another home', 'two', 0],
])('a checkout over which another payment was begun, back at %s', (_, unitUuid, expected) => {
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const arrive = (uuid: string) =>
    store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid } as never, uuid, undefined));
  arrive('one');
  store.dispatch(setPaymentAmountInCents(asCents(500_00)));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { rerender } = renderHook(useKeptPayment, { wrapper });

  mockIsInFront = false;
  rerender();
  act(() => {
    store.dispatch(resetPaymentForm());
    store.dispatch(setPaymentAmountInCents(asCents(100_00)));
    if (unitUuid !== 'one') forgetFormerHome(store);
    arrive(unitUuid);
  });
  mockIsInFront = true;
  rerender();
  expect(selectPaymentAmountInCents(store.getState())).toBe(expected);
});
