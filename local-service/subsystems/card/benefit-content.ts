import {
  type CardHolderBenefit,
  getCardHolderBenefitsDrillInScreenId,
  getFeaturedCardHolderBenefitsScreenId,
} from '@core/features/zelk-card/benefits';
import { type Motif, motifUrl } from '../pictures/catalog.ts';

const benefit = (id: string, motif: Motif, fields: Omit<CardHolderBenefit, 'id'>): CardHolderBenefit => ({
  id,
  imageUrl: motifUrl(motif, `card-benefit-${id}`, { width: 700, height: 400 }),
  ...fields,
});

const HOUSING = benefit('housing', 'home/building', {
  icon: 'house-regular',
  title: 'Points on home payments',
  text: 'Unlocked by your everyday purchases',
  details: [
    'Pay your rent or mortgage with your Zelk Card and there’s no transaction fee.',
    'With flexible rewards, you earn points by putting Zelk Cash toward the payment.',
    'With housing rewards, you earn 1.25X points on your payment, up to the amount you spent on everyday purchases in the previous 30 days.',
  ],
});

const SPEND_BOOST = benefit('spend-boost', 'shop/boutique', {
  icon: 'lightning-regular',
  title: 'Spend boost',
  text: 'Extra points for 30 days',
  details: [
    'Turn on a boost to earn 1 extra point per dollar on everyday purchases for 30 days.',
    'Extra points are added when a purchase posts. You get two boosts each calendar year.',
  ],
  isSpendBoost: true,
});

const ABROAD = benefit('abroad', 'destination/old-town', {
  icon: 'globe-regular',
  title: 'No foreign transaction fees',
  text: 'Pay abroad like you do at home',
  details: [
    'Use your card anywhere Mastercard is accepted, with no fee for purchases in another currency.',
    'Some checkouts abroad ask for a PIN, so set yours before you go.',
  ],
});

const PROTECTION = benefit('protection', 'home/living-room', {
  icon: 'shield-check-regular',
  title: 'Purchase protection',
  text: 'Against theft and damage',
  details: [
    'Eligible items you buy with your card are covered against theft and damage for 90 days.',
    'Keep your receipt. You’ll need it to file a claim.',
  ],
});

const HOTEL_CREDIT = benefit('hotel-credit', 'hotel/pool', {
  icon: 'bed-regular',
  title: 'Hotel credit',
  text: 'Your yearly {annualMax} credit for stays booked with Zelk Travel',
  details: [
    'You get a {annualMax} credit toward a hotel stay of two nights or more every year.',
    'Apply it at checkout when you book with Zelk Travel.',
  ],
});

const LOUNGES = benefit('lounges', 'travel/lounge', {
  icon: 'armchair-regular',
  title: 'Airport lounges',
  text: 'Priority Pass for you and two guests',
  details: [
    'Relax before your flight in Priority Pass lounges around the world.',
    'Up to two guests can join you on each visit.',
  ],
});

const EVERY_EDITION = [HOUSING, SPEND_BOOST, PROTECTION, ABROAD];
const OWNER_ONLY = [HOUSING, SPEND_BOOST, HOTEL_CREDIT];
const FEATURED_COUNT = 3;

const EDITIONS = {
  SAPREL: EVERY_EDITION,
  TOLVO: [HOTEL_CREDIT, ...EVERY_EDITION],
  ELBRIN: [LOUNGES, HOTEL_CREDIT, ...EVERY_EDITION],
};

/** Each edition's three screens. The alternate drill-in is the one for authorized users. */
export const benefitJsonItems: Record<string, { benefits: CardHolderBenefit[] }> = Object.fromEntries(
  Object.entries(EDITIONS).flatMap(([product, benefits]) => [
    [getFeaturedCardHolderBenefitsScreenId(product), { benefits: benefits.slice(0, FEATURED_COUNT) }],
    [getCardHolderBenefitsDrillInScreenId(product), { benefits }],
    [
      getCardHolderBenefitsDrillInScreenId(product, true),
      { benefits: benefits.filter((item) => !OWNER_ONLY.includes(item)) },
    ],
  ]),
);
