/*
 * Answers content queries for the restaurants' complimentary items and for the texts of guest
 * checkout. Each entry of `ITEMS` gives both a list item and a sheet with the details, and the
 * list item points to its sheet by an id that both take from `sheetIdOf`. The sheets are built
 * once when the module loads, the list items at each query.
 */
import { type ContentField, matching } from '../../kit/content.ts';
import { paragraph, sheet } from '../content-home/records.ts';
import { lineIcon } from '../loyalty/status-levels.ts';

interface Complimentary {
  merchantId: string;
  title: string;
  featuredSubText: string;
  icon: string;
  text: string;
}

const ITEMS: Complimentary[] = [
  {
    merchantId: 'osteria-lina',
    title: 'Warm focaccia',
    featuredSubText: 'For the table, with any two courses',
    icon: 'fork',
    text: 'Tell your server that you’re a Zelk member when you order. The focaccia comes with your starters.',
  },
  {
    merchantId: 'chez-odile',
    title: 'Glass of crémant',
    featuredSubText: 'With dinner, one for each guest',
    icon: 'fork',
    text: 'Tell your server that you’re a Zelk member when you’re seated. Guests must be 21 or older.',
  },
];

/**
 * `osteria-lina` gives `complimentary-osteria-lina`. The id is unique only while each merchant has
 * one item: the `sheet` field returns the first match, so a second item would share the first
 * one's sheet.
 */
const sheetIdOf = ({ merchantId }: Complimentary) => `complimentary-${merchantId}`;

const sheets = ITEMS.map((item) =>
  sheet(sheetIdOf(item), {
    title: item.title,
    subtitle: item.featuredSubText,
    content: [paragraph(`${sheetIdOf(item)}-how`, item.text)],
    ctaText: 'Got it',
  }),
);

const guestCheckout = {
  landingPageTitle: 'Pay your check',
  landingPageDescription: 'Choose your restaurant and enter the number at the top of your check.',
  checkNumberInputCaption: 'Check number',
  landingPageButtonLabel: 'View check',
  restaurantSelectionCaption: 'Where are you dining?',
  restaurantSelectionButtonLabel: 'Choose restaurant',
};

export const restaurantContent: ContentField[] = [
  { name: 'guestCheckout', resolve: () => guestCheckout },
  {
    name: 'allComplimentaryItems',
    resolve: ({ args }) =>
      matching(ITEMS, args).map((item) => ({
        campaignId: `complimentary-${item.merchantId}`,
        title: item.title,
        featuredSubText: item.featuredSubText,
        icon: { iconPreview: lineIcon(item.icon) },
        sheetId: sheetIdOf(item),
      })),
  },
  { name: 'sheet', resolve: ({ args }) => matching(sheets, args)[0] ?? null },
];
