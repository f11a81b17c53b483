import { useGetCreditsFilteredQuery, useGetCreditsQuery } from './requests';
import { markCreditAsEligible } from './rules';
import { type CreditAttribute, CreditCategory } from './types';

interface LoyaltyCreditsOptions {
  isAuthenticated: boolean;
  category: CreditCategory;
  brand?: string;
  locationId?: string;
  /** Turns filtering on for Collection credits. It reaches the service only if `attributes` holds it too. */
  variantId?: string;
  attributes?: CreditAttribute[];
  allowPotentiallyValidInstances?: boolean;
}

function needsFilter({ category, brand, locationId, variantId }: LoyaltyCreditsOptions): boolean {
  if (category === CreditCategory.Fitness) return Boolean(brand && locationId);
  return category === CreditCategory.Collection && Boolean(variantId);
}

/** The credits that a checkout lists, each marked with whether it may be applied. A failed request lists none. */
export function useLoyaltyCredits(options: LoyaltyCreditsOptions) {
  const {
    isAuthenticated,
    category,
    brand = '',
    locationId = '',
    attributes,
    allowPotentiallyValidInstances,
  } = options;
  const isFiltered = needsFilter(options);
  const refetchOnMountOrArgChange = category === CreditCategory.Fitness || category === CreditCategory.Blade;
  const plain = useGetCreditsQuery({ category }, { skip: isFiltered || !isAuthenticated, refetchOnMountOrArgChange });
  const filtered = useGetCreditsFilteredQuery(
    { category, brand, location: locationId, attributes },
    { skip: !isFiltered || !isAuthenticated, refetchOnMountOrArgChange },
  );

  // `currentData`: a credit that was valid for the previous item must not be offered for this one.
  const all = plain.isError ? undefined : plain.currentData;
  const groups = filtered.isError ? undefined : filtered.currentData;
  const credits = [
    ...markCreditAsEligible(all?.instances, true),
    ...markCreditAsEligible(groups?.validInstances, true),
    ...markCreditAsEligible(groups?.potentiallyValidInstances, allowPotentiallyValidInstances),
    ...markCreditAsEligible(groups?.invalidInstances, false),
  ];
  return {
    credits,
    isLoading: [plain, filtered].some(({ isFetching, currentData }) => isFetching && !currentData),
    numberOfEligibleCredits: credits.filter(({ isEligible }) => isEligible).length,
  };
}
