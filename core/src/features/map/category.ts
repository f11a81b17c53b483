import { MerchantCategory } from '@core/features/merchants/types';

/** The map category for a recommendation model of the placements. Dining stands in for all the others. */
export function getMapCategoryFromRecommendation(model?: string | null): MerchantCategory {
  if (model === 'TOP_FITNESS' || model === 'ALL_FITNESS') return MerchantCategory.Fitness;
  if (model === 'RELEVANT_PHARMACY') return MerchantCategory.Pharmacy;
  return MerchantCategory.Dining;
}
