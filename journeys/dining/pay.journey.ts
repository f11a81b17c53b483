import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { openCheck, pauseKitchen, readDining } from './steps.ts';

journey('A member pays a check from For you, and it can’t be paid again', async ({ app, page, service }) => {
  await app.signIn();
  await pauseKitchen(app);
  await openCheck(app);
  await app.press('22% tip');
  await app.press(/^Pay \$/);
  await app.see('Thanks for dining at Osteria Lina');
  await app.see('••••0087');

  const { payments, spent } = await readDining(service);
  assert.equal(payments.length, 1);
  assert.deepEqual(spent, [118_67 + 23_98]);

  await app.press('Your visit: 4 of 5 stars');
  await app.press('Send rating');
  await app.see('Thanks for rating your visit');

  await page.goBack();
  await app.see('Hello, Ada');
  await app.see('Sora Table');
  assert.equal(await app.isSeen(/Your check is open/), false);
});
