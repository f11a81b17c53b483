/*
 * Builds the content of the home screen: tabs, hero cards, a checklist, a feed of blocks, and JSON
 * looked up by id. It leaves here in two ways. The `content-home` piece holds the tabs, heroes,
 * checklist and JSON items made by its factory, while `homeFeed` assembles its blocks anew on each
 * call, because one tile depends on the world's clock. Both use the same builders, so an edit to
 * the first hero or to a checklist item reaches both.
 */
import { piece, type World } from '../../kit/world.ts';
import { cardJsonItems } from '../card/content.ts';
import { bonusPeriodOf, FLYING_BLUE, partnerOf } from '../transfer-partners/partners.ts';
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

/**
 * Both themes pair a light colour with a dark one, and the feed's tiles share the two objects.
 * `calm` goes with two of the icons, `warm` with the gift card icon and the `Popular` badge, so a
 * change here shows in each of those places.
 */
const calm = colorTheme('calm', '#E8EDFF', '#1B2F8F');
const warm = colorTheme('warm', '#F7E9D7', '#7A3E12');

/**
 * Tabs are grouped by area, each with an id, a label and an icon name. The icon names match keys
 * of the SVG table in the icon routes, so a new name needs a drawing there too, or that route
 * answers it with 404. `payMortgage` has an empty list rather than no key, so a reader can loop
 * over it like the others.
 */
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
    navigationTab('BankAccounts', 'Accounts', 'bank'),
    navigationTab('StudentLoans', 'Student loans', 'book'),
  ],
});

/**
 * Order matters: the feed takes the first entry for its rent block, so whatever stands first here
 * appears there, followed by `laterHero`. That later one is added in the feed alone and isn't part
 * of the piece's heroes. Each call makes a new array, so changing the piece's list at run time
 * leaves the feed's list as it is.
 */
const heroes = () => [
  hero('first-rent', {
    motif: 'home/living-room',
    title: 'Earn points on rent or a mortgage',
    description: 'Pay in the app and earn points, with no-fee ways to pay.',
    ctaText: 'Pay now',
    path: 'rent',
  }),
  hero('dinner-nearby', {
    motif: 'dining/terrace',
    title: 'Dinner around the corner',
    description: 'Earn extra points at restaurants within walking distance.',
    ctaText: 'See restaurants',
    path: 'neighborhood/dining',
  }),
  hero('weekend-away', {
    motif: 'destination/beach',
    title: 'A weekend away on points',
    description: 'Book flights and hotels with points, cash, or both.',
    ctaText: 'Plan a trip',
    path: 'travel',
  }),
];

/** Written for a version that isn't out yet. */
const laterHero = () =>
  hero('later', {
    motif: 'home/rooftop',
    title: 'Something new is on its way',
    description: 'Update the app to be among the first.',
    ctaText: 'Have a look',
    path: 'rent',
    minimumAppVersion: '999.0.0',
  });

/**
 * The feed's `get-started` section calls this as well, so it has a list of its own. Removing an
 * item from the piece's list would not remove it from the feed.
 */
const checklist = () => [
  checklistItem('link-card', 'Link a card', 'Earn points automatically at nearby spots.', 'wallet/add'),
  checklistItem('pay-rent', 'Pay your rent or mortgage', 'Earn points on your biggest monthly bill.', 'rent'),
  checklistItem('explore', 'Explore your neighborhood', 'Earn extra at places near your home.', 'neighborhood'),
  checklistItem('see-status', 'See your status', 'Unlock more perks with every tier.', 'rewards/status'),
];

/**
 * The `points-explained` tile takes this whole sheet as its `link`, where the other two tiles pass
 * a `route`, so code that follows a tile's link must handle both kinds. The second paragraph marks
 * a word with double asterisks, so whatever shows these texts has to treat them as marked-up text.
 */
const pointsSheet = () =>
  sheet('how-points-work', {
    title: 'How points work',
    content: [
      paragraph('how-points-work-1', 'Earn points on rent, around your neighborhood, and when you travel.'),
      paragraph('how-points-work-2', 'Redeem them for rent, trips, and gift cards, or transfer them to **partners**.'),
    ],
    ctaText: 'View your rent',
    ctaRoute: route('rent'),
  });

/** For You as it stands now: a countdown ends with the bonus it tells of. */
export const homeFeed = (world: World) => ({
  id: 'home-feed',
  framerWebUrl: null,
  framerAppUrl: null,
  blocks: [
    block('start', [section('get-started', 'Get started', checklist())]),
    block('rent', [section('rent-earns', 'Good to know', [...heroes().slice(0, 1), laterHero()])]),
    block('use-points', [
      section('use-your-points', 'Use your points', [
        tile('transfer', {
          title: 'Transfer points to partners',
          description: '1:1 to airlines and hotels',
          iconLink: icon('arrows-left-right-regular'),
          iconTheme: calm,
          link: route('rewards/transfer'),
          badgeText: 'Popular',
          badgeTheme: warm,
          countdownTitle: 'Flying Blue bonus ends in',
          countdownDateTime: bonusPeriodOf(partnerOf(FLYING_BLUE), world.now())?.end,
        }),
        tile('gift-cards', {
          title: 'Gift cards',
          description: 'Starting at $5',
          iconLink: icon('gift-regular'),
          iconTheme: warm,
          link: route('rewards/gift-cards'),
        }),
        tile('points-explained', {
          title: 'How points work',
          description: '1-minute read',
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
          title: 'Six cozy spots for date night',
          subtitle: 'Small rooms, big flavor',
          badge: 'Dining',
        }),
        editorial('morning-classes', {
          motif: 'fitness/yoga',
          title: 'Workouts before your first meeting',
          subtitle: 'Back at your desk by nine',
          badge: 'Fitness',
        }),
      ]),
    ]),
  ],
});

/** Free-form JSON by content id. A subsystem whose screens read an item keeps its texts here. */
const jsonItems = (): Record<string, unknown> => ({
  ...cardJsonItems,
  'wallet-bonus-rewards-sections': {
    sections: [
      {
        title: 'Dining',
        value: '3X',
        icon: 'fork-knife-regular',
        badges: [{ label: 'Restaurants and cafés', icon: 'storefront-regular' }],
      },
      {
        title: 'Travel',
        value: '2X',
        icon: 'airplane-regular',
        secondIcon: 'bed-regular',
        badges: [
          { label: 'Flights', icon: 'airplane-tilt-regular' },
          { label: 'Hotels', icon: 'bed-regular' },
        ],
      },
      { title: 'Everything else', value: '1X', icon: 'shopping-bag-regular' },
    ],
  },
  'housing-copy': {
    invoices: { invoiceDetails: { initiatedOn: 'Issued on' } },
  },
});

/**
 * `homeFeed` stays outside this object because its countdown needs the current time: it passes
 * `world.now()` to `bonusPeriodOf`, and without a period `countdownDateTime` is undefined. Kept
 * here, the end would stay what it was when the piece was made. In `jsonItems` the card items are
 * spread first, so an item below them with the same id would win.
 */
export const homeContent = piece('content-home', () => ({
  navigation: navigation(),
  heroes: heroes(),
  checklist: checklist(),
  jsonItems: jsonItems(),
}));
