import assert from 'node:assert/strict';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import type { RideBooking } from '../../local-service/subsystems/rides/bookings.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { distanceKm } from '../../local-service/subsystems/town/geo.ts';
import { getMerchant } from '../../local-service/subsystems/town/merchants.ts';
import { openCheck, pauseKitchen } from '../dining/steps.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

const BOOKINGS = '/lyft/concierge/bookings';

async function dispatch(app: App, action: 'advance' | 'cancel') {
  const response = await fetch(`${app.url}/-/partner/rides/dispatch`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ action }),
  });
  if (!response.ok) throw new Error(`The dispatch desk answered ${response.status}.`);
}

async function readRides(service: ServiceControl) {
  const rides = (await service.world<RideBooking[] | undefined>('rides')) ?? [];
  const books = (await service.world<Record<string, Books>>('books'))[ADA_ID];
  const charges = (books?.entries ?? []).filter(({ category }) => category === 'RIDESHARE');
  return { rides, charged: charges.map(({ totalCents }) => totalCents) };
}

async function chooseHome(app: App) {
  await app.press('Get a ride');
  await app.press(/Where to\?/);
  await app.press(/48 Alder Court/);
  await app.see('Confirm your pickup spot');
}

/** Far beyond the box in which the pickup may be moved. */
async function dragPickup({ page }: App) {
  const box = await page.getByTestId('pickup-pin-sheet').locator('.leaflet-container').boundingBox();
  assert.ok(box);
  await page.mouse.move(box.x + 250, box.y + 200);
  await page.mouse.down();
  await page.mouse.move(box.x + 20, box.y + 190, { steps: 8 });
  await page.mouse.up();
}

journey(
  'A diner moves the pickup, books one car although the answer is lost, pays, and follows the ride',
  async ({ app, service, page }) => {
    await app.signIn();
    await pauseKitchen(app);
    await openCheck(app);
    await chooseHome(app);
    await app.checkScreen('the pickup pin');
    await dragPickup(app);
    await app.press('Confirm pickup');
    await app.see('Choose your car');
    await app.checkScreen('the ride form');
    await app.press(/^Priority/, 'radio');
    const price = await page.getByTestId('lyft-ride-sheet').getByText('Ride total').locator('..').textContent();

    const before = (await readRides(service)).charged.length;
    await service.loseAnswer(BOOKINGS);
    await app.press('Call ride');
    await app.see('Scheduled');
    const { rides, charged } = await readRides(service);
    assert.equal(rides.length, 1);
    const { latitude, longitude } = getMerchant('osteria-lina');
    const moved = rides[0] ? distanceKm(rides[0].pickup, { latitude, longitude }) : 0;
    assert.ok(moved > 0.05 && moved < 0.15, `The pickup was moved by ${moved} km`);
    assert.equal(charged.length, before + 1);
    const cents = charged.at(-1) ?? 0;
    assert.ok(price?.endsWith(`$${(cents / 100).toFixed(2)}`), `${price} is charged as ${cents}`);

    await app.reload();
    await app.see('Scheduled');
    assert.equal(await app.isSeen('Get a ride'), false);

    await app.press(/^Pay \$/);
    await app.see('Thanks for dining at Osteria Lina');
    await app.see('Ride requested');
    await dispatch(app, 'advance');
    await app.see(/^Driver arriving in/);
    await app.checkScreen('the driver on the way');
    await dispatch(app, 'advance');
    await app.see('Your driver has arrived');
    await dispatch(app, 'advance');
    await app.see('Ride in progress');
    await dispatch(app, 'advance');
    await app.see('Your ride was completed');
  },
  { seconds: 240 },
);
