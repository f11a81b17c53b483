import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import { World } from '../../local-service/kit/world.ts';
import { searchFlights } from '../../local-service/subsystems/flights/offers.ts';
import type { StoredTrip } from '../../local-service/subsystems/trips/trips.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';

const ACTIVITIES = '/travel/trips/:tripId/activities';

async function chooseEightPm(app: App) {
  await app.press(/^Time/);
  const dialog = app.find('Choose a time', 'dialog');
  for (const [column, name] of Object.entries({ Hour: '8', 'AM or PM': 'PM' }))
    await dialog.getByRole('radiogroup', { name: column }).getByRole('radio', { name, exact: true }).click();
  await dialog.getByRole('button', { name: 'Done' }).click();
}

/** The number of a flight that leaves on the day. */
function findFlightNumber(now: Date, departureDate: string): string {
  const search = { origin: 'SFO', destination: 'LAX', departureDate, adults: 1, children: 0, infants: 0 };
  const [offer] = searchFlights(new World(() => now), search, '').offers;
  const segment = offer?.slices[0].segments[0];
  return `${segment?.marketingCarrier?.iataCode} ${segment?.marketingCarrierFlightNumber}`;
}

/** What the page shows of one day of the trip. */
async function readDay(page: Page, day: number): Promise<string> {
  const text = await page.getByTestId('trip').innerText();
  return text.split(/^Day /m).find((part) => part.startsWith(`${day}\n`)) ?? '';
}

journey(
  'An evening planned for a trip stays on its day in another time zone, and a flight booked elsewhere joins the trip',
  async ({ app, service, page }) => {
    await app.signIn();
    await app.open('/travel/trips/trip-los-angeles');
    await app.see('Day 4');
    const trips = await service.world<StoredTrip[]>('trips');
    const firstDay = trips.find(({ id }) => id === 'trip-los-angeles')?.startDate ?? '';
    const thirdDay = new Date(Date.parse(firstDay) + 2 * DAY_MS).toISOString().slice(0, 10);
    // Planned on the clocks of Los Angeles, and read in New York.
    assert.match(await readDay(page, 2), /8:00\sPM\s+Dinner at Canal & Fig/);

    const dayText = { timeZone: 'UTC', weekday: 'long', month: 'long', day: 'numeric' } as const;
    await app.press(`Add an activity on ${new Date(thirdDay).toLocaleDateString('en-US', dayText)}`);
    await app.press(/^Place/);
    await app.fill('Where is it?', 'Osteria');
    await app.press(/^Osteria Lina/);
    await chooseEightPm(app);
    await app.press('Dining');
    await app.checkScreen('a new activity');
    await service.refuse(ACTIVITIES, { status: 422, code: 'INVALID_ACTIVITY' }, { method: 'POST' });
    await app.press('Add to itinerary');
    await app.see('Something went wrong. Please try again later.');
    await app.press('Add to itinerary');
    await app.see('Added to your trip');
    await app.see('Osteria Lina');
    assert.match(await readDay(page, 3), /8:00\sPM\s+Osteria Lina\s+Dining/);

    await app.press(/^Dining 8 Hawley Avenue/);
    await app.press('Edit');
    await app.fill('Name', 'Anniversary dinner');
    await app.press('Save changes');
    await app.see('Changes saved');
    await app.see('Anniversary dinner');
    assert.match(await readDay(page, 3), /8:00\sPM\s+Anniversary dinner\s+Dining/);
    await app.press(/^Dining Osteria Lina/);
    await app.checkScreen('an activity');
    await app.press('Remove');
    await app.find('Remove this activity?', 'dialog').getByRole('button', { name: 'Remove' }).click();
    await app.see('Removed from your trip');
    await app.seeNoMore('Anniversary dinner');

    await app.press('Import booking');
    await app.fill('Flight number', 'UA 5999');
    await app.press('Continue');
    await app.checkScreen('the day of a flight');
    const departure = new Date(firstDay).toLocaleDateString('en-US', {
      ...dayText,
      month: 'short',
      weekday: undefined,
    });
    await app.press(new RegExp(`${departure}$`));
    await app.see(/^We couldn’t find UA 5999/);
    await app.press('Previous step');
    await app.fill('Flight number', findFlightNumber(await service.now(), firstDay));
    await app.press('Continue');
    await app.press(new RegExp(`${departure}$`));
    await app.press(/San Francisco to Los Angeles/);
    await app.see('Flight added to your trip');
    await app.see('Fly from San Francisco to Los Angeles');

    const download = page.waitForEvent('download');
    await app.press('Add to calendar');
    await app.see('All bookings added to your calendar.');
    const calendar = readFileSync(await (await download).path(), 'utf8');
    assert.ok(calendar.split('BEGIN:VEVENT').length > 3, 'One file holds all bookings');
    await app.press('Hotels', 'tab');
    await app.press('Itinerary', 'tab');
    await app.see('In your calendar');
  },
);
