/*
 * Checks the treatment rules and the three hooks that load the catalog, the bookable days and the
 * free times. The rules are called directly, with one treatment that has tiers and tax and one
 * derived from it without either. The hooks run through `render` on a real store whose fetcher is
 * a mock, so a request passes through the store's own code and ends at `get` or `post`.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createAppStore } from '../store/create-store';
import type { ThunkExtra } from '../store/thunk-extra';
import { getLowestPrice, mapCatalogToServiceGroups, priceSpaService, selectSpaService } from './rules';
import type { SpaService } from './types';
import { useSpaAvailableDates, useSpaCatalog, useSpaTimeSlots } from './use-spa';

const massage: SpaService = {
  id: 11,
  name: 'Massage',
  description: '',
  category: 'Massage',
  minutes: 50,
  price: 165,
  taxRate: 0.045,
  tiers: [
    {
      name: 'Therapist',
      options: [
        { id: 111, minutes: 50, price: 165 },
        { id: 112, minutes: 80, price: 235.1 },
      ],
    },
  ],
  enhancements: [{ id: 901, name: 'Hot stones', price: 25.2 }],
};
const stretch: SpaService = { ...massage, id: 13, price: 85, taxRate: undefined, tiers: undefined, enhancements: [] };

test('services are grouped in the catalog’s order', () => {
  const facial = { ...stretch, category: 'Skin care' };
  // `stretch` comes after the facial but joins the group that `massage` opened: groups stand in
  // the order of their first treatment.
  expect(mapCatalogToServiceGroups({ services: [massage, facial, stretch] })).toEqual([
    { title: 'Massage', services: [massage, stretch] },
    { title: 'Skin care', services: [facial] },
  ]);
  expect(mapCatalogToServiceGroups(undefined)).toEqual([]);
});

// Each row ends in subtotal, complimentary, taxes and total. In the first, 235.1 + 25.2 is 260.3,
// of which 4.5% is 11.7135, kept as 11.71, so the total is 272.01. In the last, the session covers
// 165 of 190.2 and tax falls on the remaining 25.2 only: 1.134 becomes 1.13 and the total 26.33.
// The third asks for extra 901, which `stretch` does not offer, and is not charged for it.
test.each([
  ['a length with an extra, in whole cents', massage, 112, [901], false, [260.3, 0, 11.71, 272.01]],
  ['the first length by default', massage, undefined, [], false, [165, 0, 7.43, 172.43]],
  ['a single length without tax', stretch, undefined, [901], false, [85, 0, 0, 85]],
  ['the extras of a complimentary session', massage, 111, [901], true, [190.2, 165, 1.13, 26.33]],
])('the price of %s', (_, service, optionId, extras, isComplimentary, [subtotal, complimentary, taxes, total]) => {
  const price = priceSpaService({ ...selectSpaService(service, optionId, extras), isComplimentary });
  expect(price).toEqual({ subtotal, complimentary, taxes, total });
});

test('a treatment costs what its cheapest length does, or its own price where none is listed', () => {
  // The service's own 300 is above both lengths, so 165 can come only from the tiers. With a tier
  // that has no options, 300 is what is left.
  const service = { ...massage, price: 300 };
  const prices = [service, { ...service, tiers: [{ name: 'Therapist', options: [] }] }].map(getLowestPrice);
  expect(prices).toEqual([165, 300]);
});

function render<Props, Result>(use: (props: Props) => Result, initialProps: Props, fetcher: object) {
  // Made outside the wrapper, so that a rerender keeps the same store and the state of earlier
  // requests.
  const store = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  return renderHook(use, {
    initialProps,
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
}

test('only the shown month’s days appear, whichever answer comes last', async () => {
  const answers: Record<string, (value: unknown) => void> = {};
  const post = jest.fn(
    ({ body }: { body: { month: string } }) =>
      new Promise((resolve) => {
        answers[body.month] = resolve;
      }),
  );
  // An id of 0 is a valid treatment and must not pass for a missing one. The slash in the location
  // has to be escaped to stay within one segment of the path.
  const inputs = { locationId: 'loc=equinox=null=a/b', serviceId: 0 as number | null, year: '2027', month: '7' };
  const { result, rerender } = render(useSpaAvailableDates, inputs, { post });
  await waitFor(() => expect(post).toHaveBeenCalledTimes(1));
  expect(post.mock.calls[0]?.[0]).toMatchObject({
    url: '/fitness/locations/loc%3Dequinox%3Dnull%3Da%2Fb/spa-date-availability',
    body: { year: '2027', month: '07', preference: 'ANY', serviceIds: [0] },
  });

  rerender({ ...inputs, month: '12' });
  await waitFor(() => expect(post).toHaveBeenCalledTimes(2));
  await act(async () => answers['12']?.({ data: { availableDates: ['2027-12-01'] } }));
  // July's answer arrives after December's, for a month no longer shown, and must not replace it.
  await act(async () => answers['07']?.({ data: { availableDates: ['2027-07-01'] } }));
  await waitFor(() => expect(result.current.availableDates).toEqual(['2027-12-01']));

  act(() => result.current.fetchDates('2028', '1'));
  expect(result.current.availableDates).toBeUndefined();
  await waitFor(() => expect(post).toHaveBeenCalledTimes(3));
  // Without a treatment there is nothing to ask, so the January answer still under way is dropped
  // and no fourth request follows.
  rerender({ ...inputs, serviceId: null });
  await act(async () => answers['01']?.({ data: { availableDates: ['2028-01-03'] } }));
  expect(result.current.availableDates).toBeUndefined();
  expect(post).toHaveBeenCalledTimes(3);
});

test('a failed request for a day leaves no practitioners, and can be repeated', async () => {
  const practitioners = [{ id: 'maya', name: 'Maya', timeSlots: ['10:00'] }];
  const post = jest.fn().mockRejectedValueOnce(new Error('Offline')).mockResolvedValue({ data: { practitioners } });
  const { result } = render(useSpaTimeSlots, { locationId: 'club', serviceId: 1, date: '2027-01-04' }, { post });
  await waitFor(() => expect(result.current.isError).toBe(true));
  expect(result.current.practitioners).toEqual([]);
  act(() => result.current.fetchTimeSlots());
  await waitFor(() => expect(result.current.practitioners).toEqual(practitioners));
});

test('a month and a day that are fully booked may come without their lists', async () => {
  // The hooks pass on the days and times as they come, so the empty lists expected here have to be
  // filled in by the request layer beneath them.
  const post = async ({ url }: { url: string }) => ({
    data: url.endsWith('timeslots') ? { practitioners: [{ id: 'maya', name: 'Maya' }] } : {},
  });
  const inputs = { locationId: 'club', serviceId: 1, year: '2027', month: '1', date: '2027-01-04' };
  const { result } = render(
    (booking: typeof inputs) => ({ month: useSpaAvailableDates(booking), day: useSpaTimeSlots(booking) }),
    inputs,
    { post },
  );
  await waitFor(() => expect(result.current.month.availableDates).toEqual([]));
  await waitFor(() => expect(result.current.day.practitioners).toEqual([{ id: 'maya', name: 'Maya', timeSlots: [] }]));
});

test('without a club no catalog is requested', () => {
  const get = jest.fn();
  const { result } = render(useSpaCatalog, '', { get });
  expect(result.current).toMatchObject({ serviceGroups: [], isLoading: false });
  expect(get).not.toHaveBeenCalled();
});
