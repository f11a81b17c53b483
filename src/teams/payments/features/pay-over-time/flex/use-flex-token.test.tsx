import { renderScreen } from '@app/navigation/test-support';
import { getUserSuccess } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import { setPaymentMethod, setSelectedBnplProvider } from '@core/features/payment-checkout/choices';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { presentedToasts } from '@kit/toasts/presenter';
import { flexKit } from '@platform/flex';
import { askPartner } from '@platform/partner-sheet';
import { postToPartner, postToPartnerWithRetry } from '@platform/partner-sheet/post-to-partner';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createPaymentStore, showPayment } from '../../../parts/test-support';
import { FlexCheckoutButton } from './FlexCheckoutButton';
import { useFlexToken } from './use-flex-token';

jest.mock('@platform/partner-sheet', () => ({ askPartner: jest.fn() }));
jest.mock('@platform/partner-sheet/post-to-partner', () => ({
  postToPartner: jest.fn(),
  postToPartnerWithRetry: jest.fn(),
}));

test('a card that was replaced after the member chose it goes to Flex as the new one', async () => {
  const post = jest.fn(async () => ({ data: { token: 'flex' } }));
  const store = createAppStore({
    fetcher: { get: async () => ({ data: {} }), post },
    handleError() {},
  } as unknown as ThunkExtra);
  const home = { id: 1, leaseId: 'lease', residentId: 'resident' } as unknown as ResidentUnit;
  const card = { id: 21, uuid: 'old', issuer: 'thirdparty', cardNumber: 'token' } as WalletCreditCard;
  store.dispatch(getUserSuccess({ response: { profile: { userId: 'ada' } as never } }));
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
  store.dispatch(setPaymentMethod(card));
  store.dispatch(setSelectedBnplProvider('flex'));
  const wallet = { creditCards: [{ ...card, uuid: 'new' }], bankAccounts: [], preFetchedCreditCards: [] };
  await store.dispatch(walletApi.util.upsertQueryData('getWallet', undefined, wallet));

  const { result } = renderHook(useFlexToken, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  expect(await act(() => result.current.tokenFunction())).toBe('flex');
  expect(post).toHaveBeenCalledWith(expect.objectContaining({ body: expect.objectContaining({ cardUuid: 'new' }) }));
});

test('Flex that won’t take a member says why', async () => {
  const home = { uuid: 'home', id: 1, leaseId: 'lease', residentId: 'resident', inNetwork: false };
  const profile = { profile: { phoneLastVerifiedAt: new Date() } };
  const message = 'Flex isn’t offered in your state yet.';
  const post = () => Promise.reject({ status: 422, code: 'NOT_OFFERED', message, humanReadableMessage: true });
  const store = createPaymentStore({ home, answers: { '/resident/unit': home, '/user/profile': profile }, post });
  store.dispatch(getUserSuccess({ response: { profile: { userId: 'ada' } as never } }));
  showPayment(store, () => <FlexCheckoutButton amountCents={1_200_00} />);
  fireEvent.click(await screen.findByRole('button', { name: 'Continue with Flex', busy: false }));
  await screen.findByText(message);
});

test.each([
  ['its balance', '/resident/unit'],
  ['its token', 'token'],
  ['its plan', 'plan'],
])('neither Flex nor its identity check opens when the member leaves while %s loads', async (_, held) => {
  const home = { uuid: 'home', id: 1, leaseId: 'lease', residentId: 'resident', inNetwork: false };
  const profile = { profile: { phoneLastVerifiedAt: held === '/resident/unit' ? null : new Date() } };
  let goOn = () => {};
  const waiting = new Promise<void>((resolve) => (goOn = resolve));
  const post = jest.fn(async () => {
    if (held === 'token') await waiting;
    return { data: { token: 'flex' } };
  });
  jest.mocked(postToPartner).mockImplementation(async () => {
    if (held === 'plan') await waiting;
    return { isMember: true, details: {} };
  });
  const delays: Record<string, Promise<void>> = {};
  const store = createPaymentStore({
    home,
    answers: { '/resident/unit': home, '/user/profile': profile },
    delays,
    post,
  });
  store.dispatch(getUserSuccess({ response: { profile: { userId: 'ada' } as never } }));
  const review = () => <FlexCheckoutButton amountCents={1_200_00} />;
  renderScreen(store, { HomeTabs: review, Elsewhere: null, ProgressiveAuth: null }, { wrapper: WalletProvider });
  const button = await screen.findByRole('button', { name: 'Continue with Flex', busy: false });
  delays[held] = waiting;
  fireEvent.click(button);
  await act(async () => {});
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  await act(async () => goOn());
  await act(async () => {});
  expect(askPartner).not.toHaveBeenCalled();
  expect(navigationRef.getCurrentRoute()?.name).toBe('Elsewhere');
});

test.each([
  ['a payment', true, 'Your payment was submitted'],
  ['a sign-up', false, 'You’re signed up for Flex'],
])('a member who leaves before Flex has confirmed %s still hears of it', async (_, isMember, notice) => {
  const store = createPaymentStore({ home: { uuid: 'home', inNetwork: false }, answers: {} });
  store.dispatch(getUserSuccess({ response: { profile: { userId: 'ada' } as never } }));
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  showPayment(store, () => <FlexCheckoutButton amountCents={1_200_00} />);
  await screen.findByRole('button', { name: 'Continue with Flex' });
  let confirm = () => {};
  const answer = new Promise<void>((resolve) => (confirm = resolve));
  jest
    .mocked(postToPartner)
    .mockImplementation(async (path) => (path === '/flex/plan' ? { isMember, details: {} } : answer));
  jest.mocked(postToPartnerWithRetry).mockReturnValue(answer);
  jest.mocked(askPartner).mockResolvedValueOnce(isMember ? 'pay' : 'manual');
  await flexKit.loadToken(async () => 'flex');
  const checkout = flexKit.openCheckout();
  act(() => navigationRef.dispatch(StackActions.replace('Elsewhere')));
  confirm();
  await act(() => checkout);
  await waitFor(() => expect(JSON.stringify(presentedToasts())).toContain(notice));
});
