import { useMemo } from 'react';
import { type Filtering, filterAndSortOffers, groupOffers, isOutboundList, type OfferGrouping } from './rules';

/**
 * Result items with their prices. Grouping hundreds of offers is the costly step, so a filter must not repeat it. The
 * React compiler leaves out hooks that call no other hook, hence the memo.
 */
export const useFlightOffers = ({
  offers,
  outboundComparisonKey,
  outboundFareBrandName,
  outboundCabinClass,
  tripType,
  showBasicFares,
  awardPricingMap,
  carrierEquivalencyMap,
}: OfferGrouping) =>
  useMemo(
    () =>
      groupOffers({
        offers,
        outboundComparisonKey,
        outboundFareBrandName,
        outboundCabinClass,
        tripType,
        showBasicFares,
        awardPricingMap,
        carrierEquivalencyMap,
      }),
    [
      offers,
      outboundComparisonKey,
      outboundFareBrandName,
      outboundCabinClass,
      tripType,
      showBasicFares,
      awardPricingMap,
      carrierEquivalencyMap,
    ],
  );

interface ShownOffers extends Omit<OfferGrouping, 'showBasicFares'>, Omit<Filtering, 'isOutbound'> {}

/** The outbound list or, with a chosen outbound flight, the return list. */
export function useFilteredAndSortedOffers({
  cabinClass,
  filters,
  filterByAwardAvailability,
  skipClassFiltering,
  awardPricing,
  ...grouping
}: ShownOffers) {
  const isOutbound = isOutboundList(grouping);
  const groups = useFlightOffers({ ...grouping, showBasicFares: filters?.showBasicFares });
  return useMemo(
    () =>
      filterAndSortOffers(groups, {
        isOutbound,
        cabinClass,
        filters,
        filterByAwardAvailability,
        skipClassFiltering,
        awardPricing,
      }),
    [groups, isOutbound, cabinClass, filters, filterByAwardAvailability, skipClassFiltering, awardPricing],
  );
}
