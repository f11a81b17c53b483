import { TextDecoder } from 'node:util';
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { useLoyaltyRecordQuery } from '@core/features/loyalty/requests';
import { setPaymentAmount } from '@core/features/payment-checkout/actions';
import { selectNetPayment, selectPayWithPoints } from '@core/features/payment-checkout/selectors';
import { leaveOutRentCredit } from '@core/features/payment-checkout/state';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { asDollars } from '@core/services/format/money';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { presentedToasts } from '@kit/toasts/presenter';
import { productAnalytics } from '@platform/analytics';
import { NavigationContainer, StackActions } from '@react-navigation/native';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { PaymentMayBeProcessingError, PaymentNotSentError } from '../housing-checkout/submission/errors';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { AvailableRewards } from './parts/AvailableRewards';
import { PayWithPointsBlock } from './parts/PayWithPointsBlock';
import { PointsSettingSheet } from './parts/PointsSettingSheet';
import { getHighestOptionForPoints, pointsError } from './rules';
import { useHousingPayWithPoints, useLimitToAvailablePoints } from './use-housing-pay-with-points';
import { describePoints, type PointsSaveResult } from './use-points-settings';
import { tellOfCredit, useRentCreditPurchase } from './use-rent-credit-purchase';

Object.assign(globalThis, { TextDecoder });

jest.mock('@core/features/loyalty/requests', () => ({
  ...jest.requireActual('@core/features/loyalty/requests'),
  useAvailablePoints: () => mockAvailablePoints,
}));
let mockAvailablePoints = 20_000;

test.each([
  [0, 0, ''],
  [999, 5, 'Minimum points payment is 1000 points'],
  [1000, 5.5, ''],
  [5001, 27, 'You have 5,000 points available'],
  [5000, 27.51, 'This exceeds the value of your rent payment'],
])('%d points worth $%d for a rent of $27.50', (points, cashValue, error) => {
  expect(pointsError({ points, cashValue, availablePoints: 5000, paymentAmount: 27.5 })).toBe(error);
});

test.each([
  [5000, '5,000 points each month'],
  [800, '5,000 points each month. You have 800 now.'],
])('points set for each payment, with a balance of %d', (availablePoints, text) => {
  const settings = { payWithPointsStrategy: 'FIXED_AMOUNT', pointAmount: 5000 } as const;
  expect(describePoints(settings, 'each month', availablePoints)).toBe(text);
});

test('the highest suggestion that the member can fill', () => {
  const options = [5000, 10_000, 25_000].map((max) => ({ min: 0, mid: 0, max }));
  expect([12_000, 4000].map((points) => getHighestOptionForPoints(points, options)?.max)).toEqual([10_000, undefined]);
  expect(getHighestOptionForPoints(12_000)).toBeUndefined();
});

function AutopayPoints({ onSave }: { onSave: () => Promise<PointsSaveResult> }) {
  const sheet = useZelkSheet();
  return (
    <>
      <button type="button" onClick={sheet.open}>
        Change
      </button>
      <PointsSettingSheet sheet={sheet} description="" saved={5000} onSave={onSave} />
    </>
  );
}

test('whoever leaves while the points of their autopay are saved hears that they weren’t', async () => {
  const { promise, resolve } = Promise.withResolvers<PointsSaveResult>();
  const fetcher = { get: async () => ({ data: {} }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Autopay: <AutopayPoints onSave={() => promise} />, Other: 'Another page' });
  fireEvent.click(screen.getByText('Change'));
  fireEvent.click(await screen.findByRole('button', { name: 'Save points' }));
  await act(async () => navigationRef.dispatch(StackActions.replace('Other')));
  await act(async () => resolve({ isSaved: false, message: 'Not saved' }));
  expect(JSON.stringify(presentedToasts())).toContain('Not saved');
});

const noChange = async () => undefined;

describe('points of a payment', () => {
  let store: AppStore;
  let bought: number[];
  let isRefused: boolean;
  let isUnpriced: boolean;
  let balanceReads: number;
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const form = () => selectNetPayment(store.getState());

  beforeEach(() => {
    bought = [];
    isRefused = false;
    isUnpriced = false;
    balanceReads = 0;
    const total = () => ({ totalValue: bought.reduce((sum, points) => sum + points * 0.0055, 0) });
    store = createAppStore({
      fetcher: {
        async get({ url, params }: FetcherRequest) {
          if (url === '/loyalty/credits/rent') return { data: total() };
          if (url === '/loyalty/user') balanceReads += 1;
          if (isUnpriced) throw { code: 'DOWN', status: 500 };
          if (url === '/loyalty/user') return { data: { availablePoints: 20_000 } };
          return { data: { pointsValue: Number(params?.pointAmount) * 0.0055 } };
        },
        async post({ body }: FetcherRequest) {
          if (isRefused) throw { code: 'CLOSED', status: 422, message: 'Closed today' };
          bought.push((body as { points: number }).points);
          return { data: total() };
        },
      },
      handleError: () => {},
    } as unknown as ThunkExtra);
    setStore(store);
    store.dispatch(setPaymentAmount(asDollars(100)));
  });

  test('count once they are worth something and allowed', async () => {
    const { result } = renderHook(useHousingPayWithPoints, { wrapper });
    await act(() => result.current.choose(10_000));
    expect(form().netPaymentAmountInCents).toBe(4500);
    await act(() => result.current.choose(500));
    expect(result.current.error).toMatch(/^Minimum/);
    expect(form().netPaymentAmountInCents).toBe(4500);
    // The answer to an overtaken question changes nothing.
    await act(() => Promise.all([result.current.choose(2000), result.current.choose(4000)]));
    expect(form().netPaymentAmountInCents).toBe(7800);
    act(() => void result.current.remove());
    expect(form().netPaymentAmountInCents).toBe(10_000);
  });

  test('keep what is set when their value can’t be read, and say so', async () => {
    const { result } = renderHook(useHousingPayWithPoints, { wrapper });
    await act(() => result.current.choose(10_000));
    isUnpriced = true;
    await act(() => result.current.choose(6000));
    expect(result.current.error).toMatch(/^We couldn’t work out/);
    expect(form().netPaymentAmountInCents).toBe(4500);
    await act(() => result.current.choose(0));
    expect(form().netPaymentAmountInCents).toBe(10_000);
  });

  test.each([
    [4180, 4180, 7701],
    [900, 0, 10_000],
    ['unpriced', 0, 10_000],
  ])('go down with a balance of %p, except while the payment itself spends them', async (balance, kept, netCents) => {
    mockAvailablePoints = 20_000;
    const { result } = renderHook(useHousingPayWithPoints, { wrapper });
    await act(() => result.current.choose(10_000));
    const limit = renderHook(({ isPaying }) => useLimitToAvailablePoints(isPaying), {
      wrapper,
      initialProps: { isPaying: true },
    });
    mockAvailablePoints = typeof balance === 'number' ? balance : 4180;
    isUnpriced = balance === 'unpriced';
    await act(async () => limit.rerender({ isPaying: true }));
    expect(form().netPaymentAmountInCents).toBe(4500);
    await act(async () => limit.rerender({ isPaying: false }));
    await waitFor(() => expect(form().netPaymentAmountInCents).toBe(netCents));
    expect(selectPayWithPoints(store.getState())).toBe(kept);
    mockAvailablePoints = 20_000;
  });

  test('that became credit are named when the payment after them fails', () => {
    const quote = { points: 2000, pointsCashValue: 11 } as RentPaymentQuote;
    const credit = 'Your 2,000 points are now a credit of $11.00. We’ll use it when you pay.';
    const declined = { code: 'CARD_DECLINED', message: 'Your card was declined.', humanReadableMessage: true };
    const said = (error: unknown) => getErrorMessage(tellOfCredit(error, quote));
    expect(said(declined)).toBe(`Your card was declined. ${credit}`);
    expect(said({ code: 'X', message: 'stack trace' })).toBe(credit);
    expect(tellOfCredit(declined, { ...quote, points: 0 } as RentPaymentQuote)).toBe(declined);
    tellOfCredit(new PaymentMayBeProcessingError(), quote);
    expect(JSON.stringify(presentedToasts())).toContain('2,000 points are now a credit of $11.00. If this payment');
  });

  test('say why they can’t be slid, and ask again', async () => {
    isUnpriced = true;
    render(<PayWithPointsBlock onMove={() => {}} />, {
      wrapper: ({ children }) => (
        <Provider store={store}>
          <ThemeProvider>
            <NavigationContainer>{children}</NavigationContainer>
          </ThemeProvider>
        </Provider>
      ),
    });
    await screen.findByText('We couldn’t check your points.');
    expect(screen.getByRole('button', { name: 'Try again' })).toBeTruthy();
  });

  test('can be used once their balance, which couldn’t be read at first, is there', async () => {
    isUnpriced = true;
    store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
    renderScreen(store, { Review: <AvailableRewards isPaying={false} onMove={() => {}} /> });
    await screen.findByText('We couldn’t check your points.');
    expect(screen.queryByRole('slider')).toBeNull();
    isUnpriced = false;
    fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
    await screen.findByRole('slider');
  });

  test('stay points when the payment won’t be sent', async () => {
    const { result } = renderHook(() => useRentCreditPurchase({ screen: 'venmo-checkout' }), { wrapper });
    await act(() =>
      expect(result.current.purchaseCredits(10_000, async () => 'Already paid.')).rejects.toThrow(PaymentNotSentError),
    );
    expect(bought).toEqual([]);
  });

  test('are bought once a screen, and never counted twice', async () => {
    const sent = jest.spyOn(productAnalytics, 'send');
    const codes = () =>
      sent.mock.calls.map(([event]) => (event as unknown as { properties: { code: string } }).properties.code);
    const points = renderHook(useHousingPayWithPoints, { wrapper });
    const { result } = renderHook(() => useRentCreditPurchase({ screen: 'venmo-checkout' }), { wrapper });
    renderHook(() => useLoyaltyRecordQuery(true), { wrapper });
    await act(() => points.result.current.choose(10_000));
    // The credit couldn't be read, and the member went on without it.
    act(() => void store.dispatch(leaveOutRentCredit(true)));

    isRefused = true;
    await expect(result.current.purchaseCredits(10_000, noChange)).rejects.toMatchObject({ message: 'Closed today' });
    isRefused = false;
    await act(() => result.current.purchaseCredits(10_000, noChange));
    await act(async () => {});
    expect(form()).toMatchObject({ payWithPointsAmountInCents: 0, netPaymentAmountInCents: 4500 });
    expect(balanceReads).toBe(2);

    // The payment failed, and the member adds more points before pressing again.
    await act(() => points.result.current.choose(2000));
    await act(() =>
      expect(result.current.purchaseCredits(2000, noChange)).rejects.toMatchObject({ humanReadableMessage: true }),
    );
    expect(form().netPaymentAmountInCents).toBe(4500);
    await result.current.purchaseCredits(0, noChange);
    expect(bought).toEqual([10_000]);
    expect(codes()).toEqual([
      'rent-credits-purchase-started',
      'rent-credits-purchase-failed',
      'rent-credits-purchase-started',
      'rent-credits-purchase-succeeded',
    ]);
  });
});
