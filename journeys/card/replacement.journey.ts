/*
 * Replaces a stolen card while the answer to the request is lost, and checks that the card is
 * replaced and the fee charged a single time. Both journeys walk the same steps up to the final
 * button and differ in how the member learns the outcome: by trying again, or from the wallet.
 */
import assert from 'node:assert/strict';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { creditAccountOf, entriesOf, openCardPage } from './card.ts';

const REPLACE = '/zelk-card/cards/:cardId/replace';

async function reviewOvernight(app: App) {
  await openCardPage(app);
  await app.press('More');
  await app.press('Replace a lost or stolen card');
  await app.press('Continue');
  await app.press(/^Ada Moreno/, 'radio');
  await app.press('Continue');
  await app.page.getByText('Stolen', { exact: true }).click();
  await app.press('Continue');
  await app.page.getByText('Priority').click();
  await app.press('Continue');
  // Goes back to change Priority to Overnight. The later choice has to win, which the $20.00 on
  // the final button confirms.
  await app.press('Back');
  await app.page.getByText('Overnight').click();
  await app.press('Continue');
}

journey(
  'A card is replaced and charged for once after a lost answer, also if the next one doesn’t name the new card',
  async ({ app, service }) => {
    await reviewOvernight(app);
    await service.fault(REPLACE, { kind: 'lose-answer', status: 502 }, { method: 'POST' });
    await app.press('Replace card for $20.00');
    await app.press('Got it');
    await service.changeAnswer(REPLACE, { newCardId: null }, { method: 'POST' });
    // The double click could send two requests on top of the lost one. One former card id and one
    // fee of 2000 cents show that they count as one replacement.
    await app.findReady('Replace card for $20.00').dblclick();
    await app.see(/the next business day.*We charged \$20\.00/);

    assert.equal((await creditAccountOf(service)).card.formerIds?.length, 1);
    assert.deepEqual(
      (await entriesOf(service, /replacement fee/)).map(({ totalCents }) => totalCents),
      [20_00],
    );
  },
);

journey('The card’s page tells of a replacement that got no answer', async ({ app, service }) => {
  await reviewOvernight(app);
  await service.fault(REPLACE, { kind: 'lose-answer', status: 502 }, { method: 'POST' });
  await app.press('Replace card for $20.00');
  await app.press('Got it');
  await app.open('/wallet');
  await app.see('Your card replacement went through');
  assert.equal((await creditAccountOf(service)).card.formerIds?.length, 1);
});
