/** The reservation partners' page. A booking made there becomes one of the member's visits. */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { MINUTE_MS } from '../../kit/clock.ts';
import { escapeHtml, type Partner, page, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { dining } from '../dining/orders.ts';
import { findMerchant, type Merchant } from '../town/merchants.ts';
import { clockToInstant } from '../town/open-days.ts';

const PROVIDERS: Record<NonNullable<Merchant['bookingProvider']>, Partner> = {
  resy: { name: 'Resy', hue: 35 },
  opentable: { name: 'OpenTable', hue: 15 },
  sevenrooms: { name: 'SevenRooms', hue: 200 },
};

/** What a partner's link says in place of the member. */
const guests = piece('reservation-guests', () => new Map<string, string>());

export function guestOf(world: World, memberId: string): string {
  const known = [...guests(world)].find(([, id]) => id === memberId)?.[0];
  const guest = known ?? randomUUID();
  guests(world).set(guest, memberId);
  return guest;
}

const SLOT_FORMAT = new Intl.DateTimeFormat('en-US', { dateStyle: 'full', timeStyle: 'short', timeZone: 'UTC' });

/** The table that a time slot's link asks for, on the restaurant's clock. */
function slotIn(query: URLSearchParams) {
  const clock = query.get('sd')?.slice(0, 16) ?? `${query.get('default-date')}T${query.get('default-time')}`;
  const start = Date.parse(`${clock}Z`);
  const partySize = Number(query.get('p') ?? query.get('default-party-size'));
  return start && partySize ? { clock: `${clock}:00`, text: SLOT_FORMAT.format(start), partySize } : undefined;
}

const notFound = () => page('Restaurant not found', '<p>Check the link and try again.</p>', 404);

function showRestaurant({ params, query, world }: Exchange) {
  const merchant = findMerchant(params.merchantId ?? '');
  if (!merchant?.bookingProvider) return notFound();
  const { name, specialty, street, city, bookingProvider } = merchant;
  const slot = slotIn(query);
  const canReserve = slot && guests(world).has(query.get('guest') ?? '');
  return partnerPage(
    PROVIDERS[bookingProvider],
    `Reserve at ${name}`,
    `<p>${escapeHtml(`${specialty} · ${street}, ${city}`)}</p>
${slot ? `<h2>Table for ${slot.partySize}</h2><p>${slot.text}</p>` : ''}${
  canReserve
    ? '<form method="post"><button>Reserve</button></form>'
    : '<p class="card">You’d finish your reservation here. This simulated page only takes the times that Zelk offers on a restaurant’s page.</p>'
}`,
  );
}

function reserve({ params, query, world }: Exchange) {
  const merchant = findMerchant(params.merchantId ?? '');
  const slot = slotIn(query);
  const memberId = guests(world).get(query.get('guest') ?? '');
  if (!merchant?.bookingProvider || !slot || !memberId) return notFound();
  const { openedAt, visits } = dining(world);
  const startsAt = clockToInstant(merchant, slot.clock).getTime();
  const startedMinutesAgo = (Date.parse(openedAt) - startsAt) / MINUTE_MS;
  const isSame = (visit: (typeof visits)[number]) =>
    visit.memberId === memberId && visit.merchantId === merchant.id && visit.startedMinutesAgo === startedMinutesAgo;
  // Sending the form again doesn't book a second table.
  if (!visits.some(isSame)) {
    const { partySize } = slot;
    const reservationId = `reservation-${randomUUID()}`;
    visits.push({
      id: `visit-${randomUUID()}`,
      reservationId,
      memberId,
      merchantId: merchant.id,
      startedMinutesAgo,
      partySize,
    });
  }
  return partnerPage(
    PROVIDERS[merchant.bookingProvider],
    'Your table is booked',
    `<h2>${escapeHtml(merchant.name)}</h2><p>${slot.text}, table for ${slot.partySize}</p><p>You can close this page.</p>`,
  );
}

const path = '/reservations/:provider/:merchantId';

export const reservationRoutes: Route[] = [
  { host: 'partner', method: 'GET', path, handle: showRestaurant },
  { host: 'partner', method: 'POST', path, body: z.strictObject({}), handle: reserve },
];
