import type { ContentField } from '../../kit/content.ts';
import { type Motif, motifUrl, pictureUrl } from '../pictures/catalog.ts';
import { CATEGORY_TITLES, toKey } from './products.ts';

const ICONS: Record<string, string> = {
  Produce: 'leaf-fill',
  'Dairy and Eggs': 'drop-fill',
  Bakery: 'cake-fill',
  'Meat and Fish': 'fork-knife-fill',
  Pantry: 'bowl-food-fill',
  Snacks: 'popcorn-fill',
  Sweets: 'heart-fill',
  Frozen: 'snowflake-fill',
  Drinks: 'martini-fill',
  'Coffee and Tea': 'coffee-fill',
  'Beer and Wine': 'wine-fill',
  Household: 'house-fill',
  'Personal Care': 'first-aid-fill',
  Pets: 'dog-fill',
  Baby: 'baby-carriage-fill',
};

/** What each category's tile shows. */
const TILES: Record<string, string> = {
  Produce: 'red apple',
  'Dairy and Eggs': 'cheese',
  Bakery: 'croissant',
  'Meat and Fish': 'steak',
  Pantry: 'spaghetti',
  Snacks: 'popcorn',
  Sweets: 'cookie',
  Frozen: 'ice cream',
  Drinks: 'juice',
  'Coffee and Tea': 'coffee',
  'Beer and Wine': 'wine',
  Household: 'candle',
  'Personal Care': 'toothbrush',
  Pets: 'dog',
  Baby: 'teddy bear',
};

const categories = CATEGORY_TITLES.map((title, index) => ({
  id: `storefront-category-${index + 1}`,
  title,
  category: toKey(title),
  iconLink: { derizName: ICONS[title] },
  image: { url: pictureUrl('product', 'grocery', TILES[title] ?? title) },
}));

const section = (id: string, title: string, fields: object) => ({
  id,
  title,
  partnersCategory: null,
  zelkCategory: null,
  useZelkCategoryForFiltering: false,
  limit: 12,
  zelkTag: null,
  categories: [],
  displayType: 'PRODUCTS',
  ...fields,
});

const collection = (title: string, category: string, motif: Motif) => ({
  id: `storefront-collection-${category}`,
  title,
  category,
  iconLink: null,
  image: { url: motifUrl(motif, title, { width: 800, height: 500 }) },
});

const storefront = {
  storefrontMainHeadline: 'Groceries, at your door',
  storefrontSubHeadline: 'Delivering to {city} in about 25 minutes',
  fallbackSubHeadline: 'Delivering in about 25 minutes',
  blueFreeDeliveryMin: 40,
  categories,
  zelkStorefrontCategories: categories,
  storefrontFeaturedSections: [
    section('popular', 'Popular in {city}', { zelkTag: 'popular' }),
    section('bundles', 'Dinner in one tap', { displayType: 'BUNDLES' }),
    section('tonight', 'For tonight', { zelkTag: 'tonight' }),
    section('collections', 'Made for the moment', {
      displayType: 'COLLECTIONS',
      categories: [
        collection('Slow breakfasts', 'BAKERY', 'dish/brunch'),
        collection('Movie night', 'SNACKS', 'event/theater'),
        collection('Friends are coming over', 'BEER_AND_WINE', 'dish/mezze'),
      ],
    }),
    section('snacks', 'Snacks', { zelkCategory: 'SNACKS', useZelkCategoryForFiltering: true }),
    section('fruit', 'Fresh fruit', { partnersCategory: 'fruit' }),
    section('coffee', 'Coffee and tea', { zelkCategory: 'COFFEE_AND_TEA', useZelkCategoryForFiltering: true }),
    section('sweets', 'Something sweet', { zelkCategory: 'SWEETS', useZelkCategoryForFiltering: true }),
    section('household', 'Around the house', { zelkCategory: 'HOUSEHOLD', useZelkCategoryForFiltering: true }),
  ],
  velloraCalendarIcon: {
    id: 'storefront-calendar',
    responsiveImage: { src: pictureUrl('icon', 'calendar', 'vellora', { width: 264, height: 264 }) },
  },
  orderStatusBagImage: {
    id: 'storefront-bag',
    responsiveImage: { src: pictureUrl('shop', 'grocery', 'bag', { width: 800, height: 500 }) },
  },
};

export const storefrontContent: ContentField[] = [{ name: 'storefront', resolve: () => storefront }];
