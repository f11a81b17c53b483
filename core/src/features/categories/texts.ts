import type { ZelkCategory } from '@core/features/placements/types';

const CATEGORY_NAMES = new Map([
  ['DINING.CATEGORY', 'Neighborhood Dining'],
  ['FITNESS.CATEGORY', 'Fitness'],
  ['PHARMACY.CATEGORY', 'Pharmacy'],
  ['EXPERIENCES.CATEGORY', 'Experiences'],
  ['NEIGHBORHOOD.CATEGORY', 'Neighborhood'],
  ['NEIGHBORHOOD.CATEGORY.LEGACY', 'Neighborhood'],
  ['PARKING.CATEGORY', 'Parking'],
  ['REWARDS.CATEGORY', 'Rewards'],
  ['RIDESHARE.CATEGORY', 'Rideshare'],
]);

interface TitleFacts {
  firstName?: string | null;
  neighborhood?: string | null;
}

/** Each placeholder is filled once. The replacements are functions because a name may contain "$". */
export function formatCategoryTitle(token: string, template: string | undefined, member: TitleFacts) {
  const name = CATEGORY_NAMES.get(token) ?? 'Category';
  if (!template) return name;
  return template
    .replace('{firstName}', () => member.firstName ?? '')
    .replace('{category}', () => name)
    .replace('{neighborhood}', () => member.neighborhood || 'your neighborhood');
}

export interface SearchTexts {
  placeholder: string;
  suggestionsTitle: string;
  suggestions: string[];
}

/** The categories that can be searched. */
export const SEARCH_CONFIG: Partial<Record<ZelkCategory, SearchTexts>> = {
  DINING: {
    placeholder: 'What are you in the mood for?',
    suggestionsTitle: 'Suggestions',
    suggestions: [
      'Best spots for a date night',
      'Hidden gems near me',
      'Great brunch spots nearby',
      'Top dining with exclusive member perks',
    ],
  },
  FITNESS: {
    placeholder: 'Find a class or studio',
    suggestionsTitle: 'Suggestions',
    suggestions: [
      'Best yoga studios near me',
      'Top cycling classes in my area',
      'HIIT classes available today',
      'Pilates studios with member perks',
    ],
  },
};

/** For a search across all categories. */
export const SEARCH_ALL_TEXTS: SearchTexts = {
  placeholder: 'Search places, classes, dishes',
  suggestionsTitle: 'Suggestions',
  suggestions: ['Sushi tonight near me', 'Coffee with Wi-Fi', 'Parking with EV charging', 'Pharmacy open now'],
};
