import { renderScreen } from '@app/navigation/test-support';
import type { NeighborhoodParams } from '@app/shared/tabs/params';
import { PlxPlacementFilteredProvider, usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { PlxOffer } from '@core/features/placements/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import { useMapHandlers } from './use-map-handlers';

const OFFER = { merchant: { zelkMerchantId: 'osteria-lina', category: 'DINING' } } as PlxOffer;

function Nearby({ route }: { route: { params?: NeighborhoodParams } }) {
  const { applyMemberFilters } = usePlxPlacementFilteredContext();
  const { selectMerchant, pressMerchantOffer } = useMapHandlers({ current: null }, { current: null });
  const { merchantId, visit } = route.params ?? {};
  return (
    <>
      <button type="button" onClick={() => applyMemberFilters({ diningFilters: { availability: { partySize: 6 } } })}>
        Apply
      </button>
      <button type="button" onClick={() => selectMerchant('osteria-lina')}>
        pin
      </button>
      <button type="button" onClick={() => pressMerchantOffer(OFFER)}>
        row
      </button>
      {merchantId && <p>{`${merchantId} for ${visit?.diningPartySize ?? 'anyone'}`}</p>}
    </>
  );
}

test.each([
  ['pin', 'of the open category opens for its party', 'DINING.CATEGORY', '6'],
  ['row', 'of the open category opens for its party', 'DINING.CATEGORY', '6'],
  ['pin', 'doesn’t take over what is left of a closed category', undefined, 'anyone'],
  ['row', 'doesn’t take over what is left of a closed category', undefined, 'anyone'],
])('a %s %s', async (kind, _case, categoryToken, party) => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  renderScreen(
    store,
    { NeighborhoodHome: Nearby },
    { params: { categoryToken }, wrapper: PlxPlacementFilteredProvider },
  );
  fireEvent.click(screen.getByText('Apply'));
  fireEvent.click(screen.getByText(kind));
  await screen.findByText(`osteria-lina for ${party}`);
});
