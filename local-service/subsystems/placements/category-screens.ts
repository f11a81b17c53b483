import { PARTNER } from '../pharmacy/purchases.ts';
import { MERCHANTS } from '../town/merchants.ts';
import { shopNearby, waysToUsePoints } from './home-screens.ts';
import {
  brandListings,
  diningFilters,
  experienceFilters,
  fitnessFilters,
  LISTING,
  studioListing,
} from './listing-screens.ts';
import { campaignIdOf } from './merchant-offers.ts';
import { type PlacementScreen, placement } from './placement.ts';

const CLASSES = { model: 'TOP_FITNESS', shows: 'ITEM', configs: { itemKey: 'FITNESS' } } as const;

const pharmacyCampaigns = (isWanted: (isPartner: boolean) => boolean) =>
  MERCHANTS.filter(({ category, name }) => category === 'PHARMACY' && isWanted(name.startsWith(PARTNER))).flatMap(
    (merchant) => merchant.benefits.map((benefit) => campaignIdOf(merchant, benefit)),
  );

/** The category pages, under their staging and production ids, and the offers of a merchant's page. */
export const categoryScreens: PlacementScreen[] = [
  {
    screenIds: ['AllNeighborhood'],
    placements: () => [
      placement('neighborhood_vellora', {
        heading: 'Vellora drops',
        model: 'TOP_VELLORA',
        layout: ['HORIZONTAL_SCROLL'],
        card: 'CARD_BASE',
        shows: 'OFFER',
      }),
      placement('neighborhood_this_week', {
        heading: 'This week’s offers',
        model: 'TOP_OFFERS',
        layout: ['HORIZONTAL_SCROLL'],
        card: 'CARD_BASE',
        shows: 'OFFER',
        count: 6,
      }),
      placement('date_night', {
        heading: 'Date night',
        description: 'Worth dressing up for',
        model: 'DATE_NIGHT_DINING',
        layout: ['LIST', 'HEADER_LIST'],
        card: 'LISTING_MENU',
      }),
      placement('top_dining', {
        heading: 'Neighborhood favorites',
        model: 'TOP_DINING',
        layout: ['CAROUSEL', 'TOP_ARROWS'],
        card: 'FLAT_SPOTLIGHT',
      }),
      placement('next_tables', {
        ...LISTING,
        heading: 'Next open tables',
        model: 'MOBILE_CHECKOUT_DINING',
        shows: 'ITEM',
        count: 3,
      }),
      placement('new_dining', {
        heading: 'New in {neighborhood}',
        model: 'NEW_DINING',
        layout: ['HORIZONTAL_SCROLL'],
        card: 'ELEVATED_SPOTLIGHT',
      }),
      placement('worth_a_night_out', {
        heading: 'Worth a night out',
        model: 'DATE_NIGHT_DINING',
        layout: ['LIST', 'VERTICAL_LIST'],
        card: 'CARD_RESULT',
        configs: { blockTypeVariant: 'section' },
        count: 2,
      }),
      placement('top_fitness', {
        heading: 'Studios and gyms',
        model: 'TOP_FITNESS',
        layout: ['HORIZONTAL_SCROLL'],
        card: 'CARD_COMPACT',
      }),
      placement('upcoming_classes', { ...LISTING, ...CLASSES, heading: 'Upcoming classes', count: 5 }),
      placement('classes_to_try', {
        ...CLASSES,
        heading: 'Try something new',
        layout: ['CAROUSEL', 'TOP_ARROWS'],
        card: 'FLAT_SPOTLIGHT',
        displayIndexStart: 5,
        count: 11,
      }),
      placement('featured_fitness', {
        heading: 'Top-rated studios',
        model: 'TOP_FITNESS',
        layout: ['HORIZONTAL_SCROLL'],
        card: 'ELEVATED_FEATURED',
      }),
      placement('earn_points_dining', {
        heading: 'Top points earners',
        model: 'EARN_POINTS_DINING',
        layout: ['CAROUSEL', 'TOP_ARROWS'],
        card: 'CARD_SPOTLIGHT',
      }),
      shopNearby,
      placement('home_services', {
        heading: 'Help around the house',
        model: 'TOP_HOME',
        layout: ['LIST', 'VERTICAL_LIST'],
        card: 'FLAT_COMPACT',
        count: 3,
      }),
      placement('benefits_to_claim', {
        heading: 'Offers near you',
        model: 'TOP_OFFERS',
        layout: ['LIST', 'VERTICAL_LIST'],
        card: 'VALUE_ITEM',
        shows: 'OFFER',
        configs: { blockTypeVariant: 'expandable' },
        count: 3,
      }),
    ],
  },
  {
    screenIds: ['363fcf1f-21f0-40b4-a3cd-0c5eae311e38', '0a8468cc-22a3-4d04-93c3-7f6b1b95e462', 'Dining'],
    placements: () => [
      placement('all_dining', { ...LISTING, heading: 'Restaurants near you', model: 'ALL_DINING' }),
      diningFilters,
    ],
  },
  {
    screenIds: ['ce9e3ae1-4f61-41fc-a9a2-67b99e2cded0', '1d669e44-e707-47af-bc9a-942374625701', 'Fitness'],
    placements: () => [studioListing('all_fitness'), ...brandListings],
  },
  { screenIds: ['24a327a8-ffc2-4801-b7cc-2e2aca6dda03'], placements: () => [fitnessFilters] },
  {
    screenIds: ['Experiences'],
    placements: () => [
      placement('all_experiences', { ...LISTING, model: 'TOP_TRAVEL' }),
      experienceFilters,
      placement('member_day_experiences', {
        heading: 'Vellora experiences',
        model: 'VELLORA_EVENT_EXPERIENCES',
        layout: ['LIST', 'VERTICAL_LIST'],
        card: 'FLAT_COMPACT',
        shows: 'ITEM',
        count: 3,
      }),
    ],
  },
  {
    screenIds: ['SearchResults'],
    placements: () => [placement('search_results', { ...LISTING, model: 'ALL_BENEFITS' })],
  },
  {
    screenIds: ['e71b6027-b634-42ed-a239-740dc7cc723c', '37a50d25-2665-447b-b243-c33a95c6884b'],
    placements: () => [
      placement('parking_nearby', {
        ...LISTING,
        model: 'EARN_POINTS_NEIGHBORHOOD',
        compositeFilters: [{ key: 'categories', value: ['TRANSPORTATION'] }],
      }),
    ],
  },
  {
    screenIds: ['db8dd965-cd9a-4d3d-b78e-22169e15ca7a', '57fda435-cf65-44de-b712-aa557a6d461a'],
    placements: () => [
      placement('all_walgreens_benefits', {
        ...LISTING,
        model: 'RELEVANT_PHARMACY',
        campaignIdsList: pharmacyCampaigns((isPartner) => isPartner),
      }),
      placement('pharmacies_nearby', {
        ...LISTING,
        heading: 'More pharmacies nearby',
        model: 'RELEVANT_PHARMACY',
        campaignIdsList: pharmacyCampaigns((isPartner) => !isPartner),
      }),
    ],
  },
  {
    screenIds: ['0c709eb6-64cd-4a68-8966-36487f880893', '4ff2e366-1222-4877-b3fd-3bb0106bb68d'],
    placements: () => [waysToUsePoints],
  },
  {
    screenIds: ['7b4eb96a-66ad-49ed-bdbe-e3a9edaa20d9', '71a2bc7c-a764-4016-969b-30aa3ff55a14', 'rideshare'],
    placements: () => [
      placement('lyft_benefits', {
        model: 'TOP_RIDESHARE',
        layout: ['LIST', 'VERTICAL_LIST'],
        card: 'VALUE_ITEM',
        shows: 'OFFER',
        count: 5,
      }),
    ],
  },
  {
    screenIds: ['MerchantOffers'],
    placements: () => [
      placement('merchant_offers', {
        model: 'ALL_BENEFITS',
        layout: ['DIVIDER_LIST', 'VERTICAL_LIST'],
        card: 'VALUE_ITEM',
        shows: 'INLINE_OFFER',
      }),
    ],
  },
];
