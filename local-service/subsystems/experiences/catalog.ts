import type { AddOnOption } from '@core/features/experiences/types';
import type { Cents, Points } from '@core/services/format/money';
import type { Motif } from '../pictures/catalog.ts';

export type ExperienceCategory = 'DINING' | 'COMEDY' | 'FITNESS' | 'TRAVEL' | 'ENTERTAINMENT';

export interface ExperienceEvent {
  id: string;
  title: string;
  category: ExperienceCategory;
  /** The merchant that hosts it. */
  host: string;
  summary: string;
  /** Paragraphs. */
  story: string[];
  highlights: Record<string, string>;
  motifs: [Motif, ...Motif[]];
  /** Days of the week, Sunday 0, and starting times on the host's clock. */
  weekdays: number[];
  times: string[];
  minutes: number;
  /** How many days it is on sale for. */
  dates: number;
  /** The first day, counted from today. */
  startsInDays?: number;
  /** For one guest. Without any price it is free. */
  cents?: number;
  points?: number;
  guests: [fewest: number, most: number];
  spots: number;
  addOns?: AddOnOption[];
  /** Days until booking opens. Members' status tiers may have a day of their own. */
  opensInDays?: { everyone: number; early?: { tiers: string; days: number } };
}

const extra = (id: string, name: string, description: string, dollars: number, points: number): AddOnOption => ({
  id,
  name,
  description,
  costCents: (dollars * 100) as Cents,
  costPoints: points as Points,
});

const WINE = extra('wine-pairing', 'Wine pairing', 'Four pours, picked for the menu', 38, 4600);
const SAKE = extra('sake-flight', 'Sake flight', 'Three small cups, poured at the counter', 32, 3900);
const RECIPES = extra('recipe-box', 'Recipe box to take home', 'The recipes, and dough for a second round', 24, 2900);
const DRINK = extra('welcome-drink', 'Welcome drink', 'A cocktail or something zero-proof', 14, 1700);
const MAT = extra('mat', 'Mat and towel', 'Waiting at your spot', 6, 700);
const PHOTO = extra('photos', 'Photos from above', 'Twelve edited pictures the next day', 45, 5400);

/** What is on in town over the coming weeks. */
export const EVENTS: ExperienceEvent[] = [
  {
    id: 'counter-for-twelve',
    title: 'The Counter for Twelve',
    category: 'DINING',
    host: 'hinoki-counter',
    summary: 'Fifteen courses, twelve seats, one chef.',
    story: [
      'Some nights the best seat in the neighborhood has no table at all. The chef works a few feet away, and each piece is handed to you the moment it’s ready.',
      'The menu follows the morning’s market, so no two nights are alike. Come hungry and a little early.',
    ],
    highlights: { 'fork-knife': '15-course menu', users: 'Only 12 seats', 'map-pin': 'Counter seating' },
    motifs: ['dish/sushi', 'dining/bar', 'dish/seafood', 'dish/dessert'],
    weekdays: [4, 5],
    times: ['18:00', '20:30'],
    minutes: 120,
    dates: 4,
    startsInDays: 5,
    cents: 145_00,
    points: 17_400,
    guests: [1, 4],
    spots: 12,
    addOns: [SAKE],
  },
  {
    id: 'sunday-pasta-lab',
    title: 'Sunday Pasta Lab',
    category: 'DINING',
    host: 'osteria-lina',
    summary: 'Roll, fill, and fold. Then sit down and eat it all.',
    story: [
      'Lina opens her kitchen on Sunday afternoons, before the dinner rush. You’ll make two shapes from scratch at the long marble table.',
      'Afterward everyone sits down together for what you made, with salad, bread, and a story or two.',
    ],
    highlights: { clock: '2½ hours', 'fork-knife': 'Lunch included', users: 'Good for beginners' },
    motifs: ['dish/pasta', 'dining/bistro', 'dish/salad', 'dish/dessert'],
    weekdays: [0],
    times: ['12:00', '15:00'],
    minutes: 150,
    dates: 3,
    startsInDays: 2,
    cents: 75_00,
    points: 9000,
    guests: [1, 6],
    spots: 14,
    addOns: [WINE, RECIPES],
  },
  {
    id: 'low-light-natural-wine',
    title: 'Low Light, Natural Wine',
    category: 'DINING',
    host: 'vin-voisin',
    summary: 'Six small producers, poured by candlelight.',
    story: [
      'The lights go down, the bottles come out, and nobody has to know anything about wine. Taste six bottles from growers who farm by hand, with cheese and warm bread.',
    ],
    highlights: { wine: '6 tastings', 'fork-knife': 'Cheese and bread', clock: '90 minutes' },
    motifs: ['dish/wine', 'dining/bar', 'dish/mezze'],
    weekdays: [3],
    times: ['19:00'],
    minutes: 90,
    dates: 3,
    startsInDays: 5,
    cents: 48_00,
    points: 5800,
    guests: [1, 6],
    spots: 18,
    opensInDays: { everyone: 3, early: { tiers: 'Gold, Rodediza, and Vantor', days: -1 } },
  },
  {
    id: 'dumplings-after-dark',
    title: 'Dumplings After Dark',
    category: 'DINING',
    host: 'eighteen-folds',
    summary: 'A late supper for two or more, folded at the table.',
    story: [
      'When the last guests leave, the big round tables come out. Learn the eighteen folds the restaurant is named for, then steam and share a towering dinner.',
      'Tables are for two or more, so bring someone.',
    ],
    highlights: { users: 'Tables for 2 to 6', 'fork-knife': 'Full supper', moon: 'Late night' },
    motifs: ['dish/dumplings', 'dining/bistro', 'dish/ramen'],
    weekdays: [5, 6],
    times: ['21:30'],
    minutes: 120,
    dates: 3,
    startsInDays: 3,
    cents: 58_00,
    points: 7000,
    guests: [2, 6],
    spots: 16,
    addOns: [DRINK],
  },
  {
    id: 'first-cup',
    title: 'First Cup: A Morning Tasting',
    category: 'DINING',
    host: 'second-pour',
    summary: 'Slurp your way through next season’s coffees.',
    story: [
      'Before the doors open, the roasters line up eight coffees that nobody has tried yet. Taste them all, vote for one, and it goes on the menu.',
    ],
    highlights: { coffee: '8 new coffees', gift: 'Free for members', clock: '45 minutes' },
    motifs: ['dish/coffee', 'dining/cafe', 'dish/pastry'],
    weekdays: [2, 6],
    times: ['08:00'],
    minutes: 45,
    dates: 3,
    guests: [1, 2],
    spots: 8,
  },
  {
    id: 'living-room-comedy',
    title: 'The Living Room Set',
    category: 'COMEDY',
    host: 'night-heron',
    summary: 'Five comics, forty armchairs, no microphone.',
    story: [
      'A comedy show the size of a house party. Five comics you’ve seen on late-night TV try new material, close enough to borrow your drink.',
      'Doors open 30 minutes before the show. Seats are first come, first served.',
    ],
    highlights: { users: '40 seats', clock: '80 minutes', 'identification-card': 'Ages 21 and up' },
    motifs: ['event/theater', 'dish/cocktail', 'dining/bar'],
    weekdays: [4, 6],
    times: ['19:30', '21:45'],
    minutes: 80,
    dates: 4,
    cents: 28_00,
    points: 3400,
    guests: [1, 8],
    spots: 40,
    addOns: [DRINK],
  },
  {
    id: 'monday-new-jokes',
    title: 'New Jokes Monday',
    category: 'COMEDY',
    host: 'moth-lamp',
    summary: 'Stand-up so new it may not work. On the house.',
    story: [
      'Ten comics, seven minutes each, all of it untested. Some of it is terrible. Some of it you’ll be quoting for weeks.',
    ],
    highlights: { gift: 'Free for members', clock: '90 minutes', 'identification-card': 'Ages 21 and up' },
    motifs: ['event/theater', 'dish/cocktail', 'dining/bar'],
    weekdays: [1],
    times: ['20:00'],
    minutes: 90,
    dates: 3,
    guests: [1, 4],
    spots: 30,
  },
  {
    id: 'sunrise-rooftop-yoga',
    title: 'Sunrise, Top Floor',
    category: 'FITNESS',
    host: 'still-water-yoga',
    summary: 'Slow yoga while the city wakes up.',
    story: [
      'Meet in the half dark, seven floors up. The class moves slowly, the sky does the rest, and there’s hot tea on the roof at the end.',
      'All levels are welcome, and so are sleepy faces.',
    ],
    highlights: { sun: 'Skyline view', users: 'All levels', coffee: 'Tea afterward' },
    motifs: ['fitness/yoga', 'home/rooftop', 'dish/brunch'],
    weekdays: [2, 0],
    times: ['06:45'],
    minutes: 60,
    dates: 4,
    cents: 18_00,
    points: 2200,
    guests: [1, 3],
    spots: 16,
    addOns: [MAT],
  },
  {
    id: 'first-round',
    title: 'First Round: Boxing by Candlelight',
    category: 'FITNESS',
    host: 'canvas-boxing',
    summary: 'Learn to throw a punch. Nobody throws one back.',
    story: [
      'An hour on the bags for people who have never worn gloves. The lights are low, the music is loud, and the coaches are very kind.',
    ],
    highlights: { barbell: 'Gloves included', users: 'Beginners only', clock: '60 minutes' },
    motifs: ['fitness/boxing', 'fitness/strength', 'fitness/spa'],
    weekdays: [3, 5],
    times: ['18:30', '19:45'],
    minutes: 60,
    dates: 3,
    startsInDays: 1,
    cents: 25_00,
    points: 3000,
    guests: [1, 2],
    spots: 12,
  },
  {
    id: 'skyline-at-dusk',
    title: 'The Skyline at Dusk',
    category: 'TRAVEL',
    host: 'ferryman-inn',
    summary: 'Twenty minutes over the harbor as the lights come on.',
    story: [
      'Lift off from the pier just before sunset, follow the river north, and come back over a city full of lights.',
      'Everyone gets a window seat. Please arrive 45 minutes early for check-in.',
    ],
    highlights: { 'airplane-tilt': '20-minute flight', camera: 'Window seats', users: 'Up to 4 guests' },
    motifs: ['travel/helicopter', 'destination/city', 'hotel/lobby'],
    weekdays: [6, 0],
    times: ['16:15', '17:00'],
    minutes: 20,
    dates: 4,
    startsInDays: 4,
    cents: 210_00,
    points: 25_200,
    guests: [1, 4],
    spots: 4,
    addOns: [PHOTO],
  },
  {
    id: 'out-of-office',
    title: 'Out of Office: A Pool Day',
    category: 'TRAVEL',
    host: 'the-larkin',
    summary: 'A lounge chair, a heated pool, and nowhere to be.',
    story: [
      'Pretend you’re a guest for a day. Your chair is reserved from late morning, lunch comes to you, and the steam room stays open until six.',
    ],
    highlights: { 'swimming-pool': 'Heated pool', 'fork-knife': 'Lunch included', clock: '11 AM to 6 PM' },
    motifs: ['hotel/pool', 'hotel/lobby', 'dish/salad'],
    weekdays: [1, 2, 3],
    times: ['11:00'],
    minutes: 420,
    dates: 5,
    cents: 85_00,
    points: 10_200,
    guests: [1, 4],
    spots: 10,
  },
  {
    id: 'jazz-in-the-round',
    title: 'Jazz in the Round',
    category: 'ENTERTAINMENT',
    host: 'parlor-no-9',
    summary: 'A quintet in the middle of the room, and you around it.',
    story: [
      'No stage and no bad seats. The band sets up in the center of the room and plays two sets, with a long break for ordering another drink.',
    ],
    highlights: { 'music-note': 'Two live sets', users: '60 seats', 'identification-card': 'Ages 21 and up' },
    motifs: ['event/concert', 'dining/bar', 'dish/cocktail'],
    weekdays: [4],
    times: ['20:00'],
    minutes: 150,
    dates: 3,
    cents: 42_00,
    points: 5000,
    guests: [1, 6],
    spots: 24,
    addOns: [DRINK],
  },
  {
    id: 'museum-after-hours',
    title: 'The Gallery, After Hours',
    category: 'ENTERTAINMENT',
    host: 'the-wren-house',
    summary: 'The art, the lights, and almost nobody else.',
    story: [
      'The hotel’s private collection closes to the public at six. At eight it opens again for twenty members, with a curator and a glass of something cold.',
    ],
    highlights: { users: 'Only 20 guests', palette: 'Curator-led', wine: 'Drink included' },
    motifs: ['event/gallery', 'hotel/lobby', 'dish/wine'],
    weekdays: [2],
    times: ['20:00'],
    minutes: 90,
    dates: 2,
    startsInDays: 6,
    cents: 35_00,
    points: 4200,
    guests: [1, 4],
    spots: 20,
    opensInDays: { everyone: 2, early: { tiers: 'Silver, Gold, and Rodediza', days: 1 } },
  },
  {
    id: 'courtside',
    title: 'Courtside Saturday',
    category: 'ENTERTAINMENT',
    host: 'hotel-juniper',
    summary: 'Four rows from the floor, with the hotel’s shuttle home.',
    story: [
      'Meet at the hotel bar, ride over together, and walk straight to your seats. You’ll be close enough to hear the coach.',
    ],
    highlights: { ticket: 'Row 4', car: 'Shuttle included', 'fork-knife': 'Snacks included' },
    motifs: ['event/stadium', 'hotel/lobby', 'car/van'],
    weekdays: [6],
    times: ['18:30'],
    minutes: 180,
    dates: 1,
    startsInDays: 2,
    cents: 120_00,
    points: 14_400,
    guests: [1, 4],
    spots: 0,
  },
];

export const USE_CASES: Record<ExperienceCategory, string> = {
  DINING: 'DINING_EXPERIENCE',
  COMEDY: 'COMEDY_EXPERIENCE',
  FITNESS: 'FITNESS_EXPERIENCE',
  ENTERTAINMENT: 'ENTERTAINMENT_EXPERIENCE',
  TRAVEL: 'EXPERIENCE',
};

export const CATEGORY_NAMES: Record<ExperienceCategory, string> = {
  DINING: 'Dining',
  COMEDY: 'Comedy',
  FITNESS: 'Fitness',
  TRAVEL: 'Travel',
  ENTERTAINMENT: 'Entertainment',
};
