import { type ContentField, matching } from '../../kit/content.ts';
import { paragraph, route, sheet } from '../content-home/records.ts';
import { lineIcon, STATUS_LEVELS } from './status-levels.ts';
import { VANTOR_CARD_PATH } from './vantor-card.ts';

const paragraphs = (id: string, ...texts: string[]) => texts.map((text, index) => paragraph(`${id}-${index}`, text));

const statusTrackerSheet = sheet('eK-rULWLQAqG8QDrHuaA9w', {
  title: 'How status works',
  content: paragraphs(
    'status-tracker',
    'There are two ways to reach a tier, and either one is enough.',
    '**Points earned.** Every point counts, whether it comes from your home, nearby spots or a bonus. Spending your points never lowers your status.',
    '**Card spend.** Everyday purchases with the Zelk Card count. Rent and mortgage payments don’t.',
  ),
  ctaText: 'Got it',
});

const vantorStatus = {
  id: 'vantor-status',
  splineUrl: VANTOR_CARD_PATH,
  sheet: sheet('vantor', {
    title: 'Vantor',
    subtitle: 'Our highest tier, by invitation only',
    content: paragraphs(
      'vantor',
      'Vantor members get every Rodediza benefit, plus a dedicated concierge and first access to every Vellora drop.',
      'There’s nothing to apply for. We invite a small group of Rodediza members each year.',
    ),
    ctaText: 'Got it',
  }),
};

interface FastTrackFields {
  icon: string;
  title: string;
  description: string;
  text: string;
  cta: [text: string, path: string];
}

const fastTrackItem = (id: string, { icon, title, description, text, cta: [ctaText, path] }: FastTrackFields) => ({
  _modelApiKey: 'fast_track',
  id,
  title,
  description,
  icon: lineIcon(icon),
  sheet: sheet(`fast-track-${id}`, { title, content: paragraphs(id, text), ctaText, ctaRoute: route(path) }),
});

const payRent = fastTrackItem('rent', {
  icon: 'house',
  title: 'Pay for your home with Zelk',
  description: 'Your biggest bill counts every month',
  text: 'Points from rent and mortgage payments count toward status as soon as they post.',
  cta: ['Go to payments', 'rent'],
});
const dineNearby = fastTrackItem('dining', {
  icon: 'fork',
  title: 'Dine in your neighborhood',
  description: 'Earn at partner restaurants',
  text: 'Pay with any card in your wallet at a partner restaurant, and the points count toward your next tier.',
  cta: ['Explore nearby', 'neighborhood'],
});
const linkCard = fastTrackItem('link-card', {
  icon: 'card',
  title: 'Link the cards you already use',
  description: 'Earn 1X at nearby spots',
  text: 'Add a card to your wallet and earn a point for every dollar you spend with our partners.',
  cta: ['Open your wallet', 'wallet'],
});
const useZelkCard = fastTrackItem('zelk-card', {
  icon: 'card',
  title: 'Reach for your Zelk Card',
  description: '3X on dining and 2X on travel',
  text: 'Purchases with your Zelk Card count twice: as points earned and as card spend.',
  cta: ['Open your wallet', 'wallet'],
});

const carousel = (id: string, fastTrack: object[]) => ({
  _modelApiKey: 'carousel',
  id,
  carouselItemType: 'fast_track',
  fastTrack,
});

const fastTrackSection = {
  _modelApiKey: 'section',
  id: 'UCMaZc5hT0ymocPSurhIMw',
  title: 'Get there faster',
  content: [carousel('fast-track', [payRent, dineNearby, linkCard])],
  cardholderContent: [carousel('fast-track-cardholders', [useZelkCard, payRent, dineNearby])],
};

const everydayTile = (title: string, iconName: string, path: string) => ({
  title,
  cmsTitle: title,
  iconName,
  link: route(path),
});

const everydayReward = {
  tiles: [
    everydayTile('Shop with points', 'shopping-bag-regular', 'rewards/shop'),
    everydayTile('Earn points at online stores', 'shopping-cart-regular', 'rewards/shop/portal'),
    everydayTile('Gift cards', 'gift-regular', 'rewards/gift-cards'),
    everydayTile('Pay with points', 'house-line-regular', 'rewards/rent-credit'),
    everydayTile('Student loans', 'graduation-cap-regular', 'wallet/student-loans'),
  ],
};

export const loyaltyContent: ContentField[] = [
  { name: 'allStatusLevels', resolve: () => STATUS_LEVELS },
  { name: 'allSheets', resolve: ({ args }) => matching([statusTrackerSheet], args) },
  { name: 'allSections', resolve: ({ args }) => matching([fastTrackSection], args) },
  { name: 'vantorStatus', resolve: () => vantorStatus },
  { name: 'everydayReward', resolve: () => everydayReward },
];
