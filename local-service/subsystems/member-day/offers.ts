import type { VelloraOfferRecord } from '@core/features/member-day/types';
import { decline } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { award } from '../books/transactions.ts';
import { icon, route } from '../content-home/records.ts';
import { loyaltyUserOf } from '../loyalty/record.ts';
import { DEMO_VIDEO_URL } from '../media/routes.ts';
import { type Motif, motifUrl } from '../pictures/catalog.ts';
import { bonusPeriodOf, FLYING_BLUE, partnerOf } from '../transfer-partners/partners.ts';
import { type Activation, activationsOf } from './activations.ts';
import { currentMemberDay, isMemberDay } from './period.ts';

const CATEGORIES = {
  points: 'Points',
  travel: 'Travel',
  home: 'At home',
  out: 'Going out',
};

interface Offer
  extends Omit<Partial<VelloraOfferRecord>, 'category' | 'instantOffer' | 'video' | 'imageUrl' | 'content'> {
  slug: string;
  offerType: string;
  title: string;
  description: string;
  content: string[];
  motif: Motif;
  category: keyof typeof CATEGORIES;
  hasVideo?: boolean;
  instantOffer?: (month: string) => object;
  /** Reached by its link only. */
  isUnlisted?: boolean;
}

/** The bonus by status. Higher statuses get as much as Gold. */
const BONUS_POINTS: Record<string, number> = { Blue: 500, Silver: 750 };
const TOP_BONUS_POINTS = 1000;
const BONUS_OFFER = 'member-day-bonus';

const bonusPointsFor = (tierName: string) => BONUS_POINTS[tierName.replace(' Tier', '')] ?? TOP_BONUS_POINTS;

const bonusCta = (points: number, tiers?: string[]) => ({
  _modelApiKey: 'tiered_cta',
  title: `${points.toLocaleString('en-US')} bonus points`,
  description: 'Added as soon as you activate',
  icon: icon('coins-regular'),
  ctaText: 'Activate',
  activeTitle: `${points.toLocaleString('en-US')} bonus points`,
  activeDescription: 'They’re in your balance',
  activeText: `${points.toLocaleString('en-US')} points added`,
  tiers: tiers?.map((displayName) => ({ displayName })),
});

/** An offer that is taken on another screen. */
const leadTo = (path: string, ctaText: string) => (month: string) => ({
  offerId: `${path}-${month}`,
  offerType: 'route',
  tieredCtaGroup: {
    _modelApiKey: 'tiered_cta_group',
    baseCta: { _modelApiKey: 'tiered_cta', ctaText, redirectLink: route(path) },
    ctaOverrides: [],
  },
});

const OFFERS: Offer[] = [
  {
    slug: 'bonus-points',
    offerType: 'instantoffer',
    category: 'points',
    title: 'Bonus points, on us',
    description: 'Yours in one tap',
    motif: 'event/party',
    content: [
      'A thank-you for being here. Activate this offer on member day and we’ll add bonus points to your balance right away.',
      'The higher your status, the more you get: 500 points for Blue, 750 for Silver, and 1,000 for Gold and above.',
    ],
    terms: 'One bonus per member each month. Points don’t expire while your account is open.',
    isVelloraExclusive: true,
    hasVideo: true,
    instantOffer: (month) => ({
      offerId: `${BONUS_OFFER}-${month}`,
      offerType: 'points',
      tieredCtaGroup: {
        _modelApiKey: 'tiered_cta_group',
        baseCta: bonusCta(TOP_BONUS_POINTS),
        ctaOverrides: Object.entries(BONUS_POINTS).map(([tier, points]) => bonusCta(points, [tier])),
      },
    }),
  },
  {
    slug: 'flying-blue-bonus',
    offerType: 'transferbonus',
    category: 'travel',
    title: 'More miles to Paris',
    description: 'Bonus miles on transfers',
    motif: 'destination/old-town',
    lpid: FLYING_BLUE,
    ctaText: 'Transfer points',
    content: [
      'Transfer points to Flying Blue and get bonus miles on top. The higher your status, the bigger the bonus.',
      'Paris, Amsterdam, Lisbon: the miles work on every Air France and KLM flight.',
    ],
    terms: 'Transfers are final. Miles usually arrive within minutes.',
  },
  {
    slug: 'chefs-table',
    offerType: 'experience',
    category: 'out',
    title: 'Chef’s table dinners',
    description: 'One-night menus at neighborhood favorites.',
    motif: 'dining/bistro',
    tabGroupId: 'counter-for-twelve',
    content: [
      'Twelve seats at the counter, and a menu that exists for one night. The chef works a few feet away and hands you each course the moment it’s ready.',
    ],
    isVelloraExclusive: true,
    isDrop: true,
  },
  {
    slug: 'comedy-night',
    offerType: 'experience',
    category: 'out',
    title: 'Members-only comedy',
    description: 'An evening of stand-up, close to home.',
    motif: 'event/theater',
    tabGroupId: 'living-room-comedy',
    content: ['Three comics, one living room, and no bad seats. Come as you are; slippers are encouraged.'],
    isVelloraExclusive: true,
    isDrop: true,
  },
  {
    slug: 'ride-home',
    offerType: 'lyftoffer',
    category: 'out',
    title: '$5 toward your ride home',
    description: 'Stay for dessert',
    motif: 'car/sedan',
    benefitType: 'vellora-ride-credit',
    ctaText: 'Claim ride credit',
    content: ['Claim $5 in Lyft Cash and use it on any ride. It goes straight to your linked Lyft account.'],
    terms: 'One credit per member.',
  },
  {
    slug: 'free-classes',
    offerType: 'instantoffer',
    category: 'out',
    title: 'Free fitness classes',
    description: 'A few spots at studios near you, at no cost.',
    motif: 'fitness/cycling',
    isDrop: true,
    content: [
      'Studios in your neighborhood hold back a few spots for members on the first of every month. Book one, and the class is free.',
    ],
    terms: 'One free class per member each month, while spots last.',
    instantOffer: leadTo('fitness/member-day-classes', 'See classes'),
  },
  {
    slug: 'fern-and-fable',
    offerType: 'promocode',
    category: 'home',
    title: '20% off at Fern & Fable',
    description: 'Plants, pots, and paperbacks',
    motif: 'shop/boutique',
    promoCode: 'VELLORA20',
    codeDescription: 'Show it at the register on Court Street, or enter it at checkout online.',
    ctaText: 'Get the code',
    content: [
      'Half plant shop, half bookstore, and all of it good for a small apartment. Take 20% off everything in the shop.',
    ],
    terms: 'One purchase per member. Gift cards excluded.',
    hasVideo: true,
  },
  {
    slug: 'gallery-night',
    offerType: 'url',
    category: 'out',
    title: 'Gallery night, members first',
    description: 'Doors open an hour early',
    motif: 'event/gallery',
    linkedExternalUrl: '/vellora/gallery-night',
    ctaText: 'Add your name',
    content: [
      'Six galleries on Atlantic Avenue stay open late, and members get in an hour before everyone else. Wine is poured.',
    ],
  },
  {
    slug: 'free-delivery',
    offerType: 'instantoffer',
    category: 'home',
    title: 'No delivery fee today',
    description: 'Groceries, brought up free',
    motif: 'shop/grocery',
    content: [
      'Order from the delivery store on member day and the delivery fee comes off at checkout. Nothing to activate.',
    ],
    instantOffer: leadTo('rewards/home-delivery', 'Shop now'),
  },
  {
    slug: 'photo-booth',
    offerType: 'photobooth',
    category: 'out',
    title: 'The member-day photo booth',
    description: 'Four poses, one strip.',
    motif: 'event/concert',
    ctaText: 'Open the booth',
    content: ['Strike a pose and we’ll print the strip for you.'],
    isUnlisted: true,
  },
];

/** Offers come back every month, and can be taken again then. */
const monthOf = (world: World) => currentMemberDay(world).velloraPeriodStart.slice(0, 7);

function toRecord(world: World, offer: Offer) {
  const { motif, category, hasVideo, instantOffer, isUnlisted: _, content, ...fields } = offer;
  const { velloraPeriodStart, velloraPeriodEnd } = currentMemberDay(world);
  // A partner's transfer bonus runs for longer than the member day.
  const bonusPeriod = offer.lpid ? bonusPeriodOf(partnerOf(offer.lpid), world.now()) : undefined;
  const imageUrl = motifUrl(motif, `vellora-${offer.slug}`, { width: 900, height: 600 });
  return {
    _modelApiKey: 'vellora_offer',
    id: `vellora-${offer.slug}`,
    isVelloraOffer: true,
    enrollmentStartTime: bonusPeriod?.start ?? velloraPeriodStart,
    enrollmentEndTime: bonusPeriod?.end ?? velloraPeriodEnd,
    ...fields,
    content: content.join('\n\n'),
    imageUrl,
    category: { key: category, name: CATEGORIES[category] },
    instantOffer: instantOffer && { _modelApiKey: 'instant_offer', ...instantOffer(monthOf(world)) },
    video: hasVideo && { mp4Url: DEMO_VIDEO_URL, thumbnailUrl: imageUrl, badge: 'Member day' },
  };
}

export const listOffers = (world: World) =>
  OFFERS.filter(({ isUnlisted }) => !isUnlisted).map((offer) => toRecord(world, offer));

export function findOffer(world: World, slug: unknown) {
  const offer = OFFERS.find((known) => known.slug === slug);
  return offer ? toRecord(world, offer) : null;
}

function requireBonus(world: World, offerId = '') {
  if (offerId !== `${BONUS_OFFER}-${monthOf(world)}`) throw decline('OFFER_NOT_FOUND', 'This offer has ended.', 404);
}

interface ActivationState extends Partial<Activation> {
  offerId: string;
  status: 'AVAILABLE' | 'ACTIVATED';
}

export function showActivation(world: World, memberId: string, offerId = ''): ActivationState {
  const activation = activationsOf(world, memberId)[offerId];
  return { offerId, status: activation ? 'ACTIVATED' : 'AVAILABLE', ...activation };
}

/** Adds the bonus for the member's status, once. */
export function activateOffer(world: World, memberId: string, offerId = ''): ActivationState {
  if (activationsOf(world, memberId)[offerId]) {
    throw decline('OFFER_ALREADY_ACTIVATED', 'You’ve already activated this offer.', 409);
  }
  requireBonus(world, offerId);
  if (!isMemberDay(world)) throw decline('OFFER_NOT_OPEN', 'This offer isn’t open right now.', 409);
  const points = bonusPointsFor(loyaltyUserOf(world, memberId).currentTierName);
  award(world, memberId, 'Member-day bonus', { points });
  activationsOf(world, memberId)[offerId] = { activatedAt: world.now().toISOString(), points };
  return showActivation(world, memberId, offerId);
}
