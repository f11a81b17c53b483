import { randomUUID } from 'node:crypto';
import type { SwagCheckout, SwagOrder } from '@core/features/merch/types';
import { z } from 'zod';
import { decline, RefusalError, refuse } from '../../kit/answer.ts';
import { page } from '../../kit/page.ts';
import type { Answer, Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { members } from '../start/members.ts';
import { changeStock, findVariant } from './catalog.ts';
import { checkoutPage, type Form, formBody } from './checkout-page.ts';
import { addOrder, ordersOf, toOrderLines } from './orders.ts';
import { payByCard, payWithPoints } from './payment.ts';

const addressBody = z.strictObject({
  recipientName: z.string(),
  street1: z.string(),
  street2: z.string().nullable(),
  city: z.string(),
  state: z.string(),
  postalCode: z.string(),
  country: z.literal('US'),
});

const checkoutBody = z.strictObject({
  lines: z.array(z.strictObject({ variantId: z.string(), quantity: z.int().min(1).max(99) })).min(1),
  shippingAddress: addressBody.nullable(),
});
type CheckoutBody = z.infer<typeof checkoutBody>;

interface StoredCheckout extends CheckoutBody {
  id: string;
  memberId: string;
  status: SwagCheckout['status'];
  orderId?: string;
  message?: string;
}

const checkouts = piece('merch-checkouts', () => new Map<string, StoredCheckout>());

const PAGE = '/collection/checkout/:checkoutId';
const pageOf = (id: string) => `/-/web/collection/checkout/${id}`;

function toCheckout(world: World, { id, memberId, status, orderId, message }: StoredCheckout): SwagCheckout {
  const order = ordersOf(world, memberId).find((placed) => placed.id === orderId);
  return { id, status, url: pageOf(id), ...(order && { order }), ...(message && { message }) };
}

const ITEM_UNAVAILABLE = 'ITEM_UNAVAILABLE';
const unavailable = (message: string) => decline(ITEM_UNAVAILABLE, message, 409);

/** Stock and limits as they are now. */
function checkLines(world: World, { memberId, lines }: Pick<StoredCheckout, 'memberId' | 'lines'>) {
  for (const { variantId, quantity } of lines) {
    const { product, variant } = findVariant(world, variantId);
    const name = `${product.title} (${variant.displayName})`;
    const left = variant.availableInventory ?? Number.POSITIVE_INFINITY;
    if (left <= 0) throw unavailable(`${name} just sold out.`);
    if (quantity > left) throw unavailable(`Only ${left} left of ${name}.`);
    if (!variant.limitPerMember) continue;
    const bought = ordersOf(world, memberId)
      .flatMap(({ lineItems }) => lineItems)
      .reduce((sum, line) => sum + (line.variantId === variantId ? line.quantity : 0), 0);
    if (bought + quantity > variant.limitPerMember) {
      const owned = bought > 0 ? `, and you already have ${bought}` : '';
      throw unavailable(`There’s a limit of ${variant.limitPerMember} per member for ${name}${owned}.`);
    }
  }
}

/** The app picks the id, so a repeated request opens the same page. */
function open({ world, memberId, params, body }: Exchange<CheckoutBody>): SwagCheckout {
  const id = z.uuid().safeParse(params.checkoutId).data;
  if (!id) throw refuse({ status: 400, code: 'INVALID_CHECKOUT_ID' });
  const known = checkouts(world).get(id);
  if (known && known.memberId !== memberId) throw refuse({ status: 404, code: 'CHECKOUT_NOT_FOUND' });
  if (known) return toCheckout(world, known);
  checkLines(world, { memberId, lines: body.lines });
  const checkout: StoredCheckout = { ...body, id, memberId, status: 'OPEN' };
  checkouts(world).set(id, checkout);
  return toCheckout(world, checkout);
}

/** Says how the visit ended. Without an order, nothing can be bought on its page anymore. */
function close({ world, memberId, params }: Exchange): SwagCheckout | null {
  const checkout = checkouts(world).get(params.checkoutId ?? '');
  if (!checkout || checkout.memberId !== memberId) return null;
  if (checkout.status === 'OPEN') checkout.status = 'CANCELED';
  return toCheckout(world, checkout);
}

function placeOrder(world: World, checkout: StoredCheckout, form: Form): SwagOrder {
  const { memberId, lines } = checkout;
  checkLines(world, checkout);
  const lineItems = toOrderLines(world, lines);
  const payment =
    form.method === 'points' ? payWithPoints(world, memberId, lineItems) : payByCard(world, memberId, lineItems, form);
  for (const { variantId, quantity } of lines) changeStock(world, variantId, -quantity);
  const { recipientName, street1, street2, city, state, postalCode } = form;
  const order = addOrder(world, memberId, {
    id: randomUUID(),
    lineItems,
    ...payment,
    shippingAddress: { recipientName, street1, street2: street2 || null, city, state, postalCode },
  });
  const member = members(world).find(({ id }) => id === memberId);
  if (member) {
    const text = `We received your order ${order.orderNumber} from the Zelk Collection.`;
    sendMessage(world, { channel: 'EMAIL', to: member.email, text });
  }
  return order;
}

/** The app watches for this address, then asks the service how the visit ended. */
const leave = (id: string, title: string): Answer =>
  page(
    title,
    `<p>Taking you back to the app…</p><script>location.replace(${JSON.stringify(`${pageOf(id)}/done`)})</script>`,
  );

function findCheckout({ world, params }: Pick<Exchange, 'world' | 'params'>): StoredCheckout | undefined {
  return checkouts(world).get(params.checkoutId ?? '');
}

/** Answers 200, since the app replaces a page that failed by a message of its own. */
const endedPage = () =>
  page('This checkout has ended', '<p>Nothing was charged. Close this page to go back to your cart.</p>');

function show(exchange: Exchange) {
  const checkout = findCheckout(exchange);
  if (!checkout || checkout.status === 'CANCELED') return endedPage();
  return checkout.status === 'OPEN' ? checkoutPage(exchange.world, checkout) : leave(checkout.id, 'Thank you');
}

/** A second press finds the order placed. */
function submit(exchange: Exchange<Form>) {
  const { world, body } = exchange;
  const checkout = findCheckout(exchange);
  if (!checkout || checkout.status === 'CANCELED') return endedPage();
  if (checkout.status !== 'OPEN') return leave(checkout.id, 'Thank you');
  if (body.simulate === 'outage') {
    Object.assign(checkout, { status: 'FAILED', message: 'The store couldn’t finish your order.' });
    return leave(checkout.id, 'Something went wrong');
  }
  try {
    const order = placeOrder(world, checkout, body);
    Object.assign(checkout, { status: 'COMPLETED', orderId: order.id });
    return leave(checkout.id, 'Thank you');
  } catch (error) {
    if (!(error instanceof RefusalError)) throw error;
    if (error.refusal.code !== ITEM_UNAVAILABLE) return checkoutPage(world, checkout, error.message, body);
    Object.assign(checkout, { status: 'FAILED', message: error.message });
    return leave(checkout.id, 'Something went wrong');
  }
}

export const merchCheckoutRoutes: Route[] = [
  { host: 'api', method: 'PUT', path: '/collection/checkouts/:checkoutId', body: checkoutBody, handle: open },
  { host: 'api', method: 'POST', path: '/collection/checkouts/:checkoutId/close', handle: close },
  { host: 'web', method: 'GET', path: PAGE, handle: show },
  { host: 'web', method: 'POST', path: PAGE, body: formBody, handle: submit },
  {
    host: 'web',
    method: 'GET',
    path: `${PAGE}/done`,
    handle: () => page('Thank you', '<p>You can close this page.</p>'),
  },
];
