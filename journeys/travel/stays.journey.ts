import assert from 'node:assert/strict';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import { World } from '../../local-service/kit/world.ts';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import { readHotel } from '../../local-service/subsystems/hotels/search.ts';
import type { HotelBooking } from '../../local-service/subsystems/hotels/stays.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { enterCode, field } from '../sign-in/steps.ts';

const inDays = (days: number) => new Date(Date.now() + days * DAY_MS).toISOString().slice(0, 10);

/** Some nights are sold out, so the stay begins on the first day with rooms for it and for a change. */
function addressOf(hotelId: string, numRooms = 1) {
  const guests = { numGuestAdults: 2, childrenAges: [], numRooms: 2 * numRooms };
  const hasRooms = (start: number) =>
    readHotel(new World(), hotelId, { checkInDate: inDays(start), checkOutDate: inDays(start + 3), ...guests }, 'ada')
      .rooms?.length;
  let start = 40;
  while (!hasRooms(start)) start += 1;
  return `/travel/hotels/${hotelId}?checkInDate=${inDays(start)}&checkOutDate=${inDays(start + 3)}&numRooms=${numRooms}`;
}

/** Bookings that a card pays for, or guarantees, go through the card vault. */
const VAULT = '/card-vault/:environment/:vaultId/*';

async function readBooks(service: ServiceControl) {
  const bookings = (await service.world<HotelBooking[] | null>('hotel-bookings')) ?? [];
  const entries = (await service.world<Record<string, Books> | null>('books'))?.[ADA_ID]?.entries ?? [];
  return { bookings: bookings.filter(({ hotelId }) => hotelId.startsWith('par-')), entries };
}

const changePrices = (app: App, rateChange: number) =>
  fetch(`${app.url}/-/partner/hotels/market`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ rateChange }),
  });

/** After this, the rates that a page shows can't be booked any more. */
const passRateTime = async (service: ServiceControl) =>
  service.setClock(new Date((await service.now()).getTime() + 16 * 60_000));

const toCents = (text: string) => Math.round(Number(text.split('$')[1]?.replace(/[^\d.]/g, '')) * 100);

async function typeSecurityCode({ page }: App) {
  await page.getByTestId('vault-cvv').click();
  await page.keyboard.type('123');
}

journey(
  'Two rooms in Paris: a changed price is confirmed, a lost answer books once, the stay is changed and canceled',
  async ({ app, service }) => {
    await app.signIn();
    await app.open(addressOf('par-maison-violette', 2));
    await app.press('Rooms', 'tab');
    await app.press(/^Choose Flexible rate, /);

    await app.press('Add the guest for room 2');
    await app.press('Save guest');
    await app.see('First name is required');
    await app.fill('First name', 'Noor');
    await app.fill('Last name', 'Haddad');
    await app.checkScreen('the second guest');
    await app.press('Save guest');
    await app.press(/^Taxes/);
    await app.see(/^This charge includes estimated amounts/);
    await app.press('Hotel credit', 'switch');
    await typeSecurityCode(app);
    await app.checkScreen('the review');

    await changePrices(app, 5);
    await app.press(/^Book for/);
    await app.see(/^The hotel changed this price from/);
    assert.equal((await readBooks(service)).bookings.length, 0);
    await app.press('Got it');

    const due = await app.readButton(/^Book for/);
    await service.loseAnswer(VAULT);
    await service.challenge(VAULT, 'STEP_UP_REQUIRED', {
      requestVerificationId: 'held-booking',
      alternativeLoginMethods: ['sms'],
    });
    await app.press(/^Book for/);
    await app.press(/^Text me a code/);
    await app.see(/^We’ll submit your payment right after/);
    await field(app, 'Code').waitFor();
    await enterCode(app, service, 'SMS');
    await app.see('Booking confirmed');
    await app.checkScreen('the confirmation');
    const { bookings, entries } = await readBooks(service);
    assert.equal(bookings.length, 1);
    const paid = entries.find(({ id }) => id === bookings[0]?.entryIds[0])?.spent;
    assert.equal(paid?.card?.cents, toCents(due));
    assert.equal(paid?.credit?.cents, 100_00);

    // The booking may name its hotel without the id.
    await service.changeAnswer('/travel/hotels/bookings/:quoteId', { hotelId: null });
    await app.reload();
    await app.see('Booking confirmed');
    await app.press('View booking');
    await app.see('Noor Haddad');
    await app.checkScreen('the booking');
    await app.press('Change dates or room');
    await app.see('Total difference');
    await app.checkScreen('the change');
    await changePrices(app, -99);
    await app.press(/^Choose Flexible rate, /);
    await app.see('Hotel credit returned');
    await app.checkScreen('a cheaper stay');
    const promised = toCents(await app.find(/^You get back/, 'group').innerText());
    await app.press('Confirm change');
    await app.see('We’re waiting for the hotel to confirm your change.');
    const refunds = (await readBooks(service)).entries.filter(({ refundOf }) => refundOf === bookings[0]?.entryIds[0]);
    assert.deepEqual(
      refunds.map(({ totalCents }) => totalCents),
      [-promised],
    );
    await app.see(/^Booked$/);
    const changed = (await readBooks(service)).bookings;
    assert.equal(changed.length, 1);
    assert.notEqual(changed[0]?.id, bookings[0]?.id);

    // The old address still leads to the stay.
    await app.open(`/travel/hotels/bookings/${bookings[0]?.id}`);
    await app.press(/^Cancel stay/);
    await app.see('Fully refundable');
    await app.press('I understand that this can’t be undone', 'checkbox');
    await app.checkScreen('the refund');
    await service.refuse('/travel/hotels/cancellations', { status: 422, code: 'NOT_CANCELABLE' }, { times: 1 });
    await app.press('Cancel stay');
    await app.see('Something went wrong. Please try again later.');
    await app.press('Cancel stay');
    await app.see('Booking successfully canceled.');
    const after = await readBooks(service);
    const ids = new Set(after.bookings[0]?.entryIds);
    const total = after.entries
      .filter(({ id, refundOf }) => ids.has(refundOf ?? id))
      .reduce((sum, { totalCents }) => sum + totalCents, 0);
    assert.equal(total, 0);

    await app.open(`/travel/hotels/confirmation/${bookings[0]?.id}`);
    await app.see('Your stay has been canceled.');
  },
  { seconds: 240, phone: { timezoneId: 'Asia/Tokyo' } },
);

journey(
  'A stay that is paid at the property keeps its amount due, and a reload in the middle books it once',
  async ({ app, service, page }) => {
    await app.signIn();
    await app.open(addressOf('par-hotel-des-deux-cours'));
    await app.press('Rooms', 'tab');
    await app.press(/^Choose Dovrena rate, /);
    const due = await app.find(/^Due at property/, 'group').innerText();
    await app.press('Hotel credit', 'switch');
    await app.see(/^Note: \$100\.00 credit will be applied as a statement credit to your Zelk Card after your stay\./);
    assert.equal(await app.find(/^Due at property/, 'group').innerText(), due);
    await typeSecurityCode(app);
    await app.checkScreen('a post-paid stay');

    // The card is declined after the member has gone back.
    const { promise: hasLeft, resolve: leave } = Promise.withResolvers<void>();
    await page.route('**/card-vault/**', (route) => hasLeft.then(() => route.continue()), { times: 1 });
    await service.refuse(VAULT, { status: 402, code: 'CARD_DECLINED' });
    await app.press('Book now, pay at the property');
    await app.see('Confirming your booking');
    await app.goBack();
    leave();
    await app.see(/^We didn’t book your stay\./);
    // By now the rates on the hotel's page have expired.
    await passRateTime(service);
    await app.press(/^Choose Dovrena rate, /);
    await app.see('This room is gone');
    await app.press('Choose another room');
    await app.press(/^Choose Dovrena rate, /);
    await app.press('Hotel credit', 'switch');
    await typeSecurityCode(app);

    await passRateTime(service);
    await app.press('Book now, pay at the property');
    await app.see('This rate has expired. Please choose your room again.');
    await app.press('Got it');
    await app.press('Choose another room');
    await app.press(/^Choose Dovrena rate, /);
    await app.press('Hotel credit', 'switch');
    await typeSecurityCode(app);
    await service.delay(VAULT, 5000);
    await app.press('Book now, pay at the property');
    await app.see('Confirming your booking');
    while ((await service.requests('POST', VAULT)).length === 0) await page.waitForTimeout(50);
    await app.reload();
    await app.see('Your booking may still be going through');
    await app.see('Your booking went through');
    const [booking] = (await readBooks(service)).bookings;
    assert.deepEqual([booking?.entryIds.length, booking?.statementEntryIds.length], [0, 1]);
  },
  { phone: { timezoneId: 'America/New_York' } },
);

journey('A member asks the assistant about a stay, and its answer leads back to the booking', async ({ app }) => {
  await app.signIn();
  await app.open('/travel/hotels/bookings/stay-48213907?openTravelAssistant=true');
  await app.press('Suggestion: What do I get back if I cancel?');
  await app.see(/^You can cancel for free/);
  await app.checkScreen('the answer');
  await app.press(/^Open booking/);
  await app.press('Get help with this booking');
  await app.press('Suggestion: Can I change this booking?');
  await app.see(/^You can change the dates or the room/);
});
