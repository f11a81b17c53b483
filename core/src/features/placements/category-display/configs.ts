import type { CategoryDisplayConfig, EnvironmentId } from './types';

const page = (category: string, plxScreenId: EnvironmentId): CategoryDisplayConfig => ({
  category,
  templateType: 'CAT_SIDE_COLUMN',
  plxScreenId,
});

// TODO(nearby): give each page its `displayKeys`, and fitness its `screenToggle`.
const CONFIGS: CategoryDisplayConfig[] = [
  page('DINING.CATEGORY', {
    staging: '363fcf1f-21f0-40b4-a3cd-0c5eae311e38',
    production: '0a8468cc-22a3-4d04-93c3-7f6b1b95e462',
  }),
  page('EXPERIENCES.CATEGORY', 'Experiences'),
  {
    ...page('FITNESS.CATEGORY', {
      staging: 'ce9e3ae1-4f61-41fc-a9a2-67b99e2cded0',
      production: '1d669e44-e707-47af-bc9a-942374625701',
    }),
    compositeScreenId: '24a327a8-ffc2-4801-b7cc-2e2aca6dda03',
  },
  page('NEIGHBORHOOD.CATEGORY', 'AllNeighborhood'),
  page('NEIGHBORHOOD.CATEGORY.LEGACY', 'AllNeighborhood'),
  page('PARKING.CATEGORY', {
    staging: 'e71b6027-b634-42ed-a239-740dc7cc723c',
    production: '37a50d25-2665-447b-b243-c33a95c6884b',
  }),
  page('PHARMACY.CATEGORY', {
    staging: 'db8dd965-cd9a-4d3d-b78e-22169e15ca7a',
    production: '57fda435-cf65-44de-b712-aa557a6d461a',
  }),
  {
    ...page('REWARDS.CATEGORY', {
      staging: '0c709eb6-64cd-4a68-8966-36487f880893',
      production: '4ff2e366-1222-4877-b3fd-3bb0106bb68d',
    }),
    templateType: 'CAT_FULL_WIDTH',
  },
  page('RIDESHARE.CATEGORY', {
    staging: '7b4eb96a-66ad-49ed-bdbe-e3a9edaa20d9',
    production: '71a2bc7c-a764-4016-969b-30aa3ff55a14',
  }),
];

/** The category pages, by category token. */
export const compiledConfigs: Readonly<Record<string, CategoryDisplayConfig>> = Object.fromEntries(
  CONFIGS.map((config) => [config.category, config]),
);
