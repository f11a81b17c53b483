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

/** The credits that a checkout lists, each marked with whether it may be applied. */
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
  const keepsUp = {
    refetchOnMountOrArgChange: category === CreditCategory.Fitness || category === CreditCategory.Blade,
    refetchOnFocus: true,
  };
  const plain = useGetCreditsQuery({ category }, { skip: isFiltered || !isAuthenticated, ...keepsUp });
  const filtered = useGetCreditsFilteredQuery(
    { category, brand, location: locationId, attributes },
    { skip: !isFiltered || !isAuthenticated, ...keepsUp },
  );

  const all = plain.data;
  const groups = filtered.data;
  const credits = [
    ...markCreditAsEligible(all?.instances, true),
    ...markCreditAsEligible(groups?.validInstances, true),
    ...markCreditAsEligible(groups?.potentiallyValidInstances, allowPotentiallyValidInstances),
    ...markCreditAsEligible(groups?.invalidInstances, false),
  ];
  return {
    credits,
    isLoading: plain.isLoading || filtered.isLoading,
    /** Set while nobody can say which credits there are. */
    retry: [plain, filtered].find(({ isError, data }) => isError && data === undefined)?.refetch,
    numberOfEligibleCredits: credits.filter(({ isEligible }) => isEligible).length,
  };
}
