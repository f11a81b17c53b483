import { randomUUID } from 'node:crypto';
import type { NotificationPreference } from '@core/features/zelk-card/types';
import { z } from 'zod';
import { answer, decline, refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { moveToReplacement } from '../account/scheduled-payments.ts';
import { availableCreditOf } from '../books/balances.ts';
import { chargeUnasked } from '../books/transactions.ts';
import { findMember } from '../identity/people.ts';
import { walletOf } from '../wallet/records.ts';
import { accountSummaryOf, money } from './account.ts';
import { cardArtUrl, DESIGNS } from './art.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { cardOf, randomLastFour } from './cards.ts';
import { cardNumberOf, securityCodeOf } from './secrets.ts';

const METHODS = ['push', 'sms', 'email'] as const;
type Method = (typeof METHODS)[number];

const alert = (
  notificationId: string,
  title: string,
  description: string,
  enabled: Method[],
  mandatory?: Method,
): NotificationPreference => ({
  notificationId,
  title,
  description,
  channels: METHODS.map((method) => ({ method, enabled: enabled.includes(method), mandatory: method === mandatory })),
});

const ALERTS: NotificationPreference[] = [
  {
    ...alert('large-purchase', 'Large purchases', 'When a purchase is over an amount you choose', ['push']),
    customFields: { threshold: { label: 'Purchases over', value: 100 } },
  },
  {
    ...alert('balance', 'Balance', 'When your balance reaches an amount you choose', []),
    customFields: { threshold: { label: 'Balance over', value: 2500 } },
  },
  alert('declined', 'Declined purchases', 'When a purchase doesn’t go through', ['push', 'sms']),
  alert('payment-due', 'Payment reminders', 'Five days before your payment is due', ['push'], 'email'),
  alert('statement', 'Statements', 'When a new statement is ready', [], 'email'),
];

const preference = z.strictObject({
  notificationId: z.string(),
  title: z.string(),
  description: z.string(),
  channels: z.array(z.strictObject({ method: z.enum(METHODS), enabled: z.boolean(), mandatory: z.boolean() })),
  customFields: z
    .record(z.string(), z.strictObject({ label: z.string(), value: z.int().min(0).max(99_999) }))
    .optional(),
});

function saveAlert({ card, params, body }: CardExchange<z.infer<typeof preference>>) {
  const known = ALERTS.find(({ notificationId }) => notificationId === params.notificationId);
  if (!known) throw refuse({ status: 404, code: 'NOTIFICATION_NOT_FOUND' });
  const isEnabled = (method: Method) => body.channels.some((channel) => channel.method === method && channel.enabled);
  const channels = known.channels.map((channel) => ({ ...channel, enabled: isEnabled(channel.method) }));
  card.alerts[known.notificationId] = { ...known, channels, customFields: body.customFields };
}

const SHIPPING = {
  STANDARD: { cents: 0, days: 7 },
  PRIORITY: { cents: 10_00, days: 3 },
  OVERNIGHT: { cents: 20_00, days: 1 },
};
const MIRROR_CENTS = 50_00;

const replacement = z.strictObject({
  reason: z.enum(['LOST', 'STOLEN', 'OTHER']),
  cardDesign: z.enum(['STANDARD_PACKAGING', 'MIRROR']),
  shippingSpeed: z.enum(['STANDARD', 'PRIORITY', 'OVERNIGHT']).optional(),
  idempotencyKey: z.string().min(1),
});

/** "OTHER" renews only the virtual number: nothing is shipped, and there is nothing to activate. */
function replaceCard(exchange: CardExchange<z.infer<typeof replacement>>) {
  const { world, memberId, account, card, params, body } = exchange;
  if (params.cardId !== card.cardId)
    throw decline('CARD_ALREADY_REPLACED', 'This card has already been replaced.', 409);
  if (!DESIGNS[card.cardProduct].includes(body.cardDesign))
    throw decline('DESIGN_UNAVAILABLE', 'That finish isn’t available for this card.');
  const isShipped = body.reason !== 'OTHER';
  const shipping = SHIPPING[body.shippingSpeed ?? 'STANDARD'];
  const cents = isShipped ? shipping.cents + (body.cardDesign === 'MIRROR' ? MIRROR_CENTS : 0) : 0;
  if (cents > 0 && cents > availableCreditOf(world, memberId, account.walletId)) {
    throw decline('CARD_DECLINED', 'You don’t have enough available credit for the fee. Standard delivery is free.');
  }
  const tenders = { card: { id: account.walletId, cents } };
  const fee = { description: 'Card replacement fee', category: 'PAYMENT', totalCents: cents, tenders } as const;
  if (cents > 0) chargeUnasked(world, memberId, fee);
  // An authorized user's card stays frozen until the owner allows purchases.
  if (isShipped && card === account.cards[0]) card.cardStatus = 'ACTIVE';
  if (isShipped) Object.assign(card, { isActivated: false, cardDesign: body.cardDesign });

  const held = walletOf(exchange).creditCards.find(({ uuid }) => uuid === card.cardId);
  Object.assign(card, {
    formerIds: [...(card.formerIds ?? []), card.cardId],
    cardId: randomUUID(),
    cardNumberLast4: randomLastFour(),
  });
  if (held) {
    Object.assign(held, { uuid: card.cardId, cardNumberLastFour: card.cardNumberLast4 });
    moveToReplacement(world, memberId, params.cardId, held);
  }
  if (held?.imageUrl) held.imageUrl = cardArtUrl(card.cardProduct, card.cardDesign);
  const done = { newCardId: card.cardId, fee: money(cents), businessDays: isShipped ? shipping.days : undefined };
  account.replacements = { ...account.replacements, [body.idempotencyKey]: done };
  return done;
}

function shippingAddress({ world, memberId, account }: CardExchange) {
  if (account.mailingAddress) return { lines: account.mailingAddress };
  const home = findMember(world, memberId)?.home;
  if (!home) return { lines: [] };
  return {
    lines: [[home.street, home.unit].filter(Boolean).join(', '), `${home.city}, ${home.state} ${home.zipCode}`],
  };
}

export const controlRoutes: Route[] = [
  cardRoute('GET', '/notifications/preferences', ({ card }) =>
    ALERTS.map((known) => card.alerts[known.notificationId] ?? known),
  ),
  cardRoute('PUT', '/notifications/:notificationId/preferences', saveAlert, preference),
  cardRoute('GET', '/shipping-address', shippingAddress),
  cardRoute('POST', '/replace', replaceCard, replacement),
  cardRoute('GET', '/replace', ({ account, query }) =>
    Object.entries(account.replacements ?? {}).flatMap(([key, done]) =>
      key === query.get('idempotencyKey') ? [done] : [],
    ),
  ),
  {
    // The vault's answer goes straight into its own labels.
    host: 'partner',
    method: 'GET',
    path: '/secure-reveal/zelk-card/cards/:cardId/details',
    auth: true,
    handle: (exchange) => {
      const { card, account } = cardOf(exchange);
      if (accountSummaryOf(exchange.world, exchange.memberId, account).accountStatus === 'DELINQUENT')
        throw decline('ACCOUNT_DELINQUENT', 'Card details aren’t available while your account is frozen.', 403);
      const opened = new Date(account.openedAt);
      const body = {
        number: cardNumberOf(card).replace(/(\d{4})(?=\d)/g, '$1 '),
        expiration: `${String(opened.getUTCMonth() + 1).padStart(2, '0')}/${(opened.getUTCFullYear() + 5) % 100}`,
        securityCode: securityCodeOf(card.cardId),
      };
      return answer({ status: 200, body, headers: { 'cache-control': 'no-store' } });
    },
  },
];
