import assert from 'node:assert/strict';
import { DAY_MS } from '../../local-service/kit/clock.ts';
import { STUDIOS, scheduleOf } from '../../local-service/subsystems/fitness/schedule.ts';
import { journey } from '../lib/journey.ts';
import { acceptTerms, freeSeats, readBookings, readPurchases } from './booking-steps.ts';

journey('A free member-day spot is booked with a card on file and costs nothing', async ({ app, page, service }) => {
  const today = await service.now();
  // The member day is the first of a month.
  const opensAt = Date.UTC(today.getUTCFullYear(), today.getUTCMonth() + 1, 1, 5);
  const run = STUDIOS.filter(({ brand }) => brand === 'barrys')
    .flatMap((studio) => scheduleOf(studio, opensAt, opensAt + DAY_MS))
    .find(({ openVelloraSpots, hasAddOn }) => openVelloraSpots > 1 && hasAddOn);
  assert(run);
  await service.setClock(new Date(opensAt + 60_000));
  // The service's own checkout takes over where a class is paid for.
  await page.request.put(`${app.url}/-/flags/api/admin/flags/fitness.checkout-session`, { data: { enabled: true } });
  await app.signIn();
  await app.open('/neighborhood/categories/FITNESS.CATEGORY');
  await app.press("Barry's");
  await app.press(/^Fitness Vellora/);
  const row = page.getByTestId(`class-${run.zelkClassId}`);
  await row.waitFor();
  await app.checkScreen('the free classes of a brand');
  await row.getByRole('button', { name: /^Book/ }).click();
  await freeSeats(app).first().click();
  await app.press('Continue');
  await page.getByRole('checkbox', { name: /shake/ }).first().click();
  await app.press('Continue');
  await acceptTerms(app);
  await app.press('Book for free');
  await app.see('You’re booked');
  const [booking] = await readBookings(service);
  assert.deepEqual([booking?.isVelloraSeat, booking?.payment.cardCents], [true, 0]);
  assert.deepEqual(await readPurchases(service), []);
  assert.deepEqual(await service.requests('POST', '/fitness/checkout-sessions'), []);

  // The one free spot is used up.
  await app.press('Done');
  await app.open('/neighborhood/categories/FITNESS.CATEGORY');
  await app.press("Barry's");
  await app.see('Your benefits at Barry’s');
  assert.equal(await page.getByText('Fitness Vellora').count(), 0);
});
