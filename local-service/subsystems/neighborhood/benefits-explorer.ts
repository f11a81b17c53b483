import type { RecommendationModel } from '@core/features/placements/types';
import { waysToUsePoints } from '../placements/home-screens.ts';
import { type PlacementScreen, placement } from '../placements/placement.ts';

const CATEGORIES: [key: string, label: string, heading: string, model: RecommendationModel][] = [
  ['dining', 'Dining', 'Earn when you eat out', 'EARN_POINTS_DINING'],
  ['fitness', 'Fitness', 'Work out for less', 'TOP_FITNESS'],
  ['shopping', 'Shopping', 'Shop the neighborhood', 'TOP_SHOPPING'],
  ['pharmacy', 'Pharmacy', 'Stay well', 'RELEVANT_PHARMACY'],
  ['travel', 'Travel', 'Stay nearby', 'TOP_TRAVEL'],
  ['home', 'Home', 'Help around the house', 'TOP_HOME'],
];

const options = [
  ...CATEGORIES.map(([key, displayName]) => ({ key, displayName })),
  { key: 'rewards', displayName: 'Rewards' },
];

/** A placement named "category_<key>" belongs to the chip of that key. */
export const benefitsExplorerScreen: PlacementScreen = {
  screenIds: ['f2755691-666b-48d0-b074-5cf981ffec1f'],
  placements: () => [
    placement('benefit_categories', {
      placementType: 'COMPOSITE',
      compositeFilters: [{ key: 'benefitCategoryFilters', value: { options } }],
      model: 'ALL_BENEFITS',
      layout: ['LIST'],
      card: 'VALUE_ITEM',
    }),
    ...CATEGORIES.map(([key, , heading, model]) =>
      placement(`category_${key}`, {
        heading,
        model,
        layout: ['LIST', 'VERTICAL_LIST'],
        card: 'FLAT_COMPACT',
        count: 4,
        compositeFilters: [{ key: 'categories', value: [key.toUpperCase()] }],
      }),
    ),
    { ...waysToUsePoints, id: 'category_rewards', name: 'category_rewards' },
  ],
};
