import { type Filtering, filterAndSortOffers, groupOffers, isOutboundList, type OfferGrouping } from './rules';

/** Result items with their prices. This is the costly step; it runs again only when the offers change. */
export const useFlightOffers = ({
  offers,
  outboundComparisonKey,
  outboundFareBrandName,
  tripType,
  showBasicFares,
  awardPricingMap,
  carrierEquivalencyMap,
}: OfferGrouping) =>
  groupOffers({
    offers,
    outboundComparisonKey,
    outboundFareBrandName,
    tripType,
    showBasicFares,
    awardPricingMap,
    carrierEquivalencyMap,
  });

interface ShownOffers extends Omit<OfferGrouping, 'showBasicFares'>, Omit<Filtering, 'isOutbound'> {}

/** The outbound list or, with a chosen outbound flight, the return list. */
export function useFilteredAndSortedOffers({
  cabinClass,
  filters,
  filterByAwardAvailability,
  skipClassFiltering,
  ...grouping
}: ShownOffers) {
  const isOutbound = isOutboundList(grouping);
  const groups = useFlightOffers({ ...grouping, showBasicFares: filters?.showBasicFares });
  return filterAndSortOffers(groups, {
    isOutbound,
    cabinClass,
    filters,
    filterByAwardAvailability,
    skipClassFiltering,
  });
}
