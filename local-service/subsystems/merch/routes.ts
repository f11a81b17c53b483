import type { SwagCollection, SwagFeaturedItem, SwagHome } from '@core/features/merch/types';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { COLLECTIONS, findProduct, productsOf, toGridProduct } from './catalog.ts';
import { merchCheckoutRoutes } from './checkout.ts';
import { findOrder, listOrders } from './orders.ts';
import { waitlistRoutes } from './waitlist.ts';

const HERO = { width: 1200, height: 800 };

const FEATURED: SwagFeaturedItem[] = [
  {
    type: 'COLLECTION',
    collection: { slug: 'vellora' },
    title: 'The winter collection is here',
    subtitle: 'A crewneck, a candle and four pins. Made once, for this season only.',
    heroImageUrl: pictureUrl('goods', 'sweatshirt', 'plum drop', HERO),
  },
  {
    type: 'PRODUCT',
    product: { slug: 'stoop-print' },
    title: 'Stoop, 6 PM',
    subtitle: 'A new print by Mira Solberg, framed by hand in an edition of 300.',
    heroImageUrl: pictureUrl('goods', 'poster', 'walnut stoop', HERO),
  },
  {
    type: 'COLLECTION',
    collection: { slug: 'essentials' },
    title: 'Make it feel like yours',
    subtitle: 'Throws, mugs and one very honest doormat.',
    heroImageUrl: pictureUrl('home', 'living-room', 'collection', HERO),
  },
];

/** A new arrival or two of each collection first. */
const SHOWN_FIRST = [
  'everyday-tee',
  'wool-throw',
  'stoneware-mug',
  'vellora-crewneck',
  'rooftops-print',
  'canvas-tote',
];

function home({ world }: Exchange): SwagHome {
  const rank = (slug: string) => (SHOWN_FIRST.indexOf(slug) + 1 || SHOWN_FIRST.length + 1) - 1;
  const products = productsOf(world).map(toGridProduct);
  return {
    featured: FEATURED,
    collections: COLLECTIONS.map(({ id, title }) => ({ id, slug: id, title })),
    products: products.sort((one, other) => rank(one.slug) - rank(other.slug)),
  };
}

function collection({ world, params }: Exchange): SwagCollection {
  const found = COLLECTIONS.find(({ id }) => id === params.slug);
  if (!found) throw refuse({ status: 404, code: 'COLLECTION_NOT_FOUND' });
  return { ...found, slug: found.id, products: productsOf(world, found.id).map(toGridProduct) };
}

/** The products of some variants, each once. Unknown variants are left out. */
function productsOfVariants({ world, query }: Exchange) {
  const wanted = new Set((query.get('variantIds') ?? '').split(','));
  return productsOf(world).filter(({ variants }) => variants.some(({ id }) => wanted.has(id)));
}

export const merchRoutes: Route[] = [
  { host: 'api', method: 'GET', path: '/collection/home', auth: false, handle: home },
  { host: 'api', method: 'GET', path: '/collection/collections/:slug', auth: false, handle: collection },
  { host: 'api', method: 'GET', path: '/collection/products', auth: false, handle: productsOfVariants },
  {
    host: 'api',
    method: 'GET',
    path: '/collection/products/:slug',
    auth: false,
    handle: ({ world, params }) => findProduct(world, params.slug),
  },
  { host: 'api', method: 'GET', path: '/collection/orders', handle: listOrders },
  { host: 'api', method: 'GET', path: '/collection/orders/:orderId', handle: findOrder },
  ...waitlistRoutes,
  ...merchCheckoutRoutes,
];
