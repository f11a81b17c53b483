import assert from 'node:assert/strict';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import type { RideBooking } from '../../local-service/subsystems/rides/bookings.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

export const BOOKINGS = '/lyft/concierge/bookings';

export async function dispatch(app: App, action: 'advance' | 'cancel') {
  const response = await fetch(`${app.url}/-/partner/rides/dispatch`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ action }),
  });
  if (!response.ok) throw new Error(`The dispatch desk answered ${response.status}.`);
}

export async function readRides(service: ServiceControl) {
  const rides = (await service.world<RideBooking[] | undefined>('rides')) ?? [];
  const books = (await service.world<Record<string, Books> | null>('books'))?.[ADA_ID];
  const charges = (books?.entries ?? []).filter(({ category }) => category === 'RIDESHARE');
  return { rides, charged: charges.map(({ totalCents }) => totalCents) };
}

export async function chooseHome(app: App) {
  await app.press('Get a ride');
  await app.press(/Where to\?/);
  await app.press(/48 Alder Court/);
  await app.see('Confirm your pickup spot');
}

/** Far beyond the box in which the pickup may be moved. */
export async function dragPickup({ page }: App) {
  const box = await page.getByTestId('pickup-pin-sheet').locator('.leaflet-container').boundingBox();
  assert.ok(box);
  await page.mouse.move(box.x + 250, box.y + 200);
  await page.mouse.down();
  await page.mouse.move(box.x + 20, box.y + 190, { steps: 8 });
  await page.mouse.up();
}
