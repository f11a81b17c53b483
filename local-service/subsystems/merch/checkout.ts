import { randomUUID } from 'node:crypto';
import type { SwagCheckout, SwagOrder, SwagOrderLine } from '@core/features/merch/types';
import { z } from 'zod';
import { RefusalError, refuse } from '../../kit/answer.ts';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Answer, Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { availableCreditsOf, balancesOf } from '../books/balances.ts';
import { cardPointsFor } from '../books/earning.ts';
import { charge } from '../books/transactions.ts';
import { sendMessage } from '../identity/messages.ts';
import { accountsOf } from '../rent/accounts.ts';
import { members } from '../start/members.ts';
import { findVariant, takeFromStock } from './catalog.ts';
import { addOrder, ordersOf, priceOf, toOrderLines } from './orders.ts';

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
const unavailable = (message: string) =>
  refuse({ status: 409, code: ITEM_UNAVAILABLE, message, humanReadableMessage: true });
const notPayable = (message: string) =>
  refuse({ status: 422, code: 'PAYMENT_METHOD_NOT_ACCEPTED', message, humanReadableMessage: true });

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

const formBody = z.strictObject({
  recipientName: z.string().trim().min(1),
  street1: z.string().trim().min(1),
  street2: z.string().trim(),
  city: z.string().trim().min(1),
  state: z.string().trim().min(2),
  postalCode: z.string().trim().min(5),
  /** `points`, or a card's id. */
  method: z.string(),
  credit: z.string().optional(),
  simulate: z.enum(['outage']).optional(),
});
type Form = z.infer<typeof formBody>;

const dollars = (cents: number) => `$${(cents / 100).toFixed(2)}`;

const pointsFor = (world: World, lines: SwagOrderLine[]): number | undefined => {
  const prices = lines.map(({ variantId, quantity }) => {
    const { pricePoints } = findVariant(world, variantId).variant;
    return pricePoints === undefined ? Number.NaN : pricePoints * quantity;
  });
  const total = prices.reduce((sum, price) => sum + price, 0);
  return Number.isNaN(total) ? undefined : total;
};

function payByCard(world: World, { memberId }: StoredCheckout, lines: SwagOrderLine[], { method, credit }: Form) {
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ id }) => String(id) === method);
  if (!card) throw notPayable('Choose how you’d like to pay.');
  const price = priceOf(lines);
  const [held] = credit ? availableCreditsOf(world, memberId, 'COLLECTION') : [];
  const creditCents = Math.min(held?.valueCents ?? 0, price.totalCents);
  const cents = price.totalCents - creditCents;
  charge(world, memberId, {
    description: 'Zelk Collection',
    category: 'SHOPPING',
    totalCents: price.totalCents,
    tenders: { card: { id: card.id, cents }, ...(held && { credit: { id: held.id, cents: creditCents } }) },
    earn: { points: cardPointsFor(card, 'SHOPPING', cents) },
  });
  return {
    ...price,
    ...(creditCents > 0 && { creditCents }),
    totalCents: cents,
    totalPoints: 0,
    paymentMethod: `${card.alias ?? card.brand} ••••${card.cardNumberLastFour}`,
  };
}

function payWithPoints(world: World, { memberId }: StoredCheckout, lines: SwagOrderLine[]) {
  const points = pointsFor(world, lines);
  if (points === undefined) throw notPayable('Something in your cart can’t be paid for with points.');
  charge(world, memberId, {
    description: 'Zelk Collection',
    category: 'SHOPPING',
    totalCents: priceOf(lines).subtotalCents,
    tenders: { points },
  });
  return {
    subtotalCents: 0,
    shippingCents: 0,
    taxCents: 0,
    totalCents: 0,
    totalPoints: points,
    paymentMethod: 'Zelk Points',
  };
}

function placeOrder(world: World, checkout: StoredCheckout, form: Form): SwagOrder {
  const { memberId, lines } = checkout;
  checkLines(world, checkout);
  const lineItems = toOrderLines(world, lines);
  const payment =
    form.method === 'points' ? payWithPoints(world, checkout, lineItems) : payByCard(world, checkout, lineItems, form);
  for (const { variantId, quantity } of lines) takeFromStock(world, variantId, quantity);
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

const STYLE = `<style>
.line { display: flex; gap: 12px; align-items: center }
.line img { width: 56px; height: 56px; border-radius: 12px }
.line > :last-child { margin-left: auto }
fieldset { display: grid; gap: 12px; padding: 0; border: 0; min-width: 0 }
legend { padding: 8px 0; font-size: 1.0625rem; font-weight: 600 }
.choice { display: flex; align-items: center; gap: 12px; font-size: 1rem }
.choice input { flex: none; width: 22px; min-height: 22px; accent-color: var(--accent) }
.choice small { margin-left: auto }
.pair { display: grid; grid-template-columns: 1fr 1fr; gap: 12px }
</style>`;

/** Shows on the button what the chosen way to pay comes to. */
const SCRIPT = `<script>
const form = document.querySelector('form'), credit = form.elements.credit, button = form.querySelector('#pay');
function update() {
  const method = form.querySelector('[name=method]:checked');
  if (credit) credit.disabled = method.value === 'points';
  button.textContent = credit?.checked && !credit.disabled ? method.dataset.reduced : method.dataset.total;
}
form.addEventListener('change', update);
form.addEventListener('submit', () => setTimeout(() => { button.disabled = true; }));
update();
</script>`;

function field(
  label: string,
  name: string,
  value: string | null | undefined,
  autocomplete: string,
  isOptional = false,
) {
  const required = isOptional ? '' : ' required';
  return `<label>${label}<input name="${name}" value="${escapeHtml(value ?? '')}" autocomplete="${autocomplete}"${required}></label>`;
}

function checkoutPage(world: World, checkout: StoredCheckout, message = '', typed?: Form): Answer {
  const { memberId } = checkout;
  const lines = toOrderLines(world, checkout.lines);
  const { subtotalCents, shippingCents, taxCents, totalCents } = priceOf(lines);
  const [credit] = availableCreditsOf(world, memberId, 'COLLECTION');
  const reducedCents = totalCents - Math.min(credit?.valueCents ?? 0, totalCents);
  const points = pointsFor(world, lines);
  const { points: balance } = balancesOf(world, memberId);
  const cards = accountsOf(world, memberId).wallet.creditCards;
  const address = typed ?? checkout.shippingAddress;
  const chosen = typed?.method ?? String(cards[0]?.id ?? 'points');

  const choice = (value: string, label: string, note: string, data: string, isDisabled = false) =>
    `<label class="choice"><input type="radio" name="method" value="${value}" ${data}${value === chosen ? ' checked' : ''}${isDisabled ? ' disabled' : ''}>${escapeHtml(label)}<small>${note}</small></label>`;
  const cardChoices = cards.map(({ id, alias, brand, cardNumberLastFour }) =>
    choice(
      String(id),
      `${alias ?? brand} ••••${cardNumberLastFour}`,
      '',
      `data-total="Pay ${dollars(totalCents)}" data-reduced="Pay ${dollars(reducedCents)}"`,
    ),
  );
  const price = (points ?? 0).toLocaleString('en-US');
  const pointsNote = points === undefined ? 'Not for these items' : `${price} of ${balance.toLocaleString('en-US')}`;
  const pointsChoice = choice(
    'points',
    'Zelk Points',
    pointsNote,
    `data-total="Pay ${price} points"`,
    points === undefined || points > balance,
  );
  const row = (label: string, value: string) => `<div class="line"><span>${label}</span><span>${value}</span></div>`;

  return page(
    'Checkout',
    `${STYLE}${message && `<p role="alert">${escapeHtml(message)}</p>`}
<div class="card">${lines
      .map(
        ({ productTitle, variantDisplayName, productImageUrl, quantity, amountCents }) =>
          `<div class="line"><img src="${escapeHtml(productImageUrl ?? '')}" alt=""><span>${escapeHtml(productTitle)}<br><small>${escapeHtml(variantDisplayName)}${quantity > 1 ? ` × ${quantity}` : ''}</small></span><span>${dollars(amountCents)}</span></div>`,
      )
      .join('')}</div>
<form method="post">
<fieldset><legend>Ship to</legend>
${field('Name', 'recipientName', address?.recipientName, 'name')}
${field('Address', 'street1', address?.street1, 'address-line1')}
${field('Apartment', 'street2', address?.street2, 'address-line2', true)}
${field('City', 'city', address?.city, 'address-level2')}
<div class="pair">${field('State', 'state', address?.state, 'address-level1')}${field('ZIP code', 'postalCode', address?.postalCode, 'postal-code')}</div>
</fieldset>
<fieldset><legend>Pay with</legend><div class="card">${[...cardChoices, pointsChoice].join('')}</div>
${credit ? `<label class="choice"><input type="checkbox" name="credit" value="${escapeHtml(credit.id)}"${!typed || typed.credit ? ' checked' : ''}>Use your ${escapeHtml(credit.description)}</label>` : ''}
</fieldset>
<div class="card">${row('Subtotal', dollars(subtotalCents))}${row('Shipping', shippingCents ? dollars(shippingCents) : 'Free')}${row('Tax', dollars(taxCents))}</div>
<small>Orders paid with points ship free, without tax.</small>
<button id="pay">Pay ${dollars(totalCents)}</button>
<details class="simulate"><summary>Simulate</summary><div><button class="secondary" name="simulate" value="outage">Store can’t finish the order</button></div></details>
</form>${SCRIPT}`,
  );
}

function findCheckout({ world, params }: Pick<Exchange, 'world' | 'params'>): StoredCheckout | undefined {
  return checkouts(world).get(params.checkoutId ?? '');
}

const endedPage = () =>
  page('This checkout has ended', '<p>Nothing was charged. Go back to your cart to start again.</p>', 410);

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
