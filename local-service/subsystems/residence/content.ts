import { type ContentField, matching } from '../../kit/content.ts';
import { paragraph, sheet } from '../content-home/records.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { BUILDINGS } from './buildings.ts';

const LOGOS = BUILDINGS.map(({ id, name }) => ({
  slug: `property-${id}`,
  logomark: { url: pictureUrl('logo', 'mark', name, { width: 48, height: 48 }) },
}));

export const MY_HOME_POP_UP = {
  ...sheet('pop-up-my-home-welcome', {
    title: 'Welcome to My Home',
    content: [
      paragraph(
        'my-home-welcome-1',
        'Everything about your home is in one place. Have more than one? Tap your address at the top to switch.',
      ),
    ],
    ctaText: 'Got it',
  }),
  sheetType: 'POP_UP_MODAL',
  maxDisplayTimes: 1,
};

export const residenceContent: ContentField[] = [
  { name: 'allPropertyLogos', resolve: ({ args }) => matching(LOGOS, args) },
  { name: 'allCatalogTabs', resolve: () => [{ id: 'MyHome', preLoadContent: [MY_HOME_POP_UP] }] },
];
