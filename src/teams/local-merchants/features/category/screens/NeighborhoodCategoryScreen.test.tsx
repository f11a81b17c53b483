/*
 * Renders the category screen on a store whose fetcher is a stub, and checks what may appear while
 * an answer is still outstanding. One test holds back the member's position, the other the offers.
 * Each asserts what is missing during the wait, then releases the held value inside `act` and
 * waits for what follows.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, screen } from '@testing-library/react';
import NeighborhoodCategoryScreen from './NeighborhoodCategoryScreen';

const ranked = { recommendationModel: { name: 'ALL' }, blockVariant: { blockVariantName: 'MERCHANT' } };
const look = { blockDisplayMobile: { blockDisplayType: 'LIST' }, blockType: { blockName: 'LISTING_RESULT' } };

test.each(['DINING.CATEGORY', 'PHARMACY.CATEGORY'])(
  '%s lists no places before the member is found: those near them would take their place',
  async (categoryToken) => {
    let locate = (_: object) => {};
    Object.assign(navigator, {
      permissions: { query: async () => ({ state: 'granted' }) },
      geolocation: {
        getCurrentPosition(found: typeof locate) {
          // Keeps the success callback without calling it, so the position stays unknown until the
          // test calls `locate` itself.
          locate = found;
        },
      },
    });
    const get = async () => ({ data: { placements: [{ id: 'all', name: 'all', ...ranked, ...look }] } });
    const post = async ({ body }: { body: { coordinates?: object } }) => {
      // The name tells which request was answered: one with coordinates gives Corner Cup, one
      // without gives Home Diner.
      const name = body.coordinates ? 'Corner Cup' : 'Home Diner';
      const results = [{ campaignId: name, item: { name }, merchant: { zelkMerchantName: name } }];
      return { data: { results, offers: results } };
    };
    const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
    store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
    renderScreen(store, { NeighborhoodCategory: NeighborhoodCategoryScreen }, { params: { categoryToken } });
    // Half a second of real time gives an early request the chance to be answered and drawn.
    // Without it the absence checked next would prove little.
    await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
    expect(screen.queryAllByText('Home Diner')).toEqual([]);
    await act(async () => locate({ coords: { latitude: 40.7, longitude: -74, accuracy: 9 }, timestamp: Date.now() }));
    await screen.findAllByText('Corner Cup', {}, { timeout: 3000 });
  },
);

test('what stands below the ride offers comes with them: they pushed it away from under the finger', async () => {
  let answer = () => {};
  const offers = new Promise((resolve) => {
    const results = [{ campaignId: 'a', item: { name: 'A free upgrade' }, merchant: { zelkMerchantName: 'Curbside' } }];
    answer = () => resolve({ data: { results, offers: results } });
  });
  const get = async () => ({ data: { placements: [{ id: 'a', name: 'lyft_benefits', ...ranked, ...look }] } });
  // `post` hands out the same pending promise on every call, so the offers keep loading until
  // `answer` runs.
  const store = createAppStore({ fetcher: { get, post: () => offers }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const params = { categoryToken: 'RIDESHARE.CATEGORY' };
  renderScreen(store, { NeighborhoodCategory: NeighborhoodCategoryScreen }, { params });
  await screen.findByText('Redeem for a Lyft gift card');
  const giftCard = { name: /^Redeem for a Lyft gift card/ };
  // The text can be found even while it is held back, so the check goes by role: there must be no
  // button yet.
  expect(screen.queryByRole('button', giftCard)).toBeNull();
  await act(async () => answer());
  await screen.findByText('Curbside');
  screen.getByRole('button', giftCard);
});
