import type { RedemptionType, SwagGridProduct, SwagProduct, SwagProductVariant } from '@core/features/merch/types';
import { refuse } from '../../kit/answer.ts';
import { piece, type World } from '../../kit/world.ts';
import { motifUrl, pictureUrl } from '../pictures/catalog.ts';
import { ARTICLES, type Article, COLORS } from './articles.ts';

const PIXELS = { width: 900, height: 900 };
/** What a point buys in the store, in cents. */
const CENTS_PER_POINT = 0.55;

const USUAL_STOCK = 40;

export const COLLECTIONS = [
  {
    id: 'vellora',
    title: 'Vellora',
    description: 'Made for member day, in small numbers. When it’s gone, it’s gone.',
    heroImageUrl: pictureUrl('goods', 'sweatshirt', 'plum crewneck', { width: 1200, height: 800 }),
  },
  {
    id: 'essentials',
    title: 'Essentials',
    description: 'Things that make a rental feel like yours.',
    heroImageUrl: pictureUrl('home', 'living-room', 'collection', { width: 1200, height: 800 }),
  },
  {
    id: 'merch',
    title: 'Merch',
    description: 'Soft, sturdy and easy to wear, with a very small house on it.',
    heroImageUrl: pictureUrl('goods', 'hoodie', 'moss hoodie', { width: 1200, height: 800 }),
  },
  {
    id: 'art',
    title: 'Art',
    description: 'Framed prints of the neighborhood by Mira Solberg.',
    heroImageUrl: pictureUrl('home', 'bedroom', 'prints', { width: 1200, height: 800 }),
  },
];

const stock = piece('merch-stock', () => new Map<string, number>());

function variantsOf(article: Article): SwagProductVariant[] {
  const sizes = article.sizes ?? [''];
  return article.colors.flatMap((color) =>
    sizes.map((size, index) => {
      const optionValues = size ? [color, size] : [color];
      const displayName = optionValues.join(' / ');
      const priceCents = Array.isArray(article.cents) ? (article.cents[index] ?? 0) : article.cents;
      const accepts: RedemptionType[] = article.isCashOnly ? ['CASH'] : ['CASH', 'POINTS'];
      return {
        id: `${article.slug}--${optionValues
          .join('-')
          .toLowerCase()
          .replace(/[^a-z0-9]+/g, '-')}`,
        displayName,
        optionValues,
        priceCents,
        ...(!article.isCashOnly && { pricePoints: Math.round(priceCents / CENTS_PER_POINT / 10) * 10 }),
        redemptionTypes: accepts,
        ...(article.limit && { limitPerMember: article.limit }),
        availableInventory: article.stock?.[displayName] ?? USUAL_STOCK,
        isSoldOut: false,
      };
    }),
  );
}

const pictureOf = ({ kind, slug }: Article, color = '') =>
  pictureUrl('goods', kind, `${color.toLowerCase()} ${slug.replaceAll('-', ' ')}`, PIXELS);

const PRODUCTS = ARTICLES.map((article) => {
  const variants = variantsOf(article);
  const product: SwagProduct = {
    id: `merch-${article.slug}`,
    slug: article.slug,
    title: article.title,
    description: article.about,
    media: [
      ...variants.map(({ id, optionValues }) => ({ variantId: id, url: pictureOf(article, optionValues[0]) })),
      ...(article.scene ? [{ url: motifUrl(article.scene, article.slug, PIXELS) }] : []),
    ],
    options: [
      { name: 'Color', values: article.colors.map((label) => ({ label, swatch: COLORS[label] })) },
      ...(article.sizes ? [{ name: 'Size', values: article.sizes.map((label) => ({ label })) }] : []),
    ],
    variants,
    specs: article.specs.map(([label, value]) => ({ label, value })),
    ...(article.artistNote && { artistNote: article.artistNote }),
  };
  return { product, collection: article.collection };
});

const unitsLeft = (world: World, { id, availableInventory = 0 }: SwagProductVariant) =>
  stock(world).get(id) ?? availableInventory;

/** The product with today's stock. */
const withStock = (world: World, product: SwagProduct): SwagProduct => ({
  ...product,
  variants: product.variants.map((variant) => {
    const availableInventory = unitsLeft(world, variant);
    return { ...variant, availableInventory, isSoldOut: availableInventory <= 0 };
  }),
});

const notFound = () => refuse({ status: 404, code: 'PRODUCT_NOT_FOUND' });

export const productsOf = (world: World, collection?: string) =>
  PRODUCTS.filter((entry) => !collection || entry.collection === collection).map(({ product }) =>
    withStock(world, product),
  );

export function findProduct(world: World, slug = ''): SwagProduct {
  const found = PRODUCTS.find(({ product }) => product.slug === slug);
  if (!found) throw notFound();
  return withStock(world, found.product);
}

export function findVariant(world: World, variantId: string) {
  for (const product of productsOf(world)) {
    const variant = product.variants.find(({ id }) => id === variantId);
    if (variant) return { product, variant };
  }
  throw notFound();
}

export function changeStock(world: World, variantId: string, by: number) {
  const { variant } = findVariant(world, variantId);
  stock(world).set(variantId, unitsLeft(world, variant) + by);
}

export function toGridProduct({ id, slug, title, media, variants }: SwagProduct): SwagGridProduct {
  const [cheapest] = [...variants].sort((one, other) => (one.priceCents ?? 0) - (other.priceCents ?? 0));
  return {
    id,
    slug,
    title,
    imageUrl: media[0]?.url ?? '',
    priceCents: cheapest?.priceCents,
    pricePoints: cheapest?.pricePoints,
    hasSeveralPrices: new Set(variants.map(({ priceCents }) => priceCents)).size > 1,
    isSoldOut: variants.every(({ isSoldOut }) => isSoldOut),
  };
}
