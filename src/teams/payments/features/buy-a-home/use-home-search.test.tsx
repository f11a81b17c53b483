import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { timeService } from '@core/services/time/time-service';
import { QueryView } from '@kit/screen/QueryView';
import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { editSearchPreferences, setSearchArea } from './state';
import type { BuyingPowerProfile, PropertySearchParams, SearchPreferences } from './types';
import { type HomeSearch, useHomes, useRowOfHomes, useSearchPreferences } from './use-home-search';

const useTab = () => useSearchPreferences().currentData;
const useHomesInBudget = (search: HomeSearch) => useRowOfHomes(search, search.preferences, search.isEdited);

test.each<SearchPreferences>([{ maxPaymentAmount: 3500 }, { mortgageOptimization: 'LowestRate' }, { hasPool: true }])(
  'homes are searched once after the edit %j, although the service then saves it',
  async (edit) => {
    const profile: BuyingPowerProfile = {};
    const post = jest.fn(async ({ body }: { body: PropertySearchParams }) => {
      const { maxPaymentAmount, mortgageOptimization, filter } = body;
      if (body.updateProfile) {
        profile.buyingPowerPreferences = {
          maxPaymentAmount,
          mortgageOptimization,
          minimumBedroomsTotal: filter?.minimumBedroomsTotal ?? null,
        };
      }
      return { data: { homes: [] } };
    });
    async function get({ url }: { url: string }) {
      if (url !== '/listing/buying-power') throw new Error('offline');
      return { data: { ...profile } };
    }
    const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
    store.dispatch(setSearchArea({ label: 'Brooklyn', latitude: 40.7, longitude: -74 }));
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

    const tab = renderHook(useTab, { wrapper });
    await waitFor(() => expect(tab.result.current).toBeDefined());
    const homes = renderHook(() => useHomesInBudget(useTab() as HomeSearch), { wrapper });
    await waitFor(() => expect(homes.result.current.homes).toBeDefined());
    await act(async () => void store.dispatch(editSearchPreferences(edit)));
    await waitFor(() => expect(tab.result.current?.profile.buyingPowerPreferences).toBeDefined());
    await act(async () => {});
    expect(post).toHaveBeenCalledTimes(2);
  },
);

function SearchTab() {
  const query = useSearchPreferences();
  const loading = query.data ? 'Finding the area' : null;
  return <QueryView query={query} errorTitle="We couldn’t load homes" loading={loading} />;
}

test('while the member’s area is looked up, homes load and haven’t failed to', async () => {
  const get = ({ url }: { url: string }) =>
    url === '/listing/buying-power' ? Promise.resolve({ data: {} }) : new Promise(() => {});
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <SearchTab />
    </Provider>,
  );
  await screen.findByText('Finding the area');
});

test('a tab that stays open overnight shows the next day’s homes', async () => {
  const now = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(new Date(2027, 2, 10, 20).getTime());
  let listingId = 'sold';
  const post = async () => ({ data: { homes: [{ listingId }] } });
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result, rerender } = renderHook(() => useHomes({ pageCount: 8 } as PropertySearchParams), { wrapper });
  await waitFor(() => expect(result.current.homes?.[0]?.listingId).toBe('sold'));
  listingId = 'new';
  now.mockReturnValue(new Date(2027, 2, 11, 8).getTime());
  rerender();
  await waitFor(() => expect(result.current.homes?.[0]?.listingId).toBe('new'));
  now.mockRestore();
});
