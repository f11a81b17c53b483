import { renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createAppStore } from '../store/create-store';
import { ownerOf } from '../store/registry';
import type { ThunkExtra } from '../store/thunk-extra';
import { useAuthAwareListExperiencesQuery } from './requests';
import {
  experienceBooked,
  selectExperienceCheckout,
  selectSelectedAddOns,
  setCheckoutData,
  setPaysWithPoints,
  toggleAddOn,
} from './state';

test('selected add-ons keep the order of the list, and are forgotten at logout', () => {
  const store = createAppStore({} as ThunkExtra);
  const select = selectSelectedAddOns([{ id: 'wine' }, { id: 'cake' }, { id: 'photo' }]);
  expect(select(store.getState())).toEqual([]);
  store.dispatch(setCheckoutData({ selectedAddOnIds: ['photo', 'gone', 'wine'] }));
  expect(select(store.getState())).toEqual([{ id: 'wine' }, { id: 'photo' }]);
  expect(['experienceNavigation', 'experienceCheckout'].map(ownerOf)).toEqual(['member', 'member']);
});

test('add-ons and points stay chosen when only the time changes, and end with the booking', () => {
  const store = createAppStore({} as ThunkExtra);
  const open = (experienceId: string, ticketOptionId: string) => {
    store.dispatch(setCheckoutData({ experienceId, ticketOptionId }));
    const { paysWithPoints, checkoutData } = selectExperienceCheckout(store.getState());
    return [paysWithPoints, checkoutData?.selectedAddOnIds ?? []];
  };
  const choose = () => {
    store.dispatch(setPaysWithPoints(true));
    store.dispatch(toggleAddOn('wine'));
  };
  const [chosen, none] = [
    [true, ['wine']],
    [false, []],
  ];
  expect(open('supper', 'early')).toEqual(none);
  choose();
  expect(open('supper', 'late')).toEqual(chosen);
  expect(open('opera', 'late')).toEqual(none);
  choose();
  store.dispatch(experienceBooked({ experienceId: 'opera', ticketOptionId: 'late' }));
  expect(open('opera', 'late')).toEqual(none);
});

const DATES = ['2027-03-08T00:30:00Z', '2027-03-01T00:30:00Z'];

test('the list comes from the one endpoint that matches the sign-in state, with the next date of each first', async () => {
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: [{ id: url, title: 'Jazz', occurrences: DATES.map((startsAt) => ({ occurrenceId: startsAt, startsAt })) }],
  }));
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  const { result, rerender } = renderHook((options) => useAuthAwareListExperiencesQuery({ limit: 5 }, options), {
    initialProps: { isAuthenticated: true, skip: true },
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  rerender({ isAuthenticated: false, skip: false });
  await waitFor(() => expect(result.current.data).toMatchObject([{ id: '/public/experiences' }]));
  rerender({ isAuthenticated: true, skip: false });
  await waitFor(() => expect(result.current.data).toMatchObject([{ id: '/experiences' }]));
  expect(result.current.data?.[0]?.occurrences.map(({ startsAt }) => startsAt)).toEqual([DATES[1], DATES[0]]);
  expect(get.mock.calls.map(([request]) => request)).toMatchObject([
    { auth: false, params: { limit: 5 } },
    { auth: true, params: { limit: 5 } },
  ]);
});
