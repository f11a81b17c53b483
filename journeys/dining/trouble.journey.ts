import assert from 'node:assert/strict';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { PHONE } from '../lib/phone.ts';
import { bringDish, openCheck, pauseKitchen, readDining, seeCheck } from './steps.ts';

const CHECK = '/public/pos/orders/:orderId/checks/:checkId';
const PAYMENT = '/pos/order/:orderId/check/:checkId/payment';

journey(
  'A changed check isn’t paid unseen, a lost answer pays once, a locked split stays, and a reload finds the receipt',
  async ({ app, browser, service }) => {
    await app.signIn();
    await openCheck(app);
    // The dish arrives after the press, and before the payment leaves.
    await service.delay(CHECK, 1500);
    await app.press(/^Pay \$/);
    await bringDish(app);
    await app.see('Your check just changed. Please review it before you pay.');
    await app.press('Got it');
    await app.see('Tiramisu');
    assert.deepEqual(await service.requests('POST', PAYMENT), []);

    await app.press(/^Split the check/);
    await app.press('Split check by person');
    await app.press('Continue with $65.87');
    await app.see('1 of 2 shares');
    await service.loseAnswer(PAYMENT);
    await app.press(/^Pay \$/);
    await app.see('Thanks for dining at Osteria Lina');
    assert.equal((await readDining(service)).payments.length, 1);
    const requests = await service.requests('POST', PAYMENT);
    assert.equal(new Set(requests.map(({ body }) => (body as { requestId: string }).requestId)).size, 1);

    await app.press('Done');
    await openCheck(app);
    await app.see('You’ve paid your share');

    const phone = await browser.newContext(PHONE);
    const other = new App(await phone.newPage(), app.url);
    await other.signIn(CORA_ID);
    await openCheck(other);
    await other.press(/^Split the check/);
    await other.press('Split check by items');
    await other.press(/^Burrata/, 'checkbox');
    await other.press(/^Continue with/);
    await other.see('Split payment has been locked, split by item is not an option.');
    // The first one leads back to the ways to split.
    await other.page.keyboard.press('Escape');
    await other.see('By person');
    await other.page.keyboard.press('Escape');
    await service.delay(PAYMENT, 2000);
    const sent = other.page.waitForRequest(
      (request) => request.method() === 'POST' && /\/payment$/.test(request.url()),
    );
    await other.press(/^Pay \$/);
    await sent;
    await other.reload();
    await other.see('Thanks for dining at Osteria Lina');

    await app.see("Your bill has already been paid. You can get up and go when you're ready.");
    await app.see(/There’s nothing left for you to pay/);
    assert.equal((await readDining(service)).payments.length, 2);
  },
  { seconds: 240 },
);

journey('Points that couldn’t be valued aren’t shown as $0.00', async ({ app, service }) => {
  await app.signIn();
  await service.refuse('/loyalty/points/conversion', { status: 500, code: 'INTERNAL_ERROR' }, { times: 'always' });
  await openCheck(app);
  await app.see('Choose what to use on this check');
});

journey('A payment that was lost at first is found once the member is back, and isn’t made twice', async (tools) => {
  const { app, service } = tools;
  await app.signIn();
  await pauseKitchen(app);
  await app.press(/Your check is open/);
  await seeCheck(app);
  await app.press(/^Split the check/);
  await app.press('Split check with custom amounts');
  await app.fill('Your share, before tip', '6.84');
  await app.press('Use this amount');
  await service.fault(PAYMENT, { kind: 'lose-answer', status: 504 }, { method: 'POST', times: 'always' });
  await service.hold(`${PAYMENT}/:requestId`);
  await app.press(/^Pay \$/);
  await app.see('This may still be going through');
  await app.press('Got it');
  // The look-up ends when nobody is there to see the receipt.
  await app.press('Back');
  await app.see('You’ve paid your share');
  const found = app.page.waitForResponse((response) => /\/payment\/[^/]+$/.test(response.url()));
  await service.clearFaults();
  await found;

  await app.press(/You’ve paid your share/);
  await app.read('Thanks for dining at Osteria Lina');
  await app.see('$8.10');
  assert.equal((await readDining(service)).payments.length, 1);

  // A receipt that was closed doesn't come back.
  await app.press('Done');
  await openCheck(app);
});

journey('Whoever leaves before their payment is refused hears that the check isn’t paid', async (tools) => {
  const { app, page, service } = tools;
  await app.signIn();
  await pauseKitchen(app);
  await app.press(/Your check is open/);
  await seeCheck(app);
  // A refusal can't be delayed by the service.
  await page.route(/\/payment$/, async (route) => {
    await page.waitForTimeout(1500);
    await route.continue();
  });
  await service.refuse(PAYMENT, { status: 402, code: 'CARD_DECLINED' }, { times: 'always' });
  const sent = page.waitForRequest((request) => request.url().endsWith('/payment'));
  await app.press(/^Pay \$/);
  await sent;
  await app.press('Back');
  await app.see('Your check at Osteria Lina isn’t paid');
  assert.deepEqual((await readDining(service)).payments, []);
});

journey('The home feed shows what a check has come to while the member was on another tab', async ({ app }) => {
  await app.signIn();
  await pauseKitchen(app);
  await app.see('Your check is open · $118.67');
  await app.press('Travel', 'tab');
  await app.see('Search flights');
  await bringDish(app);
  await app.press('For you', 'tab');
  await app.see('Your check is open · $131.74');
});
