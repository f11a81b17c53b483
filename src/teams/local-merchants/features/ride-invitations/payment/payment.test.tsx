import { setAuthTokens } from '@core/features/auth/state';
import { refreshPointsRates } from '@core/features/loyalty/conversion';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { asCents, type Cents } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { FormProvider, type UseFormReturn, useForm, useWatch } from 'react-hook-form';
import { Provider } from 'react-redux';
import { toLyftRequest, type ValidRideForm } from '../forms/booking-request';
import { isSplitPending } from '../forms/schemas';
import { INITIAL_VALUES, type MemberRideFormValues } from '../forms/values';
import { PriceLines } from '../parts/PriceLines';
import { PaymentBreakdownProvider } from './payment-breakdown';
import { CardPaymentForm, PointsPaymentForm, ZelkCashPaymentForm } from './payment-forms';

const card = { id: 7, uuid: 'visa' } as WalletCreditCard;
const place = { mainText: 'Home', secondaryText: '', address: '1 Home St', lat: 40.7, lng: -74, types: [] };

/** As the ride form has it. */
function Lines({ priceCents }: { priceCents: Cents }) {
  const { points, zelkCash, card } = useWatch<MemberRideFormValues>() as MemberRideFormValues;
  return <PriceLines cost={{ priceCents }} points={points} zelkCash={zelkCash} card={card} />;
}

let form: UseFormReturn<MemberRideFormValues>;
function Ride({ cents }: { cents?: number }) {
  form = useForm<MemberRideFormValues>({ defaultValues: INITIAL_VALUES });
  const costCents = cents === undefined ? undefined : asCents(cents);
  return (
    <FormProvider {...form}>
      <PaymentBreakdownProvider partner="lyft" costCents={costCents} cardId={card.id}>
        <CardPaymentForm selectedCard={card} />
        {/* As in the ride form: there is nothing to choose until a price above 0 is known. */}
        {costCents ? (
          <>
            <PointsPaymentForm />
            <ZelkCashPaymentForm />
            <Lines priceCents={costCents} />
          </>
        ) : null}
      </PaymentBreakdownProvider>
    </FormProvider>
  );
}

/** What the booking request would charge at this price, once the split is settled. */
async function findPayment(cents: number) {
  const priced = () => ({ ...form.getValues(), cost: { priceCents: asCents(cents) } });
  await waitFor(() => expect(isSplitPending(priced())).toBe(false));
  const { payment } = toLyftRequest(
    { ...priced(), origin: place, destination: place, fareEstimate: {} } as unknown as ValidRideForm,
    'INVITE',
  );
  return [payment?.points?.points ?? 0, payment?.zelkCash?.amountCents ?? 0, payment?.card?.amountCents ?? 0];
}

let store: AppStore;
interface Rate {
  centsPerPoint: number;
  /** The member’s. */
  balance?: number;
  isDown?: boolean;
}
function openRide(rate: Rate) {
  const get = async ({ url, params = {} }: FetcherRequest) => {
    await new Promise((resolve) => setTimeout(resolve, 1));
    if (url === '/loyalty/user') {
      return { data: { availablePoints: rate.balance ?? 5000, currentTierName: 'Blue', nextTierName: null } };
    }
    if (url.includes('cash')) return { data: { zelkCashBalanceCents: 300, eligibleToUseAmountCents: 300 } };
    if (rate.isDown) throw { code: 'ERR_NETWORK' };
    const { pointAmount = 0, dollarAmount = 0 } = params as Record<string, number>;
    const worth = (pointAmount * rate.centsPerPoint) / 100;
    return {
      data: pointAmount
        ? { pointsValue: worth }
        : { pointsAmount: Math.round(dollarAmount * 100) / rate.centsPerPoint },
    };
  };
  store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  return (cents?: number) => (
    <Provider store={store}>
      <Ride cents={cents} />
    </Provider>
  );
}

test('what the member chose to pay with outlives the prices that are read anew, as far as they take it', async () => {
  const ride = openRide({ centsPerPoint: 1 });
  const slider = () => screen.getByRole('slider').getAttribute('aria-valuenow');

  const { rerender } = render(ride(2000));
  await screen.findByText('of 2,000 points');
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'PageUp' }));
  await screen.findByText('$3.00 available');
  fireEvent.click(screen.getByRole('switch'));
  const [points = 0] = await findPayment(2000);
  expect(points).toBeGreaterThan(0);

  for (const cents of [undefined, 2500]) await act(async () => rerender(ride(cents)));
  expect(await findPayment(2500)).toEqual([points, 300, 2200 - points]);
  expect(slider()).toBe(String(points));

  // Of the points, a cheaper ride takes what it costs.
  await act(async () => rerender(ride(points - 50)));
  expect(await findPayment(points - 50)).toEqual([points - 50, 0, 0]);

  // A ride that the offer covers leaves nothing to pay. With the next price, all that was chosen pays again.
  await act(async () => rerender(ride(0)));
  expect(await findPayment(0)).toEqual([0, 0, 0]);
  await act(async () => rerender(ride(1000)));
  expect(await findPayment(1000)).toEqual([points, 300, 700 - points]);
  expect(slider()).toBe(String(points));
  // Taken off by the member, they stay off.
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'Home' }));
  await act(async () => rerender(ride(2000)));
  expect(await findPayment(2000)).toEqual([0, 300, 1700]);
});

test.each([1, 2, 3])(
  'whatever the rides in between cost, the choice pays as far as the price takes it (%i)',
  async (seed) => {
    let state = seed * 7919;
    const upTo = (most: number) => {
      state = (state * 48_271) % 2_147_483_647;
      return state % (most + 1);
    };
    const ride = openRide({ centsPerPoint: 1 });
    let cents = 2000;
    const { rerender } = render(ride(cents));
    await screen.findByRole('slider');
    await screen.findByText('$3.00 available');
    let chosen = 0;
    /** The methods in use, in the order in which they pay. */
    let order: ('points' | 'cash')[] = [];
    const use = (method: 'points' | 'cash', isOn: boolean) => {
      if (!isOn) order = order.filter((other) => other !== method);
      else if (!order.includes(method)) order = [...order, method];
    };

    for (let turn = 0; turn < 30; turn += 1) {
      const move = cents > 0 ? upTo(3) : 3;
      if (move === 0) {
        const key = ['Home', 'PageUp', 'PageDown', 'End'][upTo(3)];
        await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key }));
        [chosen = 0] = await findPayment(cents);
        use('points', chosen > 0);
      } else if (move === 1) {
        fireEvent.click(screen.getByRole('switch'));
        use('cash', screen.getByRole('switch').getAttribute('aria-checked') === 'true');
      } else {
        // Often before it is known how many points the ride before takes.
        for (let looks = upTo(2); looks >= 0; looks -= 1) {
          cents = upTo(4) === 0 ? 0 : 200 + upTo(4000);
          rerender(ride(cents));
          await act(() => new Promise((resolve) => setTimeout(resolve, upTo(3))));
        }
      }
      let rest = cents;
      const paid = { points: 0, cash: 0 };
      for (const method of order) {
        paid[method] = Math.min(method === 'points' ? chosen : 300, rest);
        rest -= paid[method];
      }
      expect(await findPayment(cents)).toEqual([paid.points, paid.cash, rest]);
    }
  },
);

test('points that have come to be worth less pay less, and the card the rest', async () => {
  const rate = { centsPerPoint: 1 };
  const ride = openRide(rate);
  render(ride(2000));
  await screen.findByText('of 2,000 points');
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' }));
  expect(await findPayment(2000)).toEqual([2000, 0, 0]);
  rate.centsPerPoint = 0.5;
  await act(async () => void store.dispatch(refreshPointsRates()));
  await waitFor(async () => expect(await findPayment(2000)).toEqual([2000, 0, 1000]));
});

test('points go on paying before Zelk Cash while nobody can say what a new balance is worth', async () => {
  const rate: Rate = { centsPerPoint: 1 };
  const ride = openRide(rate);
  const { rerender } = render(ride(400));
  await screen.findByText('of 400 points');
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' }));
  await act(async () => rerender(ride(500)));
  await screen.findByText('$3.00 available');
  fireEvent.click(screen.getByRole('switch'));
  expect(await findPayment(500)).toEqual([400, 100, 0]);
  Object.assign(rate, { balance: 4000, isDown: true });
  await act(async () => {
    await store.dispatch(loyaltyUserApi.endpoints.loyaltyUser.initiate(undefined, { forceRefetch: true }));
  });
  await screen.findByText('We couldn’t check your points.');
  expect(await findPayment(500)).toEqual([400, 100, 0]);
});

test('all of the points can be chosen where they are worth a part of a cent', async () => {
  render(openRide({ centsPerPoint: 0.55511 })(6000));
  await screen.findByText('of 5,000 points');
  await act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' }));
  expect(await findPayment(6000)).toEqual([5000, 0, 6000 - 2776]);
});

test('no charge is named before it is known what the card has to pay', async () => {
  const ride = openRide({ centsPerPoint: 1 });
  const { rerender } = render(ride(2000));
  const charge = () => screen.getByText('Charged to your card').parentElement?.textContent;
  expect(charge()).toBe('Charged to your card');
  await waitFor(() => expect(charge()).toBe('Charged to your card$20.00'));
  rerender(ride(2500));
  expect(charge()).toBe('Charged to your card');
  await waitFor(() => expect(charge()).toBe('Charged to your card$25.00'));
});
