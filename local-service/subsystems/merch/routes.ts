import type { SwagCollection, SwagFeaturedItem, SwagHome, SwagWaitlistEntry } from '@core/features/merch/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { COLLECTIONS, findProduct, findVariant, productsOf, toGridProduct } from './catalog.ts';
import { merchCheckoutRoutes } from './checkout.ts';
import { findOrder, listOrders } from './orders.ts';

const HERO = { width: 1200, height: 800 };

const FEATURED: SwagFeaturedItem[] = [
  {
    type: 'COLLECTION',
    collection: { slug: 'vellora' },
    title: 'The Vellora drop is here',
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

const waitlists = piece('merch-waitlists', (): Record<string, string[]> => ({}));

const entryOf = ({ world, memberId }: Exchange<never>, variantId = ''): SwagWaitlistEntry => ({
  status: waitlists(world)[memberId]?.includes(variantId) ? 'ACTIVE' : 'NONE',
});

const waitlistBody = z.strictObject({ productVariantId: z.string() });

function joinWaitlist(exchange: Exchange<z.infer<typeof waitlistBody>>): SwagWaitlistEntry {
  const { world, memberId, body } = exchange;
  const { variant } = findVariant(world, body.productVariantId);
  const joined = waitlists(world)[memberId] ?? [];
  waitlists(world)[memberId] = [...new Set([...joined, variant.id])];
  return { status: 'ACTIVE' };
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
  {
    host: 'api',
    method: 'GET',
    path: '/collection/waitlist/:variantId',
    handle: (exchange) => entryOf(exchange, exchange.params.variantId),
  },
  { host: 'api', method: 'POST', path: '/collection/waitlist', body: waitlistBody, handle: joinWaitlist },
  { host: 'api', method: 'GET', path: '/collection/orders', handle: listOrders },
  { host: 'api', method: 'GET', path: '/collection/orders/:orderId', handle: findOrder },
  ...merchCheckoutRoutes,
];
