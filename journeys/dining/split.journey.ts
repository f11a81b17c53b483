import assert from 'node:assert/strict';
import { ADA_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { PHONE } from '../lib/phone.ts';
import { openCheck, pauseKitchen, readDining } from './steps.ts';

async function splitByItems(app: App) {
  await app.press(/^Split the check/);
  await app.pressDouble('Split check by items');
  await app.see('Tap what you had');
}

journey(
  'Two members split one check by item, and the books show it paid exactly once',
  async ({ app, browser, service }) => {
    const phone = await browser.newContext(PHONE);
    const other = new App(await phone.newPage(), app.url);
    await Promise.all([app.signIn(ADA_ID), other.signIn(CORA_ID)]);
    await pauseKitchen(app);
    await Promise.all([openCheck(app), openCheck(other)]);

    await splitByItems(app);
    await app.press('Continue');
    await app.see('Please select the item(s) you would like to pay for.');
    await app.press(/^Burrata/, 'checkbox');
    await app.press(/^Tagliatelle/, 'checkbox');
    await app.see('Yours');

    await splitByItems(other);
    await other.see('Someone else has this');
    assert.equal(await other.find(/^Burrata/, 'checkbox').isDisabled(), true);
    for (const dish of [/^Whole branzino/, /Barbera/, /^Sparkling/]) await other.press(dish, 'checkbox');
    await other.press('Continue with $67.00 plus tax');
    await other.press(/^Pay \$/);
    await other.see('Thanks for dining at Osteria Lina');
    await other.see('Left for your table');

    await app.see('Paid');
    await app.press('Continue with $42.00 plus tax');
    await app.see('2 items');
    await app.press(/^Pay \$/);
    await app.see('Thanks for dining at Osteria Lina');

    const [ada, cora] = await Promise.all([readDining(service, ADA_ID), readDining(service, CORA_ID)]);
    assert.deepEqual(
      ada.payments.map(({ memberId, itemIds }) => [memberId, itemIds?.length]),
      [
        [CORA_ID, 3],
        [ADA_ID, 2],
      ],
    );
    const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);
    const tips = sum(ada.payments.map(({ tipCents }) => tipCents));
    assert.equal(sum([...ada.spent, ...cora.spent]) - tips, 118_67);
  },
  { seconds: 240 },
);
