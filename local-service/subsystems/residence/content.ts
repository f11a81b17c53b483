import { type ContentField, matching } from '../../kit/content.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { BUILDINGS } from './buildings.ts';

const LOGOS = BUILDINGS.map(({ id, name }) => ({
  slug: `property-${id}`,
  logomark: { url: pictureUrl('logo', 'mark', name, { width: 48, height: 48 }) },
}));

export const residenceContent: ContentField[] = [
  { name: 'allPropertyLogos', resolve: ({ args }) => matching(LOGOS, args) },
  // No pop-up is scheduled.
  { name: 'allCatalogTabs', resolve: () => [{ id: 'MyHome', preLoadContent: [] }] },
];
