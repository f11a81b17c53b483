import { piece } from '../../kit/world.ts';
import {
  articles,
  block,
  checklistItem,
  colorTheme,
  editorial,
  hero,
  icon,
  navigationTab,
  paragraph,
  route,
  section,
  sheet,
  tile,
} from './records.ts';

const calm = colorTheme('calm', '#E8EDFF', '#1B2F8F');
const warm = colorTheme('warm', '#F7E9D7', '#7A3E12');

const navigation = () => ({
  zelkForYou: [
    navigationTab('ForYou', 'For you', 'star'),
    navigationTab('EverydayRewards', 'Everyday rewards', 'bag'),
    navigationTab('VelloraRewards', 'Vellora', 'calendar'),
  ],
  payRent: [navigationTab('PayRent', 'Pay rent', 'house'), navigationTab('BuyAHome', 'Buy a home', 'key')],
  payMortgage: [],
  neighborhood: [
    navigationTab('AllNeighborhood', 'All', 'map'),
    navigationTab('Dining', 'Dining', 'fork'),
    navigationTab('Fitness', 'Fitness', 'bolt'),
    navigationTab('rideshare', 'Rides', 'car'),
  ],
  travel: [navigationTab('BookTravel', 'Book travel', 'plane')],
  wallet: [
    navigationTab('Cards', 'Cards', 'card'),
    navigationTab('BankAccounts', 'Bank accounts', 'bank'),
    navigationTab('StudentLoans', 'Student loans', 'book'),
  ],
});

const heroes = () => [
  hero('first-rent', {
    motif: 'home/living-room',
    title: 'Your rent earns points',
    description: 'Pay through the app and earn on every payment, without a fee.',
    ctaText: 'Pay rent',
    path: 'rent',
  }),
  hero('dinner-nearby', {
    motif: 'dining/terrace',
    title: 'Dinner around the corner',
    description: 'Earn extra at restaurants within a walk of your home.',
    ctaText: 'See restaurants',
    path: 'neighborhood/dining',
  }),
  hero('weekend-away', {
    motif: 'destination/beach',
    title: 'A weekend away on points',
    description: 'Flights and hotels, paid in points, cash or both.',
    ctaText: 'Plan a trip',
    path: 'travel',
  }),
];

const checklist = () => [
  checklistItem('link-card', 'Link a card', 'Earn points automatically at nearby spots.', 'wallet/add'),
  checklistItem('pay-rent', 'Pay your rent', 'Earn points on your biggest monthly bill.', 'rent'),
  checklistItem('see-status', 'See your status', 'Each level brings more from the same rent.', 'rewards/status'),
];

const pointsSheet = () =>
  sheet('how-points-work', {
    title: 'How points work',
    content: [
      paragraph('how-points-work-1', 'You earn points on rent, at places nearby and when you travel.'),
      paragraph('how-points-work-2', 'Spend them on rent, trips and gift cards, or move them to **partners**.'),
    ],
    ctaText: 'See your rent',
    ctaRoute: route('rent'),
  });

const feed = () => ({
  id: 'home-feed',
  framerWebUrl: null,
  framerAppUrl: null,
  blocks: [
    block('start', [section('get-started', 'Get started', checklist())]),
    block('rent', [section('rent-earns', 'Good to know', heroes().slice(0, 1))]),
    block('use-points', [
      section('use-your-points', 'Use your points', [
        tile('transfer', {
          title: 'Move points to partners',
          description: 'Airlines and hotels, one to one',
          iconLink: icon('arrows-left-right-regular'),
          iconTheme: calm,
          link: route('rewards/transfer'),
          badgeText: 'Popular',
          badgeTheme: warm,
        }),
        tile('gift-cards', {
          title: 'Gift cards',
          description: 'From five dollars',
          iconLink: icon('gift-regular'),
          iconTheme: warm,
          link: route('rewards/gift-cards'),
        }),
        tile('points-explained', {
          title: 'How points work',
          description: 'A minute to read',
          iconLink: icon('info-regular'),
          iconTheme: calm,
          link: pointsSheet(),
        }),
      ]),
    ]),
    block('reading', [
      articles('stories', 'From the neighborhood', [
        editorial('corner-tables', {
          motif: 'dining/bistro',
          title: 'Six tables worth the corner seat',
          subtitle: 'Small rooms, good light',
          badge: 'Dining',
        }),
        editorial('morning-classes', {
          motif: 'fitness/yoga',
          title: 'Classes before the first call',
          subtitle: 'Back at your desk by nine',
          badge: 'Fitness',
        }),
      ]),
    ]),
  ],
});

/** Free-form JSON by content id. A subsystem whose screens read an item keeps its texts here. */
const jsonItems = (): Record<string, unknown> => ({
  'housing-copy': {
    shared: {
      zelkCardlessTerms: {
        text: 'By pressing “{buttonContent}” you allow this payment from your account ending in {bankSuffix}.',
      },
    },
  },
});

export const homeContent = piece('content-home', () => ({
  navigation: navigation(),
  feed: feed(),
  heroes: heroes(),
  checklist: checklist(),
  jsonItems: jsonItems(),
}));
