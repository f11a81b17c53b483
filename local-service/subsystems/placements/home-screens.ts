import { findApplicationHold } from '../card/applications.ts';
import { creditAccountsOf } from '../card/cards.ts';
import { isMemberDay } from '../member-day/period.ts';
import { homeLocationOf, type PlacementScreen, placement } from './placement.ts';
import { CARD_OFFER, CARDHOLDER_OFFERS, REWARD_OFFERS, TRAVEL_OFFERS } from './program-offers.ts';

const campaignsOf = (offers: { campaignId?: string }[]) => offers.flatMap(({ campaignId }) => campaignId ?? []);

const offersToClaim = placement('offers_for_you', {
  heading: 'Offers for you',
  description: 'Claim one now, use it on your next visit.',
  model: 'TOP_OFFERS',
  layout: ['HORIZONTAL_SCROLL'],
  card: 'CARD_BASE',
  shows: 'OFFER',
  count: 6,
});

const drops = {
  heading: 'Vellora drops',
  model: 'TOP_VELLORA',
  card: 'CARD_BASE',
  shows: 'OFFER',
  configs: { blockTypeVariant: 'emphasis' },
} as const;

/** The app draws the trivia game below a placement of this name. */
const memberDayDropsAndGame = placement('vellora_sundrel', { ...drops, layout: ['CAROUSEL', 'COUNTDOWN'] });
const memberDayDrops = placement('vellora_drops', { ...drops, layout: ['CAROUSEL', 'COUNTDOWN'] });
/** The hub has a countdown of its own. */
const hubDrops = placement('vellora_hub_drops', { ...drops, layout: ['CAROUSEL', 'TOP_ARROWS'] });

export const waysToUsePoints = placement('ways_to_use_points', {
  heading: 'More from your points',
  model: 'ALL_BENEFITS',
  campaignIdsList: campaignsOf(REWARD_OFFERS),
  layout: ['DIVIDER_LIST', 'VERTICAL_LIST'],
  card: 'VALUE_ITEM',
  shows: 'BENEFIT',
});

export const shopNearby = placement('shop_nearby', {
  heading: 'Earn where you shop',
  model: 'TOP_SHOPPING',
  layout: ['HORIZONTAL_SCROLL'],
  card: 'ELEVATED_COMPACT',
  count: 6,
});

const cardOffer = placement('zelk_card_offer', {
  id: 'abb9c7c8-1011-4cc4-84f9-ec456981942e',
  model: 'ALL_BENEFITS',
  campaignIdsList: campaignsOf([CARD_OFFER]),
  layout: ['LIST', 'VERTICAL_LIST'],
  card: 'CARD_BASE',
  shows: 'OFFER',
});

/** The brand that the member day's game is played with. */
const gamePartner = placement('sundrel_collaboration', {
  model: 'TOP_VELLORA',
  campaignIdsList: ['vellora-dinner'],
  layout: ['LIST', 'VERTICAL_LIST'],
  card: 'CARD_BASE',
  shows: 'OFFER',
  count: 1,
});

/** The home tabs, the rewards tab and the card's pages. */
export const homeScreens: PlacementScreen[] = [
  {
    screenIds: ['ForYou'],
    placements: (viewer) => [
      placement('around_home', {
        heading: homeLocationOf(viewer) ? 'Around your home' : 'Popular with members',
        link: 'neighborhood?deepLinkTabId=AllNeighborhood',
        model: 'EARN_POINTS_NEIGHBORHOOD',
        layout: ['HORIZONTAL_SCROLL'],
        card: 'TILE',
        locationType: 'HOME_LOCATION',
        count: 6,
      }),
      offersToClaim,
      placement('date_night', {
        heading: 'Date night ideas',
        model: 'DATE_NIGHT_DINING',
        layout: ['CAROUSEL', 'TOP_ARROWS'],
        card: 'CARD_SUGGESTION',
        count: 5,
      }),
      placement('get_moving', {
        heading: 'Get moving',
        model: 'TOP_FITNESS',
        layout: ['LIST', 'HEADER_LIST'],
        card: 'LISTING_MENU',
        count: 9,
      }),
      isMemberDay(viewer.world) ? memberDayDropsAndGame : memberDayDrops,
    ],
  },
  { screenIds: ['VelloraRewards'], placements: () => [hubDrops] },
  { screenIds: ['SundrelCollaboration'], placements: () => [gamePartner] },
  {
    screenIds: ['BookTravel'],
    placements: (viewer) => [
      placement('stays_nearby', {
        heading: homeLocationOf(viewer) ? 'Stays close to home' : 'Popular stays',
        model: 'TOP_TRAVEL',
        layout: ['CAROUSEL', 'TOP_ARROWS'],
        card: 'CARD_FEATURED',
        locationType: 'HOME_LOCATION',
        count: 5,
      }),
    ],
  },
  { screenIds: ['EverydayRewards'], placements: () => [shopNearby] },
  {
    screenIds: ['RewardsTabs'],
    placements: () => [
      placement('travel_ideas', {
        heading: 'Where your points can take you',
        model: 'TOP_TRAVEL',
        campaignIdsList: campaignsOf(TRAVEL_OFFERS),
        layout: ['CAROUSEL', 'TOP_ARROWS'],
        card: 'CARD_BASE',
        shows: 'OFFER',
        configs: { blockTypeVariant: 'stack' },
      }),
    ],
  },
  {
    screenIds: ['StatusBenefits'],
    placements: () => [
      placement('member_benefits', {
        heading: 'For every member',
        model: 'EARN_POINTS_NEIGHBORHOOD',
        layout: ['DIVIDER_LIST', 'VERTICAL_LIST'],
        card: 'LISTING_RESULT',
        count: 6,
      }),
    ],
  },
  {
    screenIds: ['VKqQaVaQT1-j7aCwo-sMsQ'],
    placements: ({ world, memberId }) =>
      creditAccountsOf(world, memberId).length > 0 || findApplicationHold(world, memberId) ? [] : [cardOffer],
  },
  {
    screenIds: ['CardActivationOffers'],
    placements: () => [
      placement('card_activation_offers', {
        heading: 'Get more from your card',
        model: 'ALL_BENEFITS',
        campaignIdsList: campaignsOf(CARDHOLDER_OFFERS),
        layout: ['DIVIDER_LIST', 'VERTICAL_LIST'],
        card: 'VALUE_ITEM',
        shows: 'OFFER',
      }),
    ],
  },
];
