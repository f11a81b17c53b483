/*
 * Two journeys get a member a matching status at a partner, either by a plain request or by a
 * transfer of points. Each goes from the offer, through linking and agreeing to the terms where
 * needed, to a confirmation. The service's records then show what was sent and what was spent.
 * Faults check that a refused request can be repeated, and that a lost response isn't taken for a
 * failure.
 */
import assert from 'node:assert/strict';
import type { Message } from '../../local-service/subsystems/identity/messages.ts';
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
  // The swipe also works with the Enter key. This first try is refused, and the second one below
  // uses the mouse.
  await app.findReady('Swipe to activate').press('Enter');
  await app.see('An error occurred while requesting status match. Please try again.');
  await page.getByTestId('swipe-thumb').hover();
  await page.mouse.down();
  // The thumb is dragged sideways at its own height, in 12 small moves, so that the page sees a
  // movement and not one jump. If the thumb has no box, the height falls back to 0.
  await page.mouse.move(385, (await page.getByTestId('swipe-thumb').boundingBox())?.y ?? 0, { steps: 12 });
  await page.mouse.up();
  await app.see('Benefit request received');
  await app.see('Flying Blue confirms your Silver status.');
  await app.press('Done');
  await app.see('Hello, Cora');

  await app.open('/rewards/status-match/flying-blue');
  // The offer opened again shows the request as pending and doesn't start a new one.
  await app.see('We’ve received your request and will confirm via email when this has been processed.');

  await app.open('/rewards/status-match/all-accor');
  await startLinking(app, 'Link account to activate');
  await app.fill('Account number', '30810312');
  await page.keyboard.press('Enter');
  await app.press('Activate for complimentary status');
  await app.see('You can match once with each partner.');
  await app.fill('Points to transfer', '4000');
  await agreeToTransfer(app);
  // 4,000 points are below the minimum of 5,000, so nothing is transferred. The 6,000 entered next
  // are enough.
  await app.see('Transfer at least 5,000 points.');
  await app.fill('Points to transfer', '6000');
  await app.see('4,000 points');
  await app.press('Transfer 6,000 points');
  await app.see('Benefit request received');
  // The list holds one entry, so the try with too few points left no trace in the books.
  assert.deepEqual(await spentAtPartners(service, CORA_ID), [['Transfer to ALL Accor', { points: 6000 }]]);

  // The partner's answer takes time, so the clock moves on by 3 minutes, or 180,000 milliseconds,
  // before the status is looked up.
  await service.setClock(new Date((await service.now()).getTime() + 3 * 60_000));
  await app.open('/rewards/status-match/all-accor');
  await app.see('You’re ALL Accor Gold');
  const emails = await service.world<Message[]>('messages');
  // Exactly one message tells of the active status: none would leave the member without news, and
  // two would repeat it.
  assert.equal(emails.filter(({ text }) => text.includes('ALL Accor Gold status is active')).length, 1);
});

journey(
  'Of two matches the chosen one is requested, and a link can’t fake a request',
  async ({ app, page, service }) => {
    await app.signIn(CORA_ID);
    // The address alone asks for the confirmation screen, text included. As no request was made,
    // the app shows the choice of matches.
    await app.open('/rewards/status-match/all-accor/done?confirmationText=Hello');
    await app.see('Select your status match');
    assert.equal(await app.isSeen('Benefit request received'), false);

    // The match has to be exact, or longer texts that contain the same words would be found as
    // well.
    await page.getByText('ALL Accor Silver', { exact: true }).click();
    await app.see('Get ALL Accor Silver');
    await startLinking(app, 'Link account to activate');
    await app.fill('Account number', '30810312');
    await page.keyboard.press('Enter');
    await app.press('Activate for complimentary status');
    await app.see('Request ALL Accor Silver');
    // The chosen match has to survive the reload, which the configID in the request below
    // confirms.
    await app.reload();
    await app.press('I agree to the status match terms', 'checkbox');
    // A lost response is no failed request.
    await service.fault('/point-transfer/status-match/requests', { kind: 'lose-answer', status: 504 });
    await app.findReady('Swipe to activate').press('Enter');
    await app.see('ALL Accor confirms your Silver status.');
    await app.reload();
    await app.see('Benefit request received');
    const sent = await service.requests('POST', '/point-transfer/status-match/requests');
    // One request in the list means that neither the lost response nor the reload sent it again.
    assert.deepEqual(
      sent.map(({ body }) => body),
      [{ lpId: '2598', configID: 3 }],
    );
    // This match was only requested, so no points were spent on it.
    assert.deepEqual(await spentAtPartners(service, CORA_ID), []);
  },
);
