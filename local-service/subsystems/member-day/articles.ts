import type {
  ArticleBlock,
  ArticleRecord,
  FitnessEditorialRecord,
  LetterRecord,
} from '@core/features/member-day/types';
import { DAY_MS } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { DEMO_VIDEO_URL } from '../media/routes.ts';
import { type Motif, motifUrl, pictureUrl } from '../pictures/catalog.ts';

const WIDE = { width: 900, height: 600 };

type Block =
  { text: string } | { quote: string } | { photo: Motif; caption: string } | { video: Motif; caption: string };

interface Article {
  id: string;
  title: string;
  subtitle: string;
  topic: string;
  motif: Motif;
  author: string;
  daysAgo: number;
  blocks: Block[];
}

const ARTICLES: Article[] = [
  {
    id: 'first-of-the-month',
    title: 'In defense of the first of the month',
    subtitle: 'It used to be the worst day. We asked five members what it is now.',
    topic: 'Neighbors',
    motif: 'home/rooftop',
    author: 'Words by June Park',
    daysAgo: 6,
    blocks: [
      {
        text: 'Rent day has a sound. For Leila in 4A it’s the app opening before her coffee is done. For Marcus downstairs it’s a group chat that wakes up once a month to settle where everyone is having dinner.',
      },
      { photo: 'dining/bistro', caption: 'The long table at Osteria Lina, booked on the first since spring' },
      {
        text: '## A standing date\n\nIt began as a joke. Four neighbors, one table, points from four rent payments. “We said we’d do it once,” says Marcus. That was nine months ago.',
      },
      { quote: '“I still don’t love paying rent. But I’ve never missed a dinner.”' },
      {
        text: 'Not everyone goes out. Leila saves hers: two months of points became a weekend upstate, the next three a flight to Lisbon.',
      },
      { video: 'destination/city', caption: 'Six in the evening, seen from the roof' },
    ],
  },
  {
    id: 'small-kitchens',
    title: 'Cook like your kitchen is bigger',
    subtitle: 'A chef with ten square feet shares her rules.',
    topic: 'At home',
    motif: 'home/kitchen',
    author: 'Words by Theo Lindqvist',
    daysAgo: 19,
    blocks: [
      {
        text: 'Rule one: a pot lid is a counter. Rule two: nothing lives on the stove. Everything else follows from there.',
      },
      { photo: 'dish/brunch', caption: 'One pan, four people' },
      { quote: '“The best tool I own is a hook.”' },
      { text: 'Her weeknight list is short:\n\n- Something in a jar\n- Something green\n- An egg' },
    ],
  },
];

/** The home feed recommends these by their ids. */
const FEED_ARTICLES: Article[] = [
  {
    id: 'corner-tables',
    title: 'Six cozy spots for date night',
    subtitle: 'Small rooms, big flavor',
    topic: 'Dining',
    motif: 'dining/bistro',
    author: 'Words by Theo Lindqvist',
    daysAgo: 4,
    blocks: [
      {
        text: 'A good date-night table has two chairs, one candle and nobody asking if you’re still working on that. We asked the people who seat you for the ones they give their friends.',
      },
      { photo: 'dining/terrace', caption: 'The last table before the kitchen door' },
      {
        text: '## Where to sit\n\n1. The corner by the window, where the street does the talking\n2. The end of the bar, for sharing\n3. The two-top beside the open kitchen\n4. The back room, after nine\n5. The terrace, with a coat\n6. The counter at your own café, on a Tuesday',
      },
      { quote: '“Book early, come late, order the soup.”' },
      { text: 'Pay with a linked card and dinner earns points, dessert included.' },
    ],
  },
  {
    id: 'morning-classes',
    title: 'Workouts before your first meeting',
    subtitle: 'Back at your desk by nine',
    topic: 'Fitness',
    motif: 'fitness/yoga',
    author: 'Words by Ines Duarte',
    daysAgo: 9,
    blocks: [
      {
        text: 'The trick to a morning class is deciding the night before. Lay out your shoes, book the spot, and let tomorrow’s you complain.',
      },
      { photo: 'fitness/cycling', caption: 'Third row, near the fan' },
      {
        text: '## Pick your pace\n\n- **45 minutes:** a ride, if you like it loud\n- **50 minutes:** yoga, if you don’t\n- **30 minutes:** a run around the block, if the alarm won',
      },
      { quote: '“Nobody has ever regretted the seven o’clock.”' },
    ],
  },
];

const toBlock = (id: string, block: Block, index: number): ArticleBlock => {
  const base = { id: `${id}-${index}` };
  if ('photo' in block) {
    return { ...base, photo: { url: motifUrl(block.photo, base.id, WIDE) }, caption: block.caption };
  }
  if ('video' in block) {
    const video = { mp4Url: DEMO_VIDEO_URL, thumbnailUrl: motifUrl(block.video, base.id, WIDE) };
    return { ...base, video: { video }, caption: block.caption };
  }
  return { ...base, ...block };
};

function toArticle(world: World, { id, title, subtitle, topic, motif, author, daysAgo, blocks }: Article) {
  return {
    _modelApiKey: 'article' as const,
    id,
    title,
    subtitle,
    topic: [{ name: topic }],
    heroImage: { url: motifUrl(motif, id, WIDE) },
    caption: author,
    publishedOn: new Date(world.now().getTime() - daysAgo * DAY_MS).toISOString(),
    blocks: blocks.map((block, index) => toBlock(id, block, index)),
  } satisfies ArticleRecord & { _modelApiKey: string };
}

const FITNESS_ARTICLE: Article = {
  id: 'ride-before-work',
  title: 'The 6:15 ride',
  subtitle: 'Forty-five minutes in the dark, and the day is already won.',
  topic: 'Fitness',
  motif: 'fitness/cycling',
  author: 'Words by Ines Duarte',
  daysAgo: 11,
  blocks: [
    {
      text: 'Nobody talks at 6:10. By 7:00 nobody stops. The regulars say it’s the coffee after; the instructor says it’s the song before last.',
    },
    { photo: 'fitness/spa', caption: 'Towels are cold on purpose' },
    { quote: '“Come twice. The first ride is only for finding out where the water is.”' },
    { text: 'Your points work here, too. Trade them for classes, for shoes, or for a friend’s first ride.' },
  ],
};

const fitnessEditorial = (world: World) =>
  ({
    ...toArticle(world, FITNESS_ARTICLE),
    _modelApiKey: 'fitness_editorial' as const,
    partnerName: 'SoulCycle',
    allRedemptionItems: [
      { id: 'one-class', title: 'One class', pointValue: 3000 },
      { id: 'shoes', title: 'Shoe rental for a month', pointValue: 1200 },
      { id: 'guest', title: 'Bring a friend', pointValue: 3000 },
      { id: 'five-classes', title: 'Five classes', pointValue: 15_000 },
    ],
  }) satisfies FitnessEditorialRecord & { _modelApiKey: string };

export const listArticles = (world: World) => {
  const [first, ...others] = ARTICLES.map((article) => toArticle(world, article));
  return [first, fitnessEditorial(world), ...others];
};

const idIn = (args: Record<string, unknown>) => (args.filter as { id?: { eq?: unknown } } | undefined)?.id?.eq;

export const findArticle = (world: World, args: Record<string, unknown>) => {
  const article = [...ARTICLES, ...FEED_ARTICLES].find(({ id }) => id === idIn(args));
  return article ? toArticle(world, article) : null;
};

export const findFitnessEditorial = (world: World, args: Record<string, unknown>) =>
  idIn(args) === FITNESS_ARTICLE.id ? fitnessEditorial(world) : null;

export const SIGNATURE_URL = '/-/static/content/signatures/noor-castellan.svg';

export const LETTER: LetterRecord = {
  title: 'A letter for the first',
  text: [
    'Dear neighbor,',
    'My first apartment had one window, and it faced another window. On the first of every month I’d write a check, walk it downstairs, and feel a little smaller on the way back up.',
    'I’ve thought about that walk a lot. It’s the biggest thing most of us pay for, and for years nobody so much as said thank you.',
    '**So we made the first of the month yours.** A dinner that isn’t on the menu. A class with a bike that was saved for you. A mug made by someone ten blocks away. None of it will pay your rent. All of it should make the day feel less like a bill.',
    'Take what you like, bring someone along, and tell us what was missing. I read every answer.',
  ].join('\n\n'),
  image: { url: motifUrl('home/living-room', 'ceo-letter', WIDE) },
  signature: { url: SIGNATURE_URL },
  authorName: 'Noor Castellan',
  authorTitle: 'Founder and CEO',
};

export const LETTER_TEASER = {
  title: LETTER.title,
  description: `From ${LETTER.authorName}, ${LETTER.authorTitle}`,
  image: { url: pictureUrl('portrait', 'woman', LETTER.authorName, { width: 160, height: 160 }) },
};
