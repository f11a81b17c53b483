import type { ContentField } from '../../kit/content.ts';
import { findArticle, findFitnessEditorial, LETTER, LETTER_TEASER, listArticles } from './articles.ts';
import { findOffer, listOffers } from './offers.ts';

const SURVEY = {
  surveyId: 'winter-table',
  title: 'Help set our winter table',
  description: 'A few questions, about two minutes',
};

export const memberDayContent: ContentField[] = [
  {
    name: 'velloraHub',
    resolve: ({ world }) => ({ letter: LETTER_TEASER, survey: SURVEY, articles: listArticles(world) }),
  },
  { name: 'allVelloraOffers', resolve: ({ world }) => listOffers(world) },
  {
    name: 'velloraOffer',
    resolve: ({ world, args }) => findOffer(world, (args.filter as { slug?: { eq?: unknown } } | undefined)?.slug?.eq),
  },
  { name: 'ceoLetter', resolve: () => LETTER },
  { name: 'article', resolve: ({ world, args }) => findArticle(world, args) },
  { name: 'fitnessEditorial', resolve: ({ world, args }) => findFitnessEditorial(world, args) },
];
