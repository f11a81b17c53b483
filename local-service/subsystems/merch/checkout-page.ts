import type { SwagShippingAddress } from '@core/features/merch/types';
import { formatCents } from '@core/services/format/money';
import { z } from 'zod';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Answer } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { availableCreditsOf, balancesOf } from '../books/balances.ts';
import { purchaseCardsOf } from '../wallet/accounts.ts';
import { priceOf, toOrderLines } from './orders.ts';
import { pointsFor } from './payment.ts';

export const formBody = z.strictObject({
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
export type Form = z.infer<typeof formBody>;

const STYLE = `<style>
.line { display: flex; flex-wrap: wrap; gap: 0 12px; align-items: center; overflow-wrap: break-word }
.line img + span { flex: 1 }
.line img { width: 56px; height: 56px; border-radius: 12px }
.line > :last-child { margin-left: auto }
fieldset { display: grid; gap: 12px; padding: 0; border: 0; min-width: 0 }
legend { padding: 8px 0; font-size: 1.0625rem; font-weight: 600 }
.choice { display: flex; align-items: center; gap: 12px; font-size: 1rem }
.choice input { flex: none; width: 22px; min-height: 22px; accent-color: var(--accent) }
.choice small { margin-left: auto }
[hidden] { display: none !important }
.pair { display: grid; grid-template-columns: 1fr 1fr; gap: 12px }
</style>`;

/** Shows on the button what the chosen way to pay comes to. */
const SCRIPT = `<script>
const form = document.querySelector('form'), credit = form.elements.credit, button = form.querySelector('#pay');
function update() {
  const method = form.querySelector('[name=method]:checked');
  const usesPoints = method.value === 'points';
  if (credit) credit.disabled = usesPoints;
  const usesCredit = credit?.checked && !usesPoints;
  form.querySelector('#summary').hidden = usesPoints;
  for (const row of form.querySelectorAll('.credit')) row.hidden = !usesCredit;
  button.textContent = usesCredit ? method.dataset.reduced : method.dataset.total;
}
form.addEventListener('change', update);
form.addEventListener('submit', () => setTimeout(() => { button.disabled = true; }));
update();
</script>`;

const ANY_TEXT = '.*\\S.*';
const STATE = '[A-Za-z]{2}';
const ZIP_CODE = '\\d{5}(-\\d{4})?';

/** Without a pattern it may stay empty. */
function field(label: string, name: keyof Form, value: string | null | undefined, autocomplete: string, pattern = '') {
  const required = pattern && ` required pattern="${pattern}"`;
  return `<label>${label}<input name="${name}" value="${escapeHtml(value ?? '')}" autocomplete="${autocomplete}"${required}></label>`;
}

interface Order {
  memberId: string;
  lines: { variantId: string; quantity: number }[];
  shippingAddress: SwagShippingAddress | null;
}

/** Where the member says where to ship the order and how to pay. `typed` is what they sent before, after a `message`. */
export function checkoutPage(world: World, checkout: Order, message = '', typed?: Form): Answer {
  const { memberId } = checkout;
  const lines = toOrderLines(world, checkout.lines);
  const { subtotalCents, shippingCents, taxCents, totalCents } = priceOf(lines);
  const [credit] = availableCreditsOf(world, memberId, 'COLLECTION');
  const reducedCents = totalCents - Math.min(credit?.valueCents ?? 0, totalCents);
  const points = pointsFor(world, lines);
  const { points: balance } = balancesOf(world, memberId);
  const cards = purchaseCardsOf(world, memberId);
  const canPayWithPoints = points !== undefined && points <= balance;
  const address = typed ?? checkout.shippingAddress;
  const methods = [...cards.map(({ id }) => String(id)), ...(canPayWithPoints ? ['points'] : [])];
  // The card may have left the wallet, or the points been spent, since the member chose them.
  const chosen = methods.find((method) => method === typed?.method) ?? methods[0] ?? 'points';
  // The form leaves the credit out with points, whether it was on or not.
  const usesCredit = !typed || typed.method === 'points' || typed.credit !== undefined;

  const choice = (value: string, label: string, note: string, data: string, isDisabled = false) =>
    `<label class="choice"><input type="radio" name="method" value="${value}" ${data}${value === chosen ? ' checked' : ''}${isDisabled ? ' disabled' : ''}>${escapeHtml(label)}<small>${note}</small></label>`;
  const cardChoices = cards.map(({ id, alias, brand, cardNumberLastFour }) =>
    choice(
      String(id),
      `${alias ?? brand} ••••${cardNumberLastFour}`,
      '',
      `data-total="Pay ${formatCents(totalCents)}" data-reduced="${reducedCents > 0 ? `Pay ${formatCents(reducedCents)}` : 'Place order'}"`,
    ),
  );
  const price = (points ?? 0).toLocaleString('en-US');
  const pointsNote = points === undefined ? 'Not for these items' : `${price} of ${balance.toLocaleString('en-US')}`;
  const pointsChoice = choice(
    'points',
    'Zelk Points',
    pointsNote,
    `data-total="Pay ${price} points"`,
    !canPayWithPoints,
  );
  const row = (label: string, value: string, style = 'line') =>
    `<div class="${style}"><span>${label}</span><span>${value}</span></div>`;

  return page(
    'Your order',
    `${STYLE}${message && `<p role="alert">${escapeHtml(message)}</p>`}
<div class="card">${lines
      .map(
        ({ productTitle, variantDisplayName, productImageUrl, quantity, amountCents = 0 }) =>
          `<div class="line"><img src="${escapeHtml(productImageUrl ?? '')}" alt=""><span>${escapeHtml(productTitle)}<br><small>${escapeHtml(variantDisplayName)}${quantity > 1 ? ` × ${quantity}` : ''}</small></span><span>${formatCents(amountCents)}</span></div>`,
      )
      .join('')}</div>
<form method="post">
<fieldset><legend>Ship to</legend>
${field('Name', 'recipientName', address?.recipientName, 'name', ANY_TEXT)}
${field('Address', 'street1', address?.street1, 'address-line1', ANY_TEXT)}
${field('Apartment', 'street2', address?.street2, 'address-line2')}
${field('City', 'city', address?.city, 'address-level2', ANY_TEXT)}
<div class="pair">${field('State', 'state', address?.state, 'address-level1', STATE)}${field('ZIP code', 'postalCode', address?.postalCode, 'postal-code', ZIP_CODE)}</div>
</fieldset>
<fieldset><legend>Pay with</legend><div class="card">${[...cardChoices, pointsChoice].join('')}</div>
${credit ? `<label class="choice"><input type="checkbox" name="credit" value="${escapeHtml(credit.id)}"${usesCredit ? ' checked' : ''}>Use your ${formatCents(credit.valueCents)} Collection credit</label>` : ''}
</fieldset>
<div class="card" id="summary">${row('Subtotal', formatCents(subtotalCents))}${row('Shipping', shippingCents ? formatCents(shippingCents) : 'Free')}${row('Tax', formatCents(taxCents))}${credit ? row('Credit', `−${formatCents(totalCents - reducedCents)}`, 'line credit') : ''}</div>
<small>Orders paid with points ship free, without tax.</small>
${methods.length > 0 ? '' : '<p role="alert">Add a card to your wallet to buy this.</p>'}
<button id="pay"${methods.length > 0 ? '' : ' disabled'}>Pay ${formatCents(totalCents)}</button>
<details class="simulate"><summary>Simulate</summary><div><button class="secondary" name="simulate" value="outage">Store can’t finish the order</button></div></details>
</form>${SCRIPT}`,
  );
}
