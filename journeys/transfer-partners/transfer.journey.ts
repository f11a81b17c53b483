/*
 * Drives point transfers through the app and checks them against the service: lost answers, a
 * failed fraud check, a bonus upgrade and a maintenance notice. A fault, flag or stored outcome is
 * set before the step that should meet it, because set later it would miss its request. The screen
 * shows what the member is told; the request log and the books then show whether points or cash
 * really moved.
 */
import assert from 'node:assert/strict';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { agreeToTransfer, EXCHANGE, openPartners, spentAtPartners } from './steps.ts';

const UPGRADE = '/point-transfer/loyalty-partner/:lpId/upgrade';

journey('A transfer moves the points once, whatever happens to its response', async ({ app, page, service }) => {
  await openPartners(app);
  // The lookahead passes over “Transfer to partners”, so that first() lands on a partner and not
  // on the way into this list.
  const first = app.find(/^Transfer to (?!partners)/).first();
  assert.equal(await first.getAttribute('aria-label'), 'Transfer to Aeroplan');
  await first.click();
  await agreeToTransfer(app);

  // 500 is below the minimum and no multiple of 1,000 either, so the minimum has to be the message
  // that wins. 1,500 breaks the increment alone, and 900,000 breaks only the balance.
  for (const [amount, message] of [
    ['500', 'Transfer at least 1,000 points.'],
    ['1500', 'Transfer points in increments of 1,000.'],
    ['900000', 'You have 24,180 points available.'],
  ] as const) {
    await app.fill('Points to transfer', amount);
    await page.keyboard.press('Tab');
    await app.see(message);
    assert(await app.find('Transfer points').isDisabled());
  }

  await app.press('5,000');
  await service.refuse(EXCHANGE, { status: 409, code: 'TRANSFER_IN_PROGRESS' });
  await app.press('Transfer 5,000 points');
  await app.see('Another transfer is still in progress.');
  await app.press('OK');
  // The refused attempt is in the log too and is part of the total checked further down.
  assert.equal((await service.requests('POST', EXCHANGE)).length, 1);

  await service.loseAnswer(EXCHANGE, { times: 3 });
  await app.findReady('Transfer 5,000 points').dblclick();
  await app.see('Transfer complete');
  await app.reload();
  await app.see('Account 318442097');
  const sent = await service.requests('POST', EXCHANGE);
  // One refused request from before, three whose answers were lost and one that was answered make
  // five. The double click must not add a sixth, and the books below must still hold a single
  // transfer.
  assert.equal(sent.length, 5);
  assert.deepEqual(await spentAtPartners(service), [['Transfer to Air Canada Aeroplan', { points: 5000 }]]);
  await app.press('Done');
  // 24,180 less the 5,000 that were sent, taken off once.
  await app.see(/19,180/);
});

journey('A failed fraud check sends nothing and says so', async ({ app, page, service }) => {
  await app.signIn();
  // Local storage belongs to the origin, so the app has to be loaded before this, and the transfer
  // page is opened after it.
  await page.evaluate(() => localStorage.setItem('zelk\\fingerprint.outcome', 'fail'));
  await app.open('/rewards/transfer/aeroplan/points');
  await agreeToTransfer(app);
  await app.press('Transfer 1,000 points');
  await app.see('No points were moved.');
  assert.deepEqual(await service.requests('POST', EXCHANGE), []);
});

journey('Zelk Cash buys a higher bonus, and the next transfer gets it', async ({ app, service }) => {
  await openPartners(app, CORA_ID);
  await app.press(/^Flying Blue/);
  await app.press(/^Upgrade to 100%/);
  await app.see('raise your Flying Blue transfer bonus to 100%');
  await app.checkScreen('upgrade sheet');
  await service.refuse(UPGRADE, { status: 422, code: 'NO' }, { method: 'POST' });
  await app.press('Upgrade');
  await app.see('Something went wrong. Please try again later.');
  // No answer to the upgrade gets through, however often it is sent. The app can't learn from its
  // own request that the upgrade was made and has to find out another way once the faults are
  // cleared.
  await service.loseAnswer(UPGRADE, { method: 'POST', times: 'always' });
  await app.press('Upgrade');
  await app.press('Got it');
  await service.clearFaults();
  await app.see('Your upgrade went through');
  await app.see('Upgraded to 100%');

  await app.press('Transfer points');
  // With a bonus of 100%, 1,000 points become 2,000 miles.
  await app.see('2,000 miles');
  await agreeToTransfer(app);
  // The answer may name the transfer alone.
  const fields = { status: null, lpId: null, amount: null, receivedAmount: null, accountNumber: null };
  // With receivedAmount empty, the 2,000 expected below can't come from this answer.
  await service.changeAnswer(EXCHANGE, fields);
  await app.press('Transfer 1,000 points');
  await app.see('Transfer submitted');
  await app.see('2,000');
  await app.press('Done');
  await app.see('9,820');
  // The upgrade is paid in cash, 25_00 cents or $25.00, and the transfer in points. The refused
  // first attempt at the upgrade must leave no entry.
  assert.deepEqual(await spentAtPartners(service, CORA_ID), [
    ['Flying Blue transfer bonus upgrade', { zelkCashCents: 25_00 }],
    ['Transfer to Air France/KLM Flying Blue', { points: 1000 }],
  ]);
});

journey('A maintenance notice shows at the partners it is meant for', async ({ app }) => {
  // The payload carries its value as text, so the notice is turned into JSON here and once more as
  // part of the body.
  const value = JSON.stringify({ direct: { message: 'Transfers are delayed tonight.' } });
  await fetch(`${app.url}/-/flags/api/admin/flags/loyaltyTransferPartnerMaintenance`, {
    method: 'PUT',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ enabled: true, variant: { name: 'on', enabled: true, payload: { type: 'json', value } } }),
  });
  await app.open('/rewards/transfer');
  await app.press(/^United/);
  await app.see('Transfers are delayed tonight.');
  await app.goBack();
  await app.press(/^Alaska/);
  // Waiting for Alaska's own page first keeps the next check from passing merely because nothing
  // has loaded yet.
  await app.see('Alaska points');
  assert.equal(await app.isSeen('Transfers are delayed tonight.'), false);
});
