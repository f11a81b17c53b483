import { setHomeCoordinates, setLocationCoordinates, setLocationMode } from '@core/features/location/state';
import type { BlockType } from '@core/features/placements/display-types';
import type { PlxPlacement } from '@core/features/placements/records';
import { selectPlxFootnotesScreens } from '@core/features/placements/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PlxPlacementRenderer } from './PlxPlacementRenderer';
import { BlockBaseCard } from './parts/BlockBaseCard';

jest.mock('@concierge/open/use-open-concierge', () => ({ useOpenConcierge: jest.fn() }));
jest.mock('@app/shared/offers/use-visibility', () => ({ useVisibility: () => ({ current: null }) }));
jest.mock('./parts/OfferDetails', () => ({ __esModule: true, default: () => 'Its details' }));

const offerOf = (zelkCategory: string) => ({ zelkCategory, merchant: { zelkMerchantName: `${zelkCategory} place` } });

const DROPS: PlxPlacement = {
  id: 'drops',
  blockType: { blockName: 'TILE' },
  blockDisplayMobile: { blockDisplayType: 'HORIZONTAL_SCROLL' },
  recommendationModel: { name: 'TOP_VELLORA' },
};

test('offers and their categories show as soon as they have loaded: later, they would push down what stands below', async () => {
  const { promise, resolve } = Promise.withResolvers<object>();
  const store = createAppStore({ fetcher: { post: () => promise } } as unknown as ThunkExtra);
  const shown: boolean[] = [];
  render(
    <Provider store={store}>
      <PlxPlacementRenderer
        item={DROPS}
        showFilterBar
        onPLXStateChange={(_, { isLoading }) => isLoading || shown.push(screen.queryByText('Dining') !== null)}
      />
    </Provider>,
  );
  await act(() => Promise.all([import('./layouts/OfferCarousel'), import('./parts/PlacementFilterBar')]));
  await act(async () => resolve({ data: { offers: ['DINING', 'FITNESS'].map(offerOf) } }));
  expect(shown).toEqual([true]);
});

test('a chosen category gives way once the placement has no offers of it', async () => {
  let categories = ['DINING', 'FITNESS'];
  const post = async ({ body }: { body: { filters: { categories?: string[] } } }) => ({
    data: { offers: categories.filter((one) => body.filters.categories?.includes(one) ?? true).map(offerOf) },
  });
  const store = createAppStore({ fetcher: { post } } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <PlxPlacementRenderer item={DROPS} showFilterBar />
    </Provider>,
  );
  fireEvent.click(await screen.findByText('Dining'));
  await act(async () => {});
  expect(screen.queryByText('FITNESS place')).toBeNull();

  categories = ['FITNESS'];
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await screen.findByText('FITNESS place');
});

test.each([
  ['another offer comes first', true],
  ['it isn’t among the offers there', false],
])('an offer’s open details stay open when the member has moved on and %s', async (_, isListed) => {
  const cash = { campaignId: 'cash', displayConfig: { baseTitle: '$10 Zelk Cash' } };
  let offers: object[] = [cash];
  const store = createAppStore({ fetcher: { post: async () => ({ data: { offers } }) } } as unknown as ThunkExtra);
  const item: PlxPlacement = {
    id: 'offers',
    blockType: { blockName: 'TILE' },
    blockDisplayMobile: { blockDisplayType: 'HORIZONTAL_SCROLL' },
    recommendationModel: { name: 'TOP_OFFERS' },
  };
  render(
    <Provider store={store}>
      <PlxPlacementRenderer item={item} />
    </Provider>,
  );
  fireEvent.click(await screen.findByText('$10 Zelk Cash'));
  await screen.findByText('Its details');

  offers = [{ campaignId: 'perk', displayConfig: { baseTitle: 'A free coffee' } }, ...(isListed ? [cash] : [])];
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await screen.findByText('A free coffee');
  screen.getByText('Its details');
});

const PLACE = { latitude: 40.7, longitude: -73.99 };

test.each([
  ['the app is opened again offline, and it is some meters off', [setLocationCoordinates({ coords: PLACE })]],
  ['a member is found at home', [setHomeCoordinates(PLACE), setLocationMode('nearby')]],
])('offers stay when the device finds the same place: %s', async (_, before) => {
  const post = jest.fn(async () => ({ data: { offers: [offerOf('DINING')] } }));
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  for (const action of before) store.dispatch(action);
  const item: PlxPlacement = {
    id: 'nearby',
    blockType: { blockName: 'TILE' },
    blockDisplayMobile: { blockDisplayType: 'HORIZONTAL_SCROLL' },
    recommendationModel: { name: 'TOP_DINING' },
    locationType: 'USER_LOCATION',
  };
  render(
    <Provider store={store}>
      <PlxPlacementRenderer item={item} />
    </Provider>,
  );
  await screen.findByText('DINING place');
  post.mockRejectedValue(new Error('offline'));
  await act(async () => void store.dispatch(setLocationCoordinates({ coords: { ...PLACE, latitude: 40.7005 } })));
  screen.getByText('DINING place');
});

test('so do those of a listing’s row that moves down', async () => {
  const store = createAppStore({ fetcher: {} } as unknown as ThunkExtra);
  const item = { campaignId: 'cash', displayConfig: { baseTitle: '$10 Zelk Cash' } };
  const rowAt = (placementPosition: number) => (
    <Provider store={store}>
      <BlockBaseCard
        item={item}
        variant="MERCHANT"
        place={{ placementId: 'listing', placementPosition, totalBlocks: 2 }}
      />
    </Provider>
  );
  const { rerender } = render(rowAt(0));
  fireEvent.click(await screen.findByText('$10 Zelk Cash'));
  await screen.findByText('Its details');
  rerender(rowAt(1));
  screen.getByText('Its details');
});

test.each<[BlockType, string[]]>([
  ['TILE', ['Claim first.']],
  ['CARD_FEATURED', ['Claim first.', 'While it lasts.']],
])('a %s has footnotes for the benefits that it names', async (blockName, disclaimers) => {
  const store = createAppStore({} as ThunkExtra);
  const item: PlxPlacement = {
    id: 'drops',
    blockType: { blockName },
    blockDisplayMobile: { blockDisplayType: 'HORIZONTAL_SCROLL' },
  };
  const [own, stacked] = ['Claim first.', 'While it lasts.'].map((baseDisclaimer) => ({
    displayConfig: { baseDisclaimer },
  }));
  const offers = [{ ...own, stackedOffers: stacked && [stacked] }];
  render(
    <Provider store={store}>
      <PlxPlacementRenderer item={item} offers={offers} />
    </Provider>,
  );
  await act(async () => {});
  const [footnotes] = Object.values(selectPlxFootnotesScreens(store.getState()));
  expect(footnotes?.map(({ disclaimer }) => disclaimer)).toEqual(disclaimers);
});
