import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asDollars, asPoints } from '@core/services/format/money';
import { act, renderHook, waitFor } from '@testing-library/react';
import { forgetChoices } from '@travel/bookings/choices';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useTravelCredits } from './TravelCreditsProvider';

const FREE = { type: 'TRAVEL_CREDIT', typeId: 'status', creditInstanceId: 'free', amount: 195 };
const CASH = { type: 'ZELK_CASH', typeId: 'cash', amount: 50 };

function setUp(...credits: object[]) {
  const get = async () => ({ data: { credits } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  async function open(purchaseId: string, initialCreditId?: string) {
    const request = { bookingType: CheckoutBookingTypes.BLADE, initialCreditId, skip: false };
    const { result, unmount } = renderHook(() => useTravelCredits({ ...request, purchaseId }), { wrapper });
    await waitFor(() => expect(result.current.credits).toHaveLength(credits.length));
    return { result, unmount, read: () => [result.current.enabledCredits.length, result.current.enabledPoints] };
  }
  return { store, open };
}

test('a free flight that was switched off and the chosen points stay for the trip until it is booked', async () => {
  const { store, open: openCheckout } = setUp(FREE);
  const open = (purchaseId: string) => openCheckout(purchaseId, 'free');
  const first = await open('JFK-MAN');
  expect(first.read()).toEqual([1, 0]);
  act(() => first.result.current.credits.forEach(first.result.current.toggleCredit));
  act(() => first.result.current.setEnabledPoints(asPoints(8000), asDollars(80)));
  expect(first.read()).toEqual([0, 8000]);
  first.unmount();

  expect((await open('EWR-MAN')).read()).toEqual([1, 0]);
  const again = await open('JFK-MAN');
  expect(again.read()).toEqual([0, 8000]);
  act(() => void store.dispatch(forgetChoices(CheckoutBookingTypes.BLADE)));
  expect((await open('JFK-MAN')).read()).toEqual([1, 0]);
});

test('a free flight stays off where the member has chosen Zelk Cash for the trip: both would lock each other', async () => {
  const { open } = setUp(FREE, CASH);
  const { result, unmount } = await open('JFK-MAN');
  act(() => result.current.toggleCredit(result.current.credits[1] as never));
  unmount();
  expect((await open('JFK-MAN', 'free')).result.current.enabledCredits).toEqual([expect.objectContaining(CASH)]);
  expect((await open('EWR-MAN', 'free')).result.current.enabledCredits).toEqual([expect.objectContaining(FREE)]);
});

test('a free flight and Zelk Cash are never both on, also when one was chosen with a card that can’t use the other', async () => {
  const get = async ({ params }: { params: { cardId: string } }) => ({
    data: { credits: [FREE, params.cardId === 'capped' ? { ...CASH, amount: 0 } : CASH] },
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const request = { bookingType: CheckoutBookingTypes.BLADE, initialCreditId: 'free', purchaseId: 'JFK', skip: false };
  const { result, rerender } = renderHook(({ cardId }) => useTravelCredits({ ...request, cardId }), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
    initialProps: { cardId: 'usual' },
  });
  const toggle = (at: number) => act(() => result.current.toggleCredit(result.current.credits[at] as never));
  const readUsed = () =>
    result.current.enabledCredits.filter(({ amount }) => amount).map(({ creditInstanceId }) => creditInstanceId);
  async function payWith(cardId: string) {
    rerender({ cardId });
    await waitFor(() => expect(result.current.credits).toHaveLength(2));
  }
  await payWith('usual');
  toggle(0);
  toggle(1);
  expect(readUsed()).toEqual([undefined]);
  await payWith('capped');
  expect(readUsed()).toEqual([]);
  toggle(0);
  expect(readUsed()).toEqual(['free']);
  await payWith('usual');
  expect(readUsed()).toEqual([undefined]);
  toggle(1);
  expect(readUsed()).toEqual(['free']);
});

test('only the first credits hold back the card that pays: whoever has just chosen another one goes on seeing it', async () => {
  const get = async () => ({ data: { credits: [CASH] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const { result, rerender } = renderHook(
    (card: { cardId: string; skip: boolean }) => useTravelCredits({ bookingType: CheckoutBookingTypes.BLADE, ...card }),
    {
      wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
      initialProps: { cardId: '', skip: true },
    },
  );
  rerender({ cardId: 'usual', skip: false });
  expect(result.current.areFirstCreditsLoading).toBe(true);
  await waitFor(() => expect(result.current.areFirstCreditsLoading).toBe(false));
  rerender({ cardId: 'other', skip: false });
  expect(result.current).toMatchObject({ isLoading: true, areFirstCreditsLoading: false });
});

test.each([
  {
    what: 'quote for a stay',
    bookingType: CheckoutBookingTypes.HOTEL,
    first: { quoteId: '1' },
    second: { quoteId: '2' },
  },
  {
    what: 'chauffeur’s car',
    bookingType: CheckoutBookingTypes.BLACKLANE,
    first: { bookingAmount: 128 },
    second: { bookingAmount: 162 },
  },
])('credits stay on while those for another $what are read, but not while those of another card are', async (order) => {
  const { bookingType, first, second } = order;
  const get = async () => ({ data: { credits: [CASH] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const shared = { bookingType, purchaseId: 'new', skip: false };
  const { result, rerender } = renderHook((asked: object) => useTravelCredits({ ...shared, ...asked }), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
    initialProps: { cardId: 'usual', ...first },
  });
  await waitFor(() => expect(result.current.credits).toHaveLength(1));
  act(() => result.current.credits.forEach(result.current.toggleCredit));
  rerender({ cardId: 'usual', ...second });
  expect(result.current).toMatchObject({ isLoading: true, totalEnabledCredits: 50 });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  rerender({ cardId: 'other', ...second });
  expect(result.current).toMatchObject({ isLoading: true, totalEnabledCredits: 0 });
});
