/** The reservation partners' page. A booking made there becomes one of the member's visits. */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { MINUTE_MS } from '../../kit/clock.ts';
import { escapeHtml, type Partner, page, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { dining } from '../dining/orders.ts';
import { freeTablesOf, seatingAt } from '../placements/availability.ts';
import { members } from '../start/members.ts';
import { findMerchant, type Merchant } from '../town/merchants.ts';
import { clockToInstant } from '../town/open-days.ts';
import { range } from '../town/random.ts';
import { memberOfGuest } from './booking-links.ts';

const PROVIDERS: Record<NonNullable<Merchant['bookingProvider']>, Partner> = {
  resy: { name: 'Resy', hue: 35 },
  opentable: { name: 'OpenTable', hue: 15 },
  sevenrooms: { name: 'SevenRooms', hue: 200 },
};

const MAX_PARTY_SIZE = 8;
const DEFAULT_PARTY_SIZE = 2;

const reservation = z.strictObject({ email: z.string().optional() });

const DAY_FORMAT = new Intl.DateTimeFormat('en-US', { dateStyle: 'full', timeZone: 'UTC' });
const TIME_FORMAT = new Intl.DateTimeFormat('en-US', { timeStyle: 'short', timeZone: 'UTC' });
const SLOT_FORMAT = new Intl.DateTimeFormat('en-US', { dateStyle: 'full', timeStyle: 'short', timeZone: 'UTC' });

/** The table that a time slot's link asks for, on the restaurant's clock. */
function slotIn(query: URLSearchParams) {
  const clock = query.get('sd')?.slice(0, 16) ?? `${query.get('default-date')}T${query.get('default-time')}`;
  const start = Date.parse(`${clock}Z`);
  const partySize = Number(query.get('p') ?? query.get('default-party-size'));
  return start && partySize ? { clock: `${clock}:00`, text: SLOT_FORMAT.format(start), partySize } : undefined;
}

/** "Table for 2", "Table for 2 at the bar" */
function describeTable(merchant: Merchant, { clock, partySize }: { clock: string; partySize: number }) {
  const seating = seatingAt(merchant, clock);
  return `Table for ${partySize}${seating === 'Dining room' ? '' : ` at the ${seating.toLowerCase()}`}`;
}

const notFound = () => page('Restaurant not found', '<p>Check the link and try again.</p>', 404);

/** For a link that names no table: the party's size, and the free tables of the next evening. */
function chooseTable(merchant: Merchant, guest: string, partySize: number, now: Date): string {
  const hiddenGuest = guest && `<input type="hidden" name="guest" value="${escapeHtml(guest)}">`;
  const sizes = range(1, MAX_PARTY_SIZE).map(
    (size) => `<option value="${size}"${size === partySize ? ' selected' : ''}>${size}</option>`,
  );
  const times = freeTablesOf(merchant, { now, partySize }).map(({ time }) => time);
  const day = times[0] && DAY_FORMAT.format(Date.parse(`${times[0].slice(0, 16)}Z`));
  const buttons = times.map(
    (time) =>
      `<button class="secondary small" name="sd" value="${time}">${TIME_FORMAT.format(Date.parse(`${time.slice(0, 16)}Z`))}</button>`,
  );
  return `<form>${hiddenGuest}
<label>Guests<select name="p" onchange="this.form.submit()">${sizes.join('')}</select></label>
<h2>${day ?? 'No open tables for this party'}</h2>${buttons.join('')}</form>`;
}

/** Who comes from a page of the app that knows the member need not say who they are. */
const reserveForm = (isKnown: boolean) =>
  `<form method="post">${
    isKnown
      ? ''
      : `<label>Email<input type="email" name="email" autocomplete="email" required></label>
<p>With the email of your Zelk account, the reservation shows up in the app.</p>`
  }<button>Reserve</button></form>`;

function showRestaurant({ params, query, world, now }: Exchange) {
  const merchant = findMerchant(params.merchantId ?? '');
  if (!merchant?.bookingProvider) return notFound();
  const { name, specialty, street, city, bookingProvider } = merchant;
  const slot = slotIn(query);
  const guest = query.get('guest') ?? '';
  return partnerPage(
    PROVIDERS[bookingProvider],
    `Reserve at ${name}`,
    `<p>${escapeHtml(`${specialty} · ${street}, ${city}`)}</p>
${
  slot
    ? `<h2>${describeTable(merchant, slot)}</h2><p>${slot.text}</p>${reserveForm(Boolean(memberOfGuest(world, guest)))}`
    : chooseTable(merchant, guest, Number(query.get('p')) || DEFAULT_PARTY_SIZE, now())
}`,
  );
}

function reserve({ params, query, body, world }: Exchange<z.infer<typeof reservation>>) {
  const merchant = findMerchant(params.merchantId ?? '');
  const slot = slotIn(query);
  const email = body.email?.trim().toLowerCase();
  const memberId =
    memberOfGuest(world, query.get('guest') ?? '') ?? members(world).find((member) => member.email === email)?.id;
  if (!merchant?.bookingProvider || !slot || !(memberId || email)) return notFound();
  const { openedAt, visits } = dining(world);
  const startsAt = clockToInstant(merchant, slot.clock).getTime();
  const startedMinutesAgo = (Date.parse(openedAt) - startsAt) / MINUTE_MS;
  const isSame = (visit: (typeof visits)[number]) =>
    visit.memberId === memberId && visit.merchantId === merchant.id && visit.startedMinutesAgo === startedMinutesAgo;
  const { partySize } = slot;
  // Sending the form again doesn't book a second table, but the party may have grown. A stranger's reservation is the
  // restaurant's business alone.
  const booked = visits.find(isSame);
  if (booked) booked.partySize = partySize;
  else if (memberId) {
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
  { host: 'partner', method: 'POST', path, body: reservation, handle: reserve },
];
