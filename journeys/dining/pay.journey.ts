import assert from 'node:assert/strict';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openCheck, pauseKitchen, readDining, seeCheck } from './steps.ts';

/** $118.67 and a tip of 22 %, less $15 of credit, 2,000 points worth $11 and $15 of Zelk Cash. */
const TOTAL = 118_67 + 23_98;
const BY_CARD = TOTAL - 15_00 - 11_00 - 15_00;

journey(
  'A member pays a check with a card, credit, points and Zelk Cash, rates it, and can’t pay it again',
  async ({ app, page, service }) => {
    await app.signIn();
    await pauseKitchen(app);
    await app.press(/^Osteria Lina/);
    await seeCheck(app);
    await app.press('22% tip');

    await app.press(/^Points and credit/);
    await app.press(/^\$15\.00 dining credit/, 'checkbox');
    await app.press('Pay with points', 'switch');
    await app.press('Enter points');
    await app.fill('Points to use', '2000');
    await app.see('$11.00 off');
    await app.press('Apply');
    await app.see('$15.00 credit and 2,000 points');
    await app.press('Use Zelk Cash', 'switch');

    await app.press('Pay $101.65');
    await app.see('Thanks for dining at Osteria Lina');
    await app.see('$142.65');
    await app.see('$101.65');
    await app.see('+304');

    const { payments, spent } = await readDining(service);
    assert.equal(payments.length, 1);
    assert.deepEqual(spent, [TOTAL]);
    const entry = (await service.world<Record<string, Books>>('books'))[ADA_ID]?.entries.at(-1);
    assert.deepEqual(entry?.spent, {
      points: 2000,
      zelkCashCents: 15_00,
      credit: { id: 'dining-15', cents: 15_00 },
      card: { id: 2101, cents: BY_CARD },
    });
    assert.equal(entry.received.points, 304);

    await app.press('Your visit: 4 of 5 stars');
    await app.press('Send rating');
    await app.see('Thanks for rating your visit');

    await page.goBack();
    await app.see('Hello, Ada');
    await app.see('Around your home');
    assert.equal(await app.isSeen('At your table'), false);
  },
);

journey('A second press on “Add tip” doesn’t pay the check that lies under it', async ({ app, page, service }) => {
  await app.signIn();
  await pauseKitchen(app);
  await openCheck(app);
  await app.press('Custom tip');
  await app.fill('Tip', '5');
  await app.pressDouble('Add tip');
  await app.seeNoMore('Add tip');
  await page.waitForTimeout(1000);
  assert.deepEqual((await readDining(service)).payments, []);
  await app.press('Pay $123.67');
  await app.see('Thanks for dining at Osteria Lina');
});
