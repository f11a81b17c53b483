import assert from 'node:assert/strict';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openRewards, redemptionsInBooks } from './steps.ts';

const GRUBHUB = '/benefits/grubhub/promo-codes';
const CODE = /^ZELK-\w{8}$/;

journey('A promo code survives a reload, and next month it can be bought again', async ({ app, page, service }) => {
  // Next month has to be in the same year, or the Zelk Cash would have expired.
  await service.setClock('2027-03-10T17:00:00Z');
  await app.signIn(CORA_ID);
  await openRewards(app, 'Credits');
  await app.press('Redeem: $10 GrubHub credit');

  const isGrubHub = (url: URL) => url.pathname.endsWith(GRUBHUB);
  await page.route(isGrubHub, (route) => route.fulfill({ json: { id: 'failed', status: 'FAILED' } }), { times: 1 });
  await app.press('Redeem $10.00');
  await app.see('Failed to redeem. Please try again.');

  await service.loseAnswer(GRUBHUB, { method: 'POST', times: 'always' });
  await app.press('Redeem $10.00');
  while ((await redemptionsInBooks(service, CORA_ID)).length === 0) await page.waitForTimeout(100);
  await app.reload();
  await service.clearFaults();
  await app.read('Your redemption went through');
  await app.press(/^\$10 GrubHub credit/);
  const firstCode = await page.getByText(CODE).innerText();
  await app.press('Done');

  // Redeeming another credit reloads the list while the old code is still held.
  const now = await service.now();
  await service.setClock(new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() + 1, 1, 12)));
  // Whatever a status that the app doesn't know means, the redemption was carried out.
  await service.changeAnswer('/loyalty/zelk-cash/benefits/:itemId/redemptions', { status: 'SENT' });
  await app.press('Redeem: $5 Lyft credit');
  await app.press('Redeem $5.00');
  await app.see('Successfully redeemed!');
  await app.seeNoMore('Successfully redeemed!');
  await app.press('Redeem: $10 GrubHub credit');
  await app.press('Redeem $10.00');
  assert.notEqual(await page.getByText(CODE).innerText(), firstCode);

  assert.deepEqual(await redemptionsInBooks(service, CORA_ID), [
    ['$10 GrubHub credit', 10_00],
    ['$5 Lyft credit', 5_00],
    ['$10 GrubHub credit', 10_00],
  ]);
});
