import { TextDecoder } from 'node:util';
import { reset } from '@core/features/payment-checkout/actions';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { VirtualAccount } from '@core/features/virtual-account/requests';
import type { WalletAccount } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { presentedToasts } from '@kit/toasts/presenter';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, renderHook, screen } from '@testing-library/react';
import type { ComponentType, ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useUpdateVirtualAccountRTKQ } from '../housing-checkout/engine/use-update-virtual-account';
import VAccountConfirmationScreen from './screens/VAccountConfirmationScreen';
import { useVAccountSetup } from './use-virtual-account';

Object.assign(globalThis, { TextDecoder });

const Stack = createNativeStackNavigator();

test('a member whose SSN is asked for again hears that the first one wasn’t accepted', async () => {
  const request = async () => ({ data: { success: false, kycAssessmentNeeded: true } });
  const store = createAppStore({ fetcher: { post: request, put: request }, handleError() {} } as never as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const bank = { id: 31, name: 'Checking', achAccount: '4321' } as WalletAccount;
  const { result } = renderHook(() => useVAccountSetup(bank), { wrapper });
  await act(() => result.current.provision());
  expect(result.current.sheetProps.verification).toEqual({ needsSsn: true });
  expect(presentedToasts()).toEqual([]);
  await act(() => result.current.sheetProps.onComplete({ encryptedSsn: 'sealed' }));
  expect(JSON.stringify(presentedToasts())).toContain('couldn’t verify');
});

const POINTS = { payWithPointsStrategy: 'FIXED_AMOUNT', pointAmount: 1000 } as const;

test.each<[string, VirtualAccount, VirtualAccount, string]>([
  ['was made', POINTS, POINTS, 'saved'],
  ['never arrived', POINTS, { payWithPointsStrategy: 'FIXED_AMOUNT' }, 'LOST'],
  [
    'turned off what the record then leaves out',
    { payWithPointsStrategy: 'DISABLED', useZelkCash: false },
    {},
    'saved',
  ],
])('a change of the account whose answer is lost and that %s', async (_, change, record, outcome) => {
  const patch = async () => {
    throw { status: 504, code: 'LOST' };
  };
  const get = async () => ({ data: record });
  const store = createAppStore({ fetcher: { get, patch }, handleError() {} } as never as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useUpdateVirtualAccountRTKQ, { wrapper });
  const said = await act(() =>
    result.current.updateVaccount(change).then(
      () => 'saved',
      ({ code }) => code,
    ),
  );
  expect(said).toBe(outcome);
});

test.each([
  ['is open', { accountNumber: '900031' }, 1],
  ['isn’t', {}, 0],
])('after a lost answer, an account that %s counts as that', async (_, account, opened) => {
  const post = async () => {
    throw { status: 504, code: 'LOST' };
  };
  const fetcher = { post, get: async () => ({ data: account }) };
  const store = createAppStore({ fetcher, handleError() {} } as never as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const onOpened = jest.fn();
  const { result } = renderHook(() => useVAccountSetup({ id: 31 } as WalletAccount, onOpened), { wrapper });
  await act(() => result.current.provision());
  expect(onOpened).toHaveBeenCalledTimes(opened);
});

const bankAccounts = [
  { id: 1, name: 'By numbers', achAccount: '1111', defaultAccount: true, bankAccountSource: 'MANUALLY_LINKED' },
  { id: 2, name: 'Linked', achAccount: '2222', bankAccountSource: 'PLAID' },
].map((account) => ({ ...account, verificationStatus: 'VERIFIED' }));

test('the method chosen for the account is still chosen after a look at another screen', async () => {
  const HOME = { uuid: 'home', inNetwork: false } as ResidentUnit;
  const answers: Record<string, object> = {
    '/resident/unit': HOME,
    '/wallet': { creditCards: [], bankAccounts, preFetchedCreditCards: [] },
  };
  const get = async ({ url }: FetcherRequest) => ({ data: answers[url] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as never as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(HOME, 'home', undefined));
  store.dispatch(setPaymentMethod(bankAccounts[1] as WalletAccount));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <Stack.Navigator>
              <Stack.Screen name="HomeTabs" component={VAccountConfirmationScreen as ComponentType} />
            </Stack.Navigator>
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText(/2222/, undefined, { timeout: 5000 });
  // As the app does when a screen that is no part of a payment opens.
  act(() => void store.dispatch(reset()));
  expect(screen.getByText(/2222/)).toBeTruthy();
  // A payment that was started there has a method of its own.
  act(() => void store.dispatch(setPaymentMethod(bankAccounts[0] as WalletAccount)));
  expect(screen.getByText(/2222/)).toBeTruthy();
});
