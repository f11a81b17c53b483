import { TextDecoder } from 'node:util';
import { setFlags } from '@core/features/flags/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import LivbleAutopayScreen from '../screens/LivbleAutopayScreen';

Object.assign(globalThis, { TextDecoder });

const HOME = { id: 'unit', uuid: 'unit', leaseId: 'lease', residentId: 'resident', propertyName: 'Alder Court' };
const PART = { amountCents: 535_00, dueAt: '2027-01-05T12:00:00Z', isPaid: false };

function show(livbleServicingDetails?: object, livbleTenantStatus = 'SERVICING_RENT') {
  const dispatch = jest.fn();
  const navigation = { dispatch, isFocused: jest.fn(() => true), canGoBack: () => true, addListener: () => () => {} };
  const get = async ({ url }: FetcherRequest) =>
    url === '/resident/unit' ? { data: HOME } : { data: { livbleTenantStatus, livbleServicingDetails } };
  const post = async () => ({ data: { token: 'token', livbleSessionId: 'session' } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setFlags({ 'app.enable-livble-checkout-inn': true }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContext value={navigation as never}>
          <LivbleAutopayScreen />
        </NavigationContext>
      </ThemeProvider>
    </Provider>,
  );
  return navigation;
}

test.each<[string, object, string]>([
  ['in full', { installments: [PART, PART] }, '$1,070.00 left to pay'],
  ['without its installments', {}, 'Livble shows what’s left to pay.'],
  ['with one that can’t be read', { installments: [PART, { isPaid: false }] }, 'Livble shows what’s left to pay.'],
  ['for a home that was left', { unitId: 'other' }, 'Another home'],
])('a link opens a plan that is sent %s, before the home has loaded', async (_, details, shown) => {
  show({ unitId: 'unit', ...details });
  expect(screen.queryByText('No active plan')).toBeNull();
  await screen.findByText(shown);
});

test.each([
  ['SERVICING_RENT', { installments: [PART] }, 'We couldn’t load your plan'],
  ['APPROVED', undefined, 'No active plan'],
])('a member whose status is %s, with the plan %j, reads "%s"', async (status, plan, text) => {
  show(plan, status);
  await screen.findByText(text);
});

test.each([true, false])(
  'Livble opens once its session has started, unless the member has left: %p',
  async (hasLeft) => {
    const { dispatch, isFocused } = show({ unitId: 'unit', installments: [PART] });
    fireEvent.click(await screen.findByRole('button', { name: 'Make a payment' }));
    isFocused.mockReturnValue(!hasLeft);
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    expect(dispatch).toHaveBeenCalledTimes(hasLeft ? 0 : 1);
  },
);
