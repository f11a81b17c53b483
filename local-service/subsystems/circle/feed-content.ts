import { HOUR_MS } from '../../kit/clock.ts';
import { type ContentField, matching } from '../../kit/content.ts';
import { icon, paragraph, route, sheet } from '../content-home/records.ts';
import { type Motif, motifUrl } from '../pictures/catalog.ts';
import { portraitSeedOf } from '../pictures/people.ts';
import { imageAsset, videoAsset } from './entry-content.ts';

const tag = (name: string, displayName: string, token: string, [title, description]: [string, string]) => ({
  id: `ambrel-tag-${name}`,
  name,
  displayName,
  icon: icon(token),
  ambrelEmptyFeedTitle: title,
  ambrelEmptyFeedDescription: description,
});

const TAGS = {
  dining: tag('dining', 'Dining', 'fork-knife-regular', ['The kitchen is closed', 'New tables open every week.']),
  wellness: tag('wellness', 'Wellness', 'flower-lotus-regular', ['Take a breath', 'New stories are on the way.']),
  home: tag('home', 'Home', 'house-line-regular', ['Nothing at home yet', 'New stories are on the way.']),
  travel: tag('travel', 'Travel', 'suitcase-rolling-regular', ['Still packing', 'The next trip is being planned.']),
  water: tag('water', 'By the water', 'drop-regular', [
    'The tide is out',
    'Stories from the waterfront will show up here.',
  ]),
};

interface IconItem {
  token: string;
  text: string;
  description: string;
}

const iconList = (id: string, title: string, items: IconItem[]) => ({
  _modelApiKey: 'icon_list',
  id,
  title,
  iconListItem: items.map(({ token, text, description }, index) => ({
    _modelApiKey: 'icon_list_item',
    id: `${id}-${index}`,
    text,
    description,
    iconLink: icon(token),
  })),
});

const video = (motif: Motif, id: string, alt: string) => ({
  _modelApiKey: 'ambrel_video',
  id,
  video: videoAsset(motif, id, alt),
});

const picture = (motif: Motif, seed: string, alt: string) =>
  `![${alt}](${motifUrl(motif, seed, { width: 900, height: 480 })})`;

/** What the benefit's button says, and the sheet that tells how to use it. There is nothing left to tell after that. */
const ctaStates = (sheetId: string, texts: Record<string, string>) =>
  Object.entries(texts).map(([state, ctaText]) => ({
    state,
    ctaText,
    sheetId: state === 'REDEEMED' ? null : sheetId,
  }));

interface Post {
  id: string;
  hoursAgo: number;
  title: string;
  inFeedTitle: string;
  author: [name: string, description: string, portrait: Motif];
  tags: (keyof typeof TAGS)[];
  pinned?: boolean;
  audienceId?: string;
  /** The first block also stands in the feed. */
  content: object[];
  benefit?: {
    campaignId: string;
    title: string;
    description: string;
    token: string;
    /** From now; negative when the offer is over. */
    hoursLeft: number;
    ctas: ReturnType<typeof ctaStates>;
  };
}

const POSTS: Post[] = [
  {
    id: 'welcome-winter',
    hoursAgo: 200,
    pinned: true,
    title: 'Welcome in. Here’s what winter looks like from the inside',
    inFeedTitle: 'Winter, from the inside',
    author: ['Delia Marsh', 'Editor, Ambrel', 'portrait/woman'],
    tags: ['home'],
    content: [
      paragraph('welcome-1', 'Three months, a dozen doors, and one rule: nobody eats alone.'),
      video('destination/city', 'winter-film', 'The neighborhood at dusk'),
      iconList('welcome-list', 'How it works', [
        { token: 'newspaper-regular', text: 'Read', description: 'New stories from your neighborhood every week.' },
        { token: 'gift-regular', text: 'Claim', description: 'Some come with a gift from the owner.' },
        { token: 'users-three-regular', text: 'Show up', description: 'The best part happens in person.' },
      ]),
    ],
  },
  {
    id: 'kitchen-table',
    hoursAgo: 5,
    title: 'The table by the kitchen door is yours this month',
    inFeedTitle: 'The table by the kitchen door',
    author: ['Lina Ferrante', 'Chef and owner, Osteria Lina', 'portrait/woman'],
    tags: ['dining'],
    content: [
      paragraph(
        'kitchen-1',
        `${picture('dish/pasta', 'osteria-lina-ragu', 'A bowl of pappardelle with ragù')}

For eleven years we’ve kept one table for family. This month we’re giving it to you.`,
      ),
      paragraph(
        'kitchen-2',
        `It seats four, it’s warm, and you’ll hear every word we say at the pass. Come **Sunday to Thursday** after eight, when the kitchen slows down and there’s time to talk.

Ask for the ragù. My grandmother’s recipe takes nine hours, and we never put it on the menu.`,
      ),
    ],
    benefit: {
      campaignId: 'circle-osteria-lina',
      title: '$20 toward dinner',
      description: 'A gift from Lina for your next check',
      token: 'fork-knife-regular',
      hoursLeft: 500,
      ctas: ctaStates('ambrel-sheet-osteria-lina', {
        INITIAL: 'Claim $20',
        ISSUED: 'How to use it',
        REDEEMED: 'Enjoyed',
      }),
    },
  },
  {
    id: 'garden-key',
    hoursAgo: 26,
    audienceId: 'audience-brooklyn',
    title: 'There’s a garden behind Alder Street, and we have the key',
    inFeedTitle: 'The garden behind Alder Street',
    author: ['Marcus Bell', 'Keeps the garden at Alder Court', 'portrait/man'],
    tags: ['home'],
    content: [
      paragraph(
        'garden-1',
        `${picture('home/townhouse', 'alder-garden', 'Townhouses around a walled garden')}

Forty steps from the bakery there’s a green door. Brooklyn members can push it open on Saturday mornings.`,
      ),
      paragraph(
        'garden-2',
        'Bring a mug. There’s a kettle in the shed, two benches in the sun, and a fig tree that’s older than the block.',
      ),
    ],
  },
  {
    id: 'lakefront-sauna',
    hoursAgo: 30,
    audienceId: 'audience-chicago',
    title: 'Steam at sunrise: the lakefront sauna opens for Chicago members',
    inFeedTitle: 'Steam at sunrise on the lake',
    author: ['Ingrid Solberg', 'Founder, North Shore Sauna', 'portrait/woman'],
    tags: ['wellness', 'water'],
    content: [paragraph('sauna-1', 'Ninety degrees inside, six outside, and the whole lake to yourself until eight.')],
  },
  {
    id: 'reformer-class',
    hoursAgo: 52,
    title: 'What a reformer does for people who sit all day',
    inFeedTitle: 'For people who sit all day',
    author: ['Priya Nair', 'Head coach, Form Pilates', 'portrait/woman'],
    tags: ['wellness'],
    content: [
      paragraph(
        'reformer-1',
        `${picture('fitness/pilates', 'form-pilates-circle', 'A Pilates studio in the morning')}

Your hips aren’t tight. They’re bored. Give me fifty minutes.`,
      ),
      iconList('reformer-list', 'Three moves for your desk', [
        { token: 'armchair-regular', text: 'The slow stand', description: 'Ten times, no hands, five seconds down.' },
        {
          token: 'arrows-down-up-regular',
          text: 'The doorway reach',
          description: 'Both arms up, lean in, breathe out.',
        },
        {
          token: 'person-simple-walk-regular',
          text: 'The long way',
          description: 'Take the stairs to every other meeting.',
        },
      ]),
    ],
    benefit: {
      campaignId: 'circle-form-pilates',
      title: '$35 toward a class',
      description: 'Good for your next class',
      token: 'barbell-regular',
      hoursLeft: 300,
      ctas: ctaStates('ambrel-sheet-form-pilates', {
        INITIAL: 'Claim $35',
        ISSUED: 'How to use it',
        REDEEMED: 'Enjoyed',
      }),
    },
  },
  {
    id: 'tasting-flight',
    hoursAgo: 80,
    title: 'Four cups, one farm: a tasting at the counter',
    inFeedTitle: 'Four cups, one farm',
    author: ['Tomás Rivera', 'Roaster, Corner Cup', 'portrait/man'],
    tags: ['dining'],
    content: [
      paragraph(
        'tasting-1',
        `${picture('dish/coffee', 'corner-cup-flight', 'Coffee at a counter')}

Same beans, same water, four roasts. You’ll never say “just a coffee” again.`,
      ),
    ],
    benefit: {
      campaignId: 'circle-corner-cup',
      title: 'A tasting on the house',
      description: 'Show it at the counter, weekdays after 2',
      token: 'coffee-regular',
      hoursLeft: 200,
      ctas: ctaStates('ambrel-sheet-corner-cup', { INITIAL: 'See how' }),
    },
  },
  {
    id: 'slow-weekend',
    hoursAgo: 120,
    title: 'Two nights, no plans: a weekend upstate that asks nothing of you',
    inFeedTitle: 'Two nights, no plans',
    author: ['Ezra Klein-Ortiz', 'Travel editor, Ambrel', 'portrait/man'],
    tags: ['travel'],
    content: [
      paragraph(
        'weekend-1',
        `${picture('destination/mountains', 'slow-weekend', 'Hills in the morning')}

Leave your laptop. Pack one book, good socks, and somebody you can be quiet with.`,
      ),
      paragraph(
        'weekend-2',
        'Take the 9:40 train. Sit on the left for the river. Dinner is at seven, at one long table, and breakfast lasts until you’re done.',
      ),
    ],
    benefit: {
      campaignId: 'circle-slow-weekend',
      title: '$75 toward your stay',
      description: 'For any hotel you book on the Travel tab',
      token: 'hotel-bed-regular',
      hoursLeft: 900,
      ctas: ctaStates('ambrel-sheet-slow-weekend', {
        INITIAL: 'Claim $75',
        ISSUED: 'How to use it',
        REDEEMED: 'Enjoyed',
      }),
    },
  },
  {
    id: 'vinyl-night',
    hoursAgo: 310,
    title: 'Side B: a night of records above the bookstore',
    inFeedTitle: 'A night of records above the bookstore',
    author: ['June Park', 'DJ and shopkeeper', 'portrait/woman'],
    tags: ['home'],
    content: [
      paragraph(
        'vinyl-1',
        `${picture('event/party', 'vinyl-night', 'A small party with records')}

Sixty people, two turntables, one couch. Thank you for coming. We’ll do it again in spring.`,
      ),
    ],
    benefit: {
      campaignId: 'circle-vinyl-night',
      title: 'Two spots on the list',
      description: 'With a drink for each of you',
      token: 'music-note-regular',
      hoursLeft: -90,
      ctas: ctaStates('', { INITIAL: 'Claim' }),
    },
  },
];

function postRecord({ hoursAgo, author, tags, content, benefit, ...post }: Post, now: Date) {
  const [authorName, authorDescription, portrait] = author;
  const after = (hours: number) => new Date(now.getTime() + hours * HOUR_MS).toISOString();
  return {
    _modelApiKey: 'ambrel_blog_post',
    ...post,
    pinned: post.pinned ?? false,
    authorName,
    authorDescription,
    authorHeadshot: imageAsset(portrait, portraitSeedOf(authorName)),
    tags: tags.map((name) => TAGS[name]),
    publishDateTime: after(-hoursAgo),
    feedContent: content.slice(0, 1),
    content,
    ...(benefit && {
      campaignId: benefit.campaignId,
      benefitTileTitle: benefit.title,
      benefitTileDescription: benefit.description,
      benefitIcon: icon(benefit.token),
      benefitEndDateTime: after(benefit.hoursLeft),
      benefitCtas: benefit.ctas,
    }),
  };
}

const SHEETS = [
  sheet('ambrel-sheet-osteria-lina', {
    title: 'Dinner’s on Lina',
    subtitle: '$20 toward your check at Osteria Lina',
    content: [
      paragraph(
        'lina-how',
        'Your dining credit is ready. Book a table, pay your check in the app, and choose the credit under “Points and credit.”',
      ),
    ],
    ctaText: 'Book a table',
    ctaRoute: route('restaurants/osteria-lina'),
  }),
  sheet('ambrel-sheet-form-pilates', {
    title: 'See you on the reformer',
    subtitle: '$35 toward a class',
    content: [paragraph('form-how', 'Your class credit is ready. Choose it when you check out.')],
    ctaText: 'Find a class',
    ctaRoute: route('merchant/form-pilates'),
  }),
  sheet('ambrel-sheet-slow-weekend', {
    title: 'Go slow',
    subtitle: '$75 toward your stay',
    content: [paragraph('weekend-how', 'Your hotel credit is ready. Choose it when you book a stay.')],
    ctaText: 'Find a hotel',
    ctaRoute: route('travel/hotels'),
  }),
  sheet('ambrel-sheet-corner-cup', {
    title: 'A tasting at Corner Cup',
    subtitle: 'Weekdays after 2:00 PM',
    content: [
      paragraph('cup-how', 'Tell the barista you’re with Ambrel and show this page. Four small cups are on the house.'),
    ],
    ctaText: 'Got it',
  }),
];

export const circleFeedContent: ContentField[] = [
  {
    name: 'ambrelFeed',
    resolve: ({ now }) => ({
      _modelApiKey: 'ambrel_feed',
      id: 'ambrel-feed',
      posts: POSTS.map((post) => postRecord(post, now())),
      filters: Object.values(TAGS),
    }),
  },
  { name: 'ambrelOfferSheet', resolve: ({ args }) => matching(SHEETS, args)[0] ?? null },
];
