import type { PlxOffer } from '@core/features/placements/types';
import { DEMO_VIDEO_URL } from '../media/routes.ts';
import { currentMemberDay, isMemberDay } from '../member-day/period.ts';
import { type Motif, motifUrl } from '../pictures/catalog.ts';
import type { Viewer } from './placement.ts';

interface ProgramOffer extends Pick<PlxOffer, 'zelkCategory' | 'valueType'> {
  title: string;
  description: string;
  motif: Motif;
  icon: string;
  badge?: string;
  button?: string;
  /** A path of the app. */
  link?: string;
  disclaimer?: string;
}

/** An offer of the program itself, without a merchant. */
export function programOffer(campaignId: string, offer: ProgramOffer): PlxOffer {
  const { zelkCategory, valueType, title, description, motif, icon, link } = offer;
  return {
    campaignId,
    zelkCategory,
    valueType,
    displayConfig: {
      baseTitle: title,
      baseDescription: description,
      baseDisclaimer: offer.disclaimer,
      emphasisTitle: title,
      emphasisDescription: description,
      inlineBenefitIcon: icon,
      badgeIconName: icon,
      badgeTitle: offer.badge,
      buttonText: offer.button,
      coverImageUrl: motifUrl(motif, campaignId),
      tallImageUrl: motifUrl(motif, campaignId, { width: 480, height: 540 }),
      mobileLink: link && `zelkrewards://${link}`,
    },
  };
}

const trip = (id: string, motif: Motif, title: string, description: string) =>
  programOffer(`travel-${id}`, {
    zelkCategory: 'TRAVEL',
    valueType: 'BENEFIT_ACCESS',
    title,
    description,
    motif,
    icon: 'airplane-tilt-regular',
    button: 'See partners',
    link: 'rewards/transfer',
  });

export const TRAVEL_OFFERS = [
  trip('beach', 'destination/beach', 'A week in the sun', 'Turn your points into airline miles.'),
  trip('old-town', 'destination/old-town', 'Europe in the spring', 'Fly overseas with a partner airline.'),
  trip('mountains', 'destination/mountains', 'A mountain escape', 'Move points to a hotel program.'),
  trip('city', 'destination/city', 'A big-city weekend', 'Short flights take fewer miles.'),
];

const cardOffer = (id: string, offer: Omit<ProgramOffer, 'zelkCategory' | 'valueType'>): PlxOffer => ({
  ...programOffer(id, { zelkCategory: 'ZELK_ECOSYSTEM', valueType: 'BENEFIT_ACCESS', ...offer }),
  issuerId: 'ZELK_MASTERCARD',
});

export const CARD_OFFER = cardOffer('zelk-card', {
  title: 'Earn more with the Zelk Card',
  description: 'Pay rent or a mortgage with no fee and earn points on everything else you buy.',
  motif: 'home/rooftop',
  icon: 'credit-card-regular',
  badge: 'Zelk Card',
  button: 'See the cards',
  link: 'wallet/card/choose',
  disclaimer: 'The Zelk Card is subject to credit approval. Rates and fees vary by card.',
});

export const CARDHOLDER_OFFERS = [
  cardOffer('card-rent', {
    title: 'Put rent or a mortgage on your card',
    description: 'Pay with no fee, and earn points with Zelk Cash or housing rewards.',
    motif: 'home/building',
    icon: 'house-line-regular',
    button: 'Pay now',
    link: 'rent',
  }),
  cardOffer('card-neighborhood', {
    title: 'Earn more around the corner',
    description: 'Some places near you give up to 5X points when you pay with your card.',
    motif: 'dining/terrace',
    icon: 'map-pin-regular',
    button: 'See what’s nearby',
    link: 'neighborhood',
    disclaimer: 'Neighborhood points are earned at participating businesses only.',
  }),
];

const reward = (id: string, offer: Omit<ProgramOffer, 'zelkCategory' | 'valueType'>) =>
  programOffer(id, { zelkCategory: 'REWARDS', valueType: 'BENEFIT_ACCESS', ...offer });

export const REWARD_OFFERS = [
  reward('rent-credit', {
    title: 'Pay for your home with points',
    description: 'Put them toward your rent or mortgage.',
    motif: 'home/kitchen',
    icon: 'house-line-regular',
    link: 'rewards/rent-credit',
  }),
  reward('refer', {
    title: 'Refer a friend',
    description: 'Earn points after their first payment.',
    motif: 'event/party',
    icon: 'user-plus-regular',
    link: 'rewards/referrals',
  }),
  reward('shop', {
    title: 'Shop with points',
    description: 'Use them at checkout.',
    motif: 'shop/boutique',
    icon: 'shopping-bag-regular',
    link: 'rewards/shop',
  }),
];

/** What linked members get from Lyft. */
export const RIDE_OFFERS = [
  programOffer('lyft-points', {
    zelkCategory: 'RIDESHARE',
    valueType: 'BENEFIT_ACCESS',
    title: 'Points on every Lyft ride',
    description: 'Once your account is linked, just ride as usual.',
    motif: 'car/sedan',
    icon: 'car-profile-regular',
  }),
  programOffer('lyft-credit', {
    zelkCategory: 'RIDESHARE',
    valueType: 'BENEFIT_ACCESS',
    title: '$5 off a ride each month',
    description: 'Redeem your Zelk Cash for a Lyft credit.',
    motif: 'destination/city',
    icon: 'money-regular',
    link: 'rewards?tab=Credits',
  }),
];

/** Each leads to the offer's own page. */
const MEMBER_DAY: [id: string, Motif, title: string, description: string, PlxOffer['zelkCategory'], slug: string][] = [
  [
    'dinner',
    'dining/bistro',
    'Chef’s table dinners',
    'One-night menus at neighborhood favorites.',
    'DINING',
    'chefs-table',
  ],
  ['classes', 'fitness/cycling', 'Free fitness classes', 'A few spots at studios near you.', 'FITNESS', 'free-classes'],
  [
    'comedy',
    'event/theater',
    'Members-only comedy',
    'An evening of stand-up, close to home.',
    'COMEDY',
    'comedy-night',
  ],
];

/** The drops of the running member day, else of the next. */
export function memberDayOffers({ world }: Viewer): PlxOffer[] {
  const { velloraPeriodStart, velloraPeriodEnd } = currentMemberDay(world);
  return MEMBER_DAY.map(([id, motif, title, description, zelkCategory, slug]) => {
    const offer = programOffer(`vellora-${id}`, {
      zelkCategory,
      valueType: 'EXCLUSIVE_EXPERIENCE',
      title,
      description,
      motif,
      icon: 'vellora-regular',
      link: `rewards/vellora/offer/${slug}`,
      disclaimer: 'Vellora drops open on the 1st of the month, Eastern Time, while spots last.',
    });
    return {
      ...offer,
      displayConfig: { ...offer.displayConfig, tallVideoUrl: id === 'comedy' ? DEMO_VIDEO_URL : undefined },
      isVelloraOffer: true,
      startDateTime: velloraPeriodStart,
      endDateTime: velloraPeriodEnd,
    };
  });
}

const dayFormat = new Intl.DateTimeFormat('en-US', { month: 'long', day: 'numeric', timeZone: 'America/New_York' });

/** What the concierge knows about the drops. */
export function describeMemberDay({ world }: Viewer): string {
  const { velloraPeriodStart } = currentMemberDay(world);
  const when = isMemberDay(world)
    ? 'are open **today**'
    : `open on **${dayFormat.format(new Date(velloraPeriodStart))}**`;
  const drops = MEMBER_DAY.map(([, , title, description]) => `- **${title}**: ${description}`);
  return `The Vellora drops ${when}, while spots last:\n\n${drops.join('\n')}`;
}
