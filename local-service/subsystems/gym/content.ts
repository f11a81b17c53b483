import type { ContentField } from '../../kit/content.ts';
import { pictureUrl } from '../pictures/catalog.ts';

const benefit = (id: string, icon: string, description: string) => ({
  _modelApiKey: 'benefit',
  id: `equinox-${id}`,
  title: null,
  description,
  icon: { derizName: icon },
});

const HOW_IT_WORKS = `- One entry for every check-in at any club
- The more often you go, the better your chances
- Winners are drawn on the first of each month`;

const equinox = {
  id: 'equinox',
  aboutText:
    'Equinox clubs bring strength, cardio, studio classes and recovery under one roof, with trainers on the floor all day. Members book classes up to 26 hours ahead in the Equinox app. Most clubs have a spa, and many have a pool.',
  benefits: [
    benefit('classes', 'barbell-regular', 'Unlimited group fitness classes at your club'),
    benefit('points', 'coin-regular', 'Earn points on personal training and spa services'),
    benefit('credit', 'ticket-regular', 'A $50 Equinox credit when you connect your membership'),
  ],
  unlinkedCardTitle: 'Win a year of Equinox',
  unlinkedCardDescription: 'Join and check in at your club for a chance to win your membership back.',
  unlinkedSheetBody: `Every member who joins through Zelk is in the running.\n\n${HOW_IT_WORKS}`,
  unlinkedCta: 'Sign up',
  prelinkedCardTitle: 'Your check-ins could win you a year',
  prelinkedCardDescription: 'Connect your Equinox membership, and every visit counts as an entry.',
  prelinkedSheetBody: `Connect your membership so that we can count your visits.\n\n${HOW_IT_WORKS}`,
  prelinkedCta: 'Connect membership',
  linkedSheetBody: `You’re in. Just check in at your club as usual.\n\n${HOW_IT_WORKS}`,
  raffleTitle: 'Win a year of Equinox',
  checkInTitle: 'Check in to win',
  checkInDescription: 'Every visit this month is an entry to win a year of membership.',
  checkInCounterText: 'check-ins this month',
  termsCta: 'See the official rules',
  termsUrl: '/-/partner/equinox/raffle',
  raffleHero: { url: pictureUrl('fitness', 'spa', 'equinox-raffle', { width: 800, height: 540 }) },
};

export const gymContent: ContentField[] = [{ name: 'equinox', resolve: () => equinox }];
