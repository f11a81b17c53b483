/*
 * Runs the hooks for the studio pickers and the booked classes against a real store, with the
 * fetcher, the sign-in check and the locating state replaced. Each test builds its own store, so
 * nothing that one has read reaches the next. Most change what the fetcher answers or what the
 * hook is given, trigger another read and wait for the new result. The locating flag is shared by
 * the whole module, so a test that sets it has to set it back.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useFitnessClassStates } from './class-state';
import { useBookedClasses, useFitnessPartnerLocationsV2 } from './partner-classes';
import { fitnessApi } from './requests';

jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  // Signed in, because the hook for the pickers sends no request otherwise and would never count
  // as loaded.
  useAuthEnforcer: () => ({ isAuthenticated: true }),
}));
/**
 * Jest lifts the mock factory above this line and lets it refer to outer variables only if their
 * names begin with "mock". The value is read at each call of the hook, so a test can change it
 * between renders.
 */
let mockIsLocating = false;
jest.mock('@core/features/location/use-effective-location', () => ({
  useEffectiveLocation: () => ({ isLocating: mockIsLocating }),
}));

test('whoever picks "Near you", which stands in for the regions that failed, still has studios to choose from', async () => {
  const location = { zelkLocationId: 'loc=barrys=1=barrys', name: 'Barry’s Chelsea', region: '1' };
  let hasFailed = true;
  async function get({ url }: { url: string }) {
    // Studios are answered whatever `hasFailed` says; all other requests fail while it is set.
    if (url === '/fitness/locations') return { data: { nearestLocations: [{ location }] } };
    if (hasFailed) throw new Error('Network Error');
    return { data: { regions: [{ regionId: '1', name: 'New York' }], nearestRegion: { regionId: '1' } } };
  }
  // The cast covers for the rest of `ThunkExtra`; a thunk that reads another member of it would
  // get undefined here.
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useFitnessPartnerLocationsV2({ brand: 'barrys', regionId: 'nearby' }), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.isLoaded).toBe(true));
  // With an error there is no region to narrow by, and the studio must be listed all the same.
  expect(result.current).toMatchObject({ shownRegionId: 'nearby', locationOptions: [{ id: location.zelkLocationId }] });

  hasFailed = false;
  // The page has no "Try again" of its own for them.
  act(() => retryFailed());
  await waitFor(() => expect(result.current.error).toBe(false));
  // "nearby" is still what was picked, but it matches no region that was read, so the nearest one,
  // "1", takes over.
  expect(result.current).toMatchObject({ shownRegionId: '1', locationOptions: [{ id: location.zelkLocationId }] });
});

test('a chosen region has its studios also where the service lists only those near the member at first', async () => {
  // A request without a region gets the studio of region 1, as if the member were near it.
  const studioOf = (region = '1') => ({ zelkLocationId: `loc=barrys=${region}=barrys`, name: 'Barry’s', region });
  async function get({ url, params }: { url: string; params?: { regionId?: string } }) {
    if (url === '/fitness/locations') {
      return { data: { nearestLocations: [{ location: studioOf(params?.regionId) }] } };
    }
    return { data: { regions: [{ regionId: '1' }, { regionId: '2' }], nearestRegion: { regionId: '1' } } };
  }
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result, rerender } = renderHook(
    ({ regionId }) => useFitnessPartnerLocationsV2({ brand: 'barrys', regionId }),
    {
      wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
      initialProps: { regionId: undefined as string | undefined },
    },
  );
  await waitFor(() => expect(result.current.locationOptions).toMatchObject([{ id: 'loc=barrys=1=barrys' }]));
  rerender({ regionId: '2' });
  // Checked right after the rerender, before the reply: the studio of region 1 must not pass for
  // one of region 2, and the earlier load must not count for the new region.
  expect(result.current).toMatchObject({ isLoaded: false, locationOptions: [] });
  await waitFor(() => expect(result.current.locationOptions).toMatchObject([{ id: 'loc=barrys=2=barrys' }]));
});

test('the nearest studio is looked for once it is known where the member is', async () => {
  // Empty replies will do, since a brand without studios must also end up as loaded.
  const get = jest.fn(async () => ({ data: {} }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  mockIsLocating = true;
  const { result, rerender } = renderHook(() => useFitnessPartnerLocationsV2({ brand: 'barrys' }), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  // The effects have already run by now, so it is the locating flag that held the request back.
  expect(get).not.toHaveBeenCalled();
  mockIsLocating = false;
  rerender();
  await waitFor(() => expect(result.current.isLoaded).toBe(true));
});

test('booked classes are read again when the member returns to the app, which may be after a class', async () => {
  const bookings = [{ id: 'b', zelkClassId: 'class', summaryDetails: {} }];
  // Hands out a copy, so that the `pop` below changes the next reply and not an array that the
  // store may hold.
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/bookings') ? [...bookings] : {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  // Two ways to the same booking, by class id and in the list; both have to lose it.
  const { result } = renderHook(() => [useFitnessClassStates().findBooking('class'), useBookedClasses()[0]], {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current).not.toContain(undefined));
  bookings.pop();
  // Stands in for the return to the app. `void` keeps the result of the dispatch from `act`, which
  // would treat a promise as something to await.
  act(() => void store.dispatch(fitnessApi.internalActions.onFocus()));
  await waitFor(() => expect(result.current).toEqual([undefined, undefined]));
});
