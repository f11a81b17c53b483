/*
 * Links a health card after an empty and a declined attempt, then makes an instant claim while the
 * service's answers are being lost. The claim is sent repeatedly, and the request log, the books
 * and the health records must agree that it counted once. The analytics recorded in the page are
 * searched for purchase details as well.
 */
import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { CLAIM, fillHealthCard, healthOf, newestEntries } from './steps.ts';

journey(
  'A health card is linked, and an instant claim whose answer was lost is still made once',
  async ({ app, service }) => {
    await app.signIn();
    await app.press('Wallet', 'tab');
    // Waiting for each page's label keeps the next press from landing before the pager has moved.
    for (const page of [2, 3, 4]) {
      await app.press('Next page');
      await app.find(new RegExp(`^Page ${page} of`), 'img').waitFor();
    }
    await app.see('$1,284.50');

    await app.press('Link card');
    // The first press opens the form and this one submits it empty, which must not reach the card
    // vault.
    await app.press('Link card');
    await app.see('Please fill in all card details correctly.');
    assert.equal(
      (await service.requests('POST', '/card-vault/:environment/:vaultId/payment/third-party-card')).length,
      0,
    );
    await fillHealthCard(app, '4000000000000002');
    await app.press('Link card');
    await app.see('Your card was declined. Please try another card.');
    await fillHealthCard(app, '4242424242424242');
    await app.press('Link card');
    await app.see('Your FSA/HSA card has been added');
    await app.see('Auto-reimburse instant claims');
    await app.checkScreen('the linked health accounts');

    await app.press('Reimburse $30.48');
    await app.press(/^Instant • \$2\.50/, 'radio');
    await app.see('Total reimbursement');
    // The instant fee comes off the refund: $30.48 less $2.50 leaves $27.98.
    await app.press('Reimburse $27.98');
    await app.see('Agree to the reimbursement terms to continue.');
    await app.press('I agree to the reimbursement terms', 'checkbox');
    // Answers stay lost until clearFaults, so automatic retries can't succeed before the member
    // has seen the notice.
    await service.loseAnswer(CLAIM, { times: 'always' });
    await app.findReady('Reimburse $27.98').dblclick();
    await app.press('Got it');
    await service.clearFaults();
    await app.press('Reimburse $27.98');
    await app.see('Funds were deposited to the original payment method ending in 9910.');
    await app.press('Done');
    await app.see('Reimbursed');

    const sent = await service.requests('POST', CLAIM);
    // Every attempt must carry the same request id, which lets the service tell a repeat from a
    // new claim.
    assert.equal(new Set(sent.map(({ body }) => (body as { requestId: string }).requestId)).size, 1);
    // The health card pays the full 30_48 and the original card gets back 27_98, the fee being the
    // difference.
    assert.deepEqual(await newestEntries(service, ADA_ID, 2), [
      ['HSA/FSA claim: Walgreens', -30_48],
      ['Refund: Walgreens', 27_98],
    ]);
    const tracked: string = await app.page.evaluate('JSON.stringify(globalThis.recordedAnalytics.records())');
    assert.doesNotMatch(tracked, /Pain Relief|First Aid|Walgreens|30\.48|27\.98|4242/);
    const { claims } = await healthOf(service, ADA_ID);
    assert.equal(claims.filter(({ isInstant }) => isInstant).length, 1);
  },
  { phone: { hasTouch: false } },
);
