import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { ZELK_CARD_OFFER_PLACEMENT_ID, ZELK_CARD_OFFER_SCREEN_ID } from '@core/features/placements/screen-ids';
import { PlxPlacementRenderer } from '../PlxPlacementRenderer';

/** The service has this placement only for members who are offered the card. */
export function useZelkCardOfferPlacement({ skip = false } = {}) {
  const query = usePLXScreenPlacements(skip ? undefined : ZELK_CARD_OFFER_SCREEN_ID);
  return { ...query, placement: query.data?.placements.find(({ id }) => id === ZELK_CARD_OFFER_PLACEMENT_ID) };
}

export default function PlxZelkCardOffer() {
  const { placement } = useZelkCardOfferPlacement();
  return placement ? <PlxPlacementRenderer item={placement} source="plx" /> : null;
}
