import assert from 'node:assert/strict';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import type { FlightBooking } from '../../local-service/subsystems/flights/bookings/bookings.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { enterCode, field } from '../sign-in/steps.ts';

const inDays = (days: number) => new Date(Date.now() + days * DAY_MS).toISOString().slice(0, 10);

/** Bookings that a card pays for go through the card vault. */
const VAULT = '/card-vault/:environment/:vaultId/*';

async function readBooks(service: ServiceControl) {
  const bookings = (await service.world<FlightBooking[] | null>('flight-bookings')) ?? [];
  const entries = (await service.world<Record<string, Books> | null>('books'))?.[ADA_ID]?.entries ?? [];
  return { bookings: bookings.filter(({ isImported }) => !isImported), entries };
}

const changeFares = (app: App, change: { fareChange: number } | { soldOutOfferId: string }) =>
  fetch(`${app.url}/-/partner/airlines/fares`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(change),
  });

async function typeSecurityCode({ page }: App) {
  await page.getByTestId('vault-cvv').click();
  await page.keyboard.type('123');
}

const readCents = async (app: App, name: RegExp) =>
  Math.round(Number((await app.readButton(name)).split('$')[1]?.replace(/[^\d.]/g, '')) * 100);

journey(
  'Two travelers fly abroad: a changed fare is confirmed, a lost answer books once, the return changes, and it’s canceled',
  async ({ app, service, page }) => {
    await app.signIn();
    await app.open(
      `/travel/flights?origin=JFK&destination=LHR&departureDate=${inDays(40)}&returnDate=${inDays(47)}&adults=2`,
    );
    await app.press(/^JetBlue/);
    await app.press(/^Economy Flex/, 'radio');
    await app.press('Choose return flight');
    await app.see(/^Outbound .* Economy Flex/);
    await app.press(/^JetBlue/);
    await app.press(/^Continue/);

    await app.press('Add details for Adult 1');
    await app.press('Ada Moreno');
    await app.checkScreen('a traveler from a profile');
    await app.press('Save traveler');
    await app.press('Add details for Adult 2');
    await app.press('Save traveler');
    await app.see('First name is required');
    await app.press('Ada Moreno');
    await app.seeNoMore('First name is required');
    await app.press('Save traveler');
    await app.see('Another passenger already has this name. Each passenger must have a unique name.');
    await app.press('Jonah Reyes');
    await app.press('Save traveler');
    await app.see('Passport number is required');
    assert.equal(await page.getByLabel('Known traveler number').locator('visible=true').first().inputValue(), '');
    await app.fill('Passport number', 'P5512098');
    await app.fill('Expiration date', `0101${new Date().getFullYear() + 5}`);
    await app.press('Save traveler');

    await app.press(/^Seats/);
    await app.press(/^Seat 20\w, free/, 'radio');
    await app.checkScreen('the seats');
    await app.press('Done');
    await app.press('Zelk Cash', 'switch');
    await typeSecurityCode(app);
    await app.checkScreen('the review');

    await changeFares(app, { fareChange: 5 });
    await app.press(/^Book for/);
    await app.see(/^The airline changed this fare from/);
    assert.equal((await readBooks(service)).bookings.length, 0);
    await app.press('Got it');

    await service.challenge(VAULT, 'STEP_UP_REQUIRED', {
      requestVerificationId: 'held-booking',
      alternativeLoginMethods: ['sms'],
    });
    await app.press(/^Book for/);
    await app.see('Verify your identity');
    await app.press('Close');
    await app.see('You didn’t finish the identity check, so nothing was booked, charged or canceled.');
    await app.press('Got it');

    // The fare changes while the member looks for the code.
    await app.press(/^Book for/);
    await app.press(/^Text me a code/);
    await field(app, 'Code').waitFor();
    await changeFares(app, { fareChange: 10 });
    await enterCode(app, service, 'SMS');
    await app.see(/^The airline changed this fare from/);
    assert.equal((await readBooks(service)).bookings.length, 0);
    await app.press('Got it');
    await service.clearFaults();

    const due = await readCents(app, /^Book for/);
    await service.refuse(VAULT, { status: 401, code: 'UNAUTHORIZED' });
    await service.loseAnswer(VAULT);
    await app.press(/^Book for/);
    await app.see(/^(Confirming your booking|Booking confirmed)$/);
    await app.see('Booking confirmed');
    const { bookings, entries } = await readBooks(service);
    const [booking] = bookings;
    assert.equal(bookings.length, 1);
    const entry = entries.find(({ id }) => id === booking?.entryIds[0]);
    assert.deepEqual([entry?.spent.card?.cents, entry?.spent.zelkCashCents], [due, 15_00]);
    assert.deepEqual(
      booking?.passengers.map(({ bornOn, identityDocuments }) => [bornOn, identityDocuments?.length]),
      [
        ['1991-04-17', 2],
        ['1989-11-02', 1],
      ],
    );

    await app.reload();
    await app.see('Booking confirmed');
    await app.press('View booking');
    await app.checkScreen('the booking');
    await app.press('Change or cancel');
    await app.press('Change both flights');
    await app.press('See new flights');
    await app.press(/^JetBlue/);
    await app.see('Choose a new return');
    await app.goBack();
    await app.see('Choose a new flight');
    await app.goBack();
    await app.press('Change or cancel');
    await app.press('Change return');
    await app.checkScreen('the change form');
    await app.press('See new flights');
    await app.press(/^JetBlue/);
    await app.see('Your new flights');
    const changeDue = app.find(/^Change for/);
    if (await changeDue.isVisible()) await typeSecurityCode(app);
    await app.checkScreen('the change');
    await app.press(/^(Change for|Confirm change)/);
    await app.see('Your flight has been changed.');
    await app.checkScreen('the changed flight');
    await app.press('View trip');
    assert.equal((await readBooks(service)).bookings[0]?.changes.length, 1);

    // The trip's page has come up, on its flights.
    await app.press(/^New York to London/);
    await app.press('Change or cancel');
    await app.press(/^Cancel flight/);
    await app.see('Back to your card');
    await app.press('I understand that this can’t be undone', 'checkbox');
    await app.checkScreen('the refund');
    const other = new App(await page.context().newPage(), app.url);
    await other.open(`/travel/flights/bookings/${booking?.id}`);
    await other.press('Change or cancel');
    await other.press(/^Cancel flight/);
    await other.press('I understand that this can’t be undone', 'checkbox');
    await other.press('Cancel flight');
    await other.see('Booking canceled');
    await other.open(`/travel/flights/confirmation/${booking?.id}`);
    await other.see('Your flight has been canceled.');
    await other.page.close();
    await app.press('Cancel flight');
    await app.see(/^This flight is already canceled\./);
    await app.press('Got it');
    await app.see('Booking canceled');
    const after = await readBooks(service);
    const ids = new Set(after.bookings[0]?.entryIds);
    const total = after.entries
      .filter(({ id, refundOf }) => ids.has(refundOf ?? id))
      .reduce((sum, { totalCents }) => sum + totalCents, 0);
    assert.equal(total, 0);
  },
  { seconds: 300, phone: { timezoneId: 'Asia/Tokyo' } },
);

journey(
  'An imported flight is removed, a saved traveler corrected, and a fare sells out before the press',
  async ({ app, service }) => {
    await app.signIn();
    await app.open('/travel');
    await app.press(/Los Angeles/);
    await app.press(/^New York to Los Angeles/);
    await app.checkScreen('an imported flight');
    await app.press('Remove from my trips');
    await app.press('Remove flight');
    await app.see('Flight removed');
    await app.press('Back to trip');
    await app.see('Los Angeles to New York');
    await app.seeNoMore(/^New York to Los Angeles/);

    await app.open(`/travel/flights?origin=JFK&destination=LAX&departureDate=${inDays(40)}`);
    await app.press(/^JetBlue/);
    await app.press(/^Continue/);
    await app.press('Add details for Adult 1');
    await app.press('Edit saved travelers');
    await app.press(/^Jonah Reyes/);
    await app.fill('Passport number', 'P5512098');
    await app.press('Save');
    await app.see('Expiration date is required when passport number is provided');
    await app.fill('Expiration date', `0101${new Date().getFullYear() + 5}`);
    await app.fill('Weight', '170');
    await app.press('Save');
    await app.see('Choose the country that issued your passport');
    await app.press('Country: Country');
    await app.fill('Search countries', 'Canada');
    await app.press('Canada', 'radio');
    await app.press('Save');
    await app.see('Passport saved');
    const profiles = await service.world<[string, { weight?: number; dateOfBirth: string }[]][]>('traveler-profiles');
    assert.match(JSON.stringify(profiles), /"dateOfBirth":"1989-11-02"/);

    await app.press('Back');
    await app.press('Jonah Reyes');
    await app.press('Save traveler');
    await typeSecurityCode(app);
    const [soldOutOfferId = ''] = /off_\d+_\d+/.exec(JSON.stringify((await service.log()).reverse())) ?? [];
    await changeFares(app, { soldOutOfferId });
    await app.press(/^Book for/);
    await app.press('Got it');
    await app.press('Search again');
    await app.see(/^\d+ flights/);
    assert.equal((await readBooks(service)).bookings.length, 0);
  },
);
