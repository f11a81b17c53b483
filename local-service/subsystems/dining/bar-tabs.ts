/** Tabs at a bar. They are orders like those of a table, and are paid in the same way. */

import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { HOUR_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { checkCard } from '../books/transactions.ts';
import { getMerchant, type Merchant } from '../town/merchants.ts';
import { dining, dish, isClosed, order, visitsOf } from './orders.ts';

/**
 * Stored as an order's `tableNumber`, this is what tells a tab from a table's order at the same
 * merchant.
 */
const BAR = 'Bar';
const BARS: Partial<Record<string, string>> = { 'osteria-lina-bar': 'osteria-lina' };

/**
 * Time since the epoch is cut into spans of this length, and a token is the span's number in base
 * 36. With the previous number accepted too, a code scanned in the last minute of its span works
 * for 12 more hours.
 */
const TOKEN_MS = 12 * HOUR_MS;

/** A bar's screen shows a new code twice a day. The one before still counts, for those who have just scanned it. */
const tokensOf = (world: World) =>
  [0, TOKEN_MS].map((age) => Math.floor((world.now().getTime() - age) / TOKEN_MS).toString(36));

/** For the demo panel. */
export const barCodeLink = (world: World) => ({
  title: 'The bar at Osteria Lina',
  note: 'The QR code on its counter, to open a tab',
  path: `/bar-tab/osteria-lina-bar?token=${tokensOf(world)[0]}`,
});

function barOf(world: World, revenueCenterId = '', token: string | null): Merchant {
  // `Object.hasOwn` keeps inherited names such as `constructor` from passing as a bar.
  const merchantId = Object.hasOwn(BARS, revenueCenterId) && BARS[revenueCenterId];
  if (!merchantId) throw refuse({ status: 404, code: 'INVALID_REVENUE_CENTER' });
  if (!token || !tokensOf(world).includes(token)) throw refuse({ status: 410, code: 'INVALID_TOKEN' });
  return getMerchant(merchantId);
}

/**
 * Ownership comes from the visits: an open bar order is the member's if one of their visits holds
 * its id. That is why `openTab` must add both an order and a visit.
 */
const findTab = (world: World, memberId: string, { id }: Merchant) =>
  dining(world).orders.find(
    (tab) =>
      tab.merchantId === id &&
      tab.tableNumber === BAR &&
      !isClosed(tab) &&
      visitsOf(world, memberId).some(({ orderId }) => orderId === tab.id),
  );

const opening = z.strictObject({ token: z.string(), cardId: z.int() });

function openTab({ world, memberId, params, body }: Exchange<z.infer<typeof opening>>) {
  const bar = barOf(world, params.revenueCenterId, body.token);
  if (findTab(world, memberId, bar)) throw refuse({ status: 409, code: 'EXISTING_OPEN_TAB' });
  // Comes before both pushes, so a refused card leaves no half-opened tab. Nothing is charged yet,
  // hence zero cents.
  checkCard(world, memberId, { id: body.cardId, cents: 0 });

  // `startedMinutesAgo` counts back from `openedAt`, so a visit that starts now is negative: 20
  // minutes after opening it is -20.
  const { orders, visits, openedAt } = dining(world);
  // The number follows the length of the list: with four orders in it, the tab gets 3005.
  const tab = order(3001 + orders.length, bar.id, BAR, [dish('House spritz', 15_00)], [dish('Marinated olives', 8_00)]);
  orders.push(tab);
  visits.push({
    id: `visit-${tab.id}`,
    reservationId: `tab-${tab.displayNumber}`,
    memberId,
    merchantId: bar.id,
    startedMinutesAgo: (Date.parse(openedAt) - world.now().getTime()) / MINUTE_MS,
    partySize: 1,
    orderId: tab.id,
  });
  return { orderId: tab.id };
}

const TAB = '/pos/revenue-centers/:revenueCenterId/tab';

export const barTabRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: TAB,
    handle({ world, memberId, params, query }) {
      const bar = barOf(world, params.revenueCenterId, query.get('token'));
      const tab = findTab(world, memberId, bar);
      // Having a tab is a normal answer here, while the same code is a 409 refusal when opening
      // one.
      const code = tab ? 'EXISTING_OPEN_TAB' : 'NO_OPEN_TAB';
      return { code, merchantName: bar.name, ...(tab && { orderId: tab.id }) };
    },
  },
  { host: 'api', method: 'POST', path: TAB, body: opening, handle: openTab },
];
