import type { ContentField } from '../../kit/content.ts';

const text = (id: string, words: string) => ({ _modelApiKey: 'editorial_text', id, text: words });

const infoSheet = {
  _modelApiKey: 'sheet',
  id: 'rent-credit-info',
  sheetType: 'default',
  title: 'How rent credit works',
  content: [text('rent-credit-info-1', 'Redeem points for credit that’s applied to your next rent payment.')],
};

export const rentContent: ContentField[] = [
  {
    name: 'rentCredit',
    resolve: () => ({
      title: 'Use points for rent',
      description: 'Turn points into credit toward your next rent payment.',
      infoSheet,
      availableCreditPreText: 'Your rent credit',
      condoTitle: 'Use points for your home',
      condoDescription: 'Turn points into credit toward your next housing payment.',
      condoInfoSheet: infoSheet,
      condoAvailableCreditPreText: 'Your housing credit',
      termsConditions: [
        text('rent-credit-terms', 'Credit can be used for housing payments only and has no cash value.'),
      ],
      options: [
        { min: 1000, mid: 2500, max: 5000 },
        { min: 5000, mid: 7500, max: 10000 },
        { min: 10000, mid: 18000, max: 25000 },
      ],
    }),
  },
];
