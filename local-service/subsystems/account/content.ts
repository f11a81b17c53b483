import type { ContentField } from '../../kit/content.ts';
import { route } from '../content-home/records.ts';
import { type Motif, motifUrl, pictureUrl } from '../pictures/catalog.ts';

const toggle = (key: string, texts: Record<string, string>) => ({
  _modelApiKey: 'feature_toggle',
  id: key,
  key,
  ...texts,
});

const TOGGLES = [
  toggle('INSTANT_LINK', {
    title: 'Instant Link',
    description: 'Finds the cards you already have so you can link them in a tap.',
    expandedDescription:
      'We ask the card networks which cards are in your name. You choose which ones earn points.\n\n**We never see** what you buy until you link a card.',
    disableDescription: 'We’ll stop looking for your cards. Any you’ve already linked will stay linked.',
    disableDisclaimers: 'You can still add a card by entering its number.',
    enableDisclaimers: 'By turning this on, you allow us to ask the card networks for cards in your name.',
  }),
  toggle('CREDIT_EDUCATION', {
    title: 'Credit education',
    description: 'Shows your credit score and what affects it.',
    expandedDescription:
      'We get your score from a credit bureau once a month. It’s a soft check, so **it never affects your score**.',
    disableDescription: 'We’ll stop checking your score, and you won’t see it in the app.',
    disableDisclaimers: 'This won’t affect rent reporting.',
    enableDisclaimers: 'By turning this on, you allow us to get your score from a credit bureau once a month.',
  }),
  toggle('NEIGHBORHOOD_BENEFITS', {
    title: 'Neighborhood benefits',
    description: 'Earns points automatically at spots near your home.',
    expandedDescription: 'Pay with a linked card at a participating spot and your points show up automatically.',
    disableDescription: 'You’ll stop earning points automatically at nearby spots.',
    disableDisclaimers: 'You’ll keep the points you’ve already earned.',
    enableDisclaimers:
      'By turning this on, you allow us to match purchases on your linked cards with participating businesses.',
  }),
];

const reward = (id: string, title: string, motif: Motif, path: string) => ({
  _modelApiKey: 'onboarding_reward',
  id,
  title,
  route: route(path),
  icon: { url: pictureUrl('icon', 'sparkle', id, { width: 64, height: 64 }) },
  image: { url: motifUrl(motif, id, { width: 480, height: 300 }) },
});

const GETTING_STARTED = {
  rewards: [
    reward('use-points-for-rent', 'Use points for your home', 'home/building', 'rewards/rent-credit'),
    reward('fly-with-points', 'Fly with your points', 'travel/plane', 'travel'),
  ],
};

export const accountContent: ContentField[] = [
  { name: 'allFeatureToggles', resolve: () => TOGGLES },
  { name: 'gettingStarted', resolve: () => GETTING_STARTED },
];
