import assert from 'node:assert/strict';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { agreeToTransfer, openPartners, spentAtPartners, startLinking } from './steps.ts';

journey('A status match is requested, or activated with a transfer', async ({ app, page, service }) => {
  await app.open('/rewards/status-match/flying-blue');
  await app.see('Log in to activate');

  await openPartners(app, CORA_ID);
  await app.press(/^Status match/);
  await app.press(/^Flying Blue Silver/);
  await app.press('Activate for complimentary status');
  await app.press('I agree to the status match terms', 'checkbox');
  await service.refuse('/point-transfer/status-match/requests', { status: 503, code: 'DOWN' });
  await app.press('Activate');
  await app.see('An error occurred while requesting status match. Please try again.');
  await app.press('Activate');
  await app.see('Benefit request received');
  await app.see('Flying Blue confirms your Silver status.');
  await app.press('Done');
  await app.see('Hello, Cora');

  await app.open('/rewards/status-match/flying-blue');
  await app.see('We’ve received your request and will confirm via email when this has been processed.');

  await app.open('/rewards/status-match/all-accor');
  await startLinking(app, 'Link account to activate');
  await app.fill('Account number', '30810312');
  await page.keyboard.press('Enter');
  await app.press('Activate for complimentary status');
  await app.fill('Points to transfer', '4000');
  await agreeToTransfer(app);
  await app.see('Transfer at least 5,000 points.');
  await app.fill('Points to transfer', '6000');
  await app.see('4,000 points');
  await app.press('Transfer 6,000 points');
  await app.see('Benefit request received');
  assert.deepEqual(await spentAtPartners(service, CORA_ID), [['Transfer to ALL Accor', { points: 6000 }]]);

  await service.setClock(new Date((await service.now()).getTime() + 3 * 60_000));
  await app.open('/rewards/status-match/all-accor');
  await app.see('You’re ALL Accor Gold');
});
