import type { Point } from '@core/features/location/distance';
import { effectiveLocationCoordinatesSelector, homeCoordinatesSelector } from '@core/features/location/state';
import { useSearchPlace } from '@core/features/location/use-search-place';
import { useSelector } from 'react-redux';
import { useLatestData } from '../../services-query/use-latest-data';
import { usePlxLocationCoordinates } from './location';
import type { PlxPlacementRecord } from './records';
import { type OfferFilters, useGetRankedOffersQuery } from './requests';
import { expandItemOffers } from './rules';

export interface PlacementOfferOptions {
  /** Only offers of these merchants, by merchant id or catalog id. */
  merchantIdFilter?: string[];
  filters?: OfferFilters;
  /** Ranks for this place, whatever the placement says. */
  locationCoordinates?: Point;
  /** Loading until then: the offers of another place would be replaced. */
  isPlaceAwaited?: boolean;
  skip?: boolean;
}

const nonEmpty = <Item>(list?: Item[]) => (list?.length ? list : undefined);

type OfferRange = [start: number, end?: number];

interface RangeFields extends Partial<Pick<PlxPlacementRecord, 'displayIndexStart' | 'displayIndexEnd'>> {
  sliceRangeForOffers?: OfferRange | null;
}

/** Which of its ranked offers a placement shows; undefined for all of them. */
export function useOfferRanges(placement: RangeFields = {}): OfferRange | undefined {
  const { sliceRangeForOffers, displayIndexStart: start, displayIndexEnd: end } = placement;
  if (sliceRangeForOffers) return sliceRangeForOffers;
  if (end != null) return [start ?? 0, end];
  return start != null ? [start] : undefined;
}

/**
 * The offers that a placement shows. They stay while the location or a filter changes, until the new ones arrive or fail
 * to: another area's offers would pass for this one's.
 */
export function usePlacementOffers(
  placement: PlxPlacementRecord | undefined,
  { merchantIdFilter, filters, locationCoordinates, isPlaceAwaited, skip }: PlacementOfferOptions = {},
) {
  const current = useSelector(effectiveLocationCoordinatesSelector);
  const homeCoordinates = useSelector(homeCoordinatesSelector);
  // Most members turn out to be at home once the device is found, and their offers then stay as they are.
  const guess = current.latitude === undefined ? homeCoordinates : current;
  const place = usePlxLocationCoordinates({
    locationType: placement?.locationType,
    locationCoordinates: locationCoordinates ?? guess,
    homeCoordinates,
    overrideLocationCoordinates: Boolean(locationCoordinates),
  });
  const coordinates = useSearchPlace(place);
  const model = placement?.recommendationModel?.name;
  const [start, end] = useOfferRanges(placement) ?? [0];
  const isSkipped = skip || !model;
  const ranked = useGetRankedOffersQuery(
    {
      recommendationModel: model ?? 'ALL_BENEFITS',
      coordinates: coordinates ?? undefined,
      merchantIds: merchantIdFilter ?? nonEmpty(placement?.merchantsList?.map(({ merchantId }) => merchantId)),
      campaignIds: nonEmpty(placement?.campaignIdsList),
      entityType: placement?.blockVariant?.blockVariantName,
      filters,
      limit: end,
    },
    // Offers may come with free tables and classes, which are out of date after hours in the background.
    { skip: isSkipped || isPlaceAwaited, refetchOnFocus: true },
  );

  const { isError, error, isFetching, refetch } = ranked;
  const data = useLatestData(ranked);
  const offers =
    data && !isSkipped ? expandItemOffers(data, placement?.blockVariantConfigs?.itemKey).slice(start, end) : undefined;
  return { offers, isLoading: !isSkipped && !data && !isError, isError, error, isFetching, refetch };
}
