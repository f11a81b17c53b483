import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { acceptTerms, findOpenClass, freeSeats, readBookings, readPurchases } from './booking-steps.ts';

journey('A free member-day spot is booked with a card on file and costs nothing', async ({ app, page, service }) => {
  const isFree = ({ openVelloraSpots, hasAddOn }: { openVelloraSpots: number; hasAddOn: boolean }) =>
    openVelloraSpots > 1 && hasAddOn;
  const run = await findOpenClass(service, 'barrys', isFree);
  const opensAt = new Date(`${run.startDateTime.slice(0, 10)}T05:00:00Z`);
  await service.setClock(new Date(opensAt.getTime() + 60_000));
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

  // The one free spot is used up.
  await app.press('Done');
  await app.open('/neighborhood/categories/FITNESS.CATEGORY');
  await app.press("Barry's");
  await app.see('Your benefits at Barry’s');
  assert.equal(await page.getByText('Fitness Vellora').count(), 0);
});
