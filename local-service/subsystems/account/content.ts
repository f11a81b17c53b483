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
    description: 'Finds the cards you already have, so that linking one takes a press.',
    expandedDescription:
      'We ask the card networks which cards are in your name. You choose which of them earn points.\n\n**We never see** what you buy until you link a card.',
    disableDescription: 'We stop asking the card networks for your cards. Cards that you have linked stay linked.',
    disableDisclaimers: 'You can still add a card by typing its number.',
    enableDisclaimers: 'By turning this on you let us ask the card networks for cards in your name.',
  }),
  toggle('CREDIT_EDUCATION', {
    title: 'Credit education',
    description: 'Shows your credit score and what moves it.',
    expandedDescription:
      'Once a month we ask a credit bureau for your score. It is a soft check: **it never changes your score**.',
    disableDescription: 'We stop asking for your score, and the app no longer shows it.',
    disableDisclaimers: 'Rent reporting goes on: it is a feature of its own.',
    enableDisclaimers: 'By turning this on you let us ask a credit bureau for your score once a month.',
  }),
  toggle('NEIGHBORHOOD_BENEFITS', {
    title: 'Neighborhood benefits',
    description: 'Earns points by itself at places near your home.',
    expandedDescription: 'When you pay with a linked card at a place near you, the points arrive without a code.',
    disableDescription: 'Places near you no longer give you points by themselves.',
    disableDisclaimers: 'Points that you have earned stay yours.',
    enableDisclaimers: 'By turning this on you let us match payments of your linked cards with places near you.',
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
    reward('use-points-for-rent', 'Use points for rent', 'home/building', 'rent'),
    reward('fly-with-points', 'Fly with your points', 'travel/plane', 'travel'),
  ],
};

export const accountContent: ContentField[] = [
  { name: 'allFeatureToggles', resolve: () => TOGGLES },
  { name: 'gettingStarted', resolve: () => GETTING_STARTED },
];
