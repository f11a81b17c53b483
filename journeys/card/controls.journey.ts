/*
 * Operates an existing card: activation, freezing, replacement, a new virtual number, alerts, the
 * phone's wallet and the set-up series. Tests first bring a member to the card page or a single
 * step, make the change on screen, then read the account again to see that it was stored once.
 * Refused and lost answers are set before the press they should meet. Where numbers or the PIN are
 * involved, the log is searched at the end to see that they weren't written down.
 */
import assert from 'node:assert/strict';
import { cardNumberOf, securityCodeOf } from '../../local-service/subsystems/card/secrets.ts';
import { CORA_ID, ELI_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { addPurchases, creditAccountOf, entriesOf, openCardPage } from './card.ts';

/**
 * Selects the earlier code before typing, because the field may still hold the wrong one from the
 * last attempt.
 */
async function submitCode(app: App, code: string) {
  await app.page.getByTestId('vault-cvc').click();
  await app.page.keyboard.press('ControlOrMeta+A');
  await app.page.keyboard.type(code);
  await app.press('Activate card');
}

journey('A new card is activated with its security code, after a wrong one', async ({ app, service }) => {
  await addPurchases(app, ELI_ID, 0);
  await openCardPage(app, ELI_ID);
  const code = securityCodeOf((await creditAccountOf(service, ELI_ID)).card.cardId);
  await app.press('Activate');
  await app.press('Enter CVC instead');
  // Picks a code that is sure to be wrong: 000, or 001 if 000 happens to be the right one.
  await submitCode(app, code === '000' ? '001' : '000');
  await app.see('Invalid CVC. Please try again.');
  // The stored card is checked after the wrong code, too, since the message alone wouldn't show
  // that the card was left as it was.
  assert.equal((await creditAccountOf(service, ELI_ID)).card.isActivated, false);
  await submitCode(app, code);
  await app.see('Your card is active');
  await app.press('Done');
  await app.seeNoMore('Got your new card?');
  assert.equal((await creditAccountOf(service, ELI_ID)).card.isActivated, true);
});

journey('A lost card is frozen and replaced, and the new one is activated by a tap', async ({ app, service }) => {
  await openCardPage(app);
  // The first press is refused and must end in a message. The next one succeeds in the service but
  // loses its answer, and the app must still show the card as frozen.
  await service.refuse('/zelk-card/cards/:cardId/freeze', { status: 409, code: 'NOT_NOW' });
  await app.press('Freeze');
  await app.see('We couldn’t freeze your card. Please try again.');
  const autopay = { id: 'autopay', title: 'Rent autopay', payee: 'Alder Court', date: '2027-02-01', cardId: 2101 };
  // Two payments that differ in title and card. Only the one on card 2101 belongs in the notice;
  // the pattern ends right after its date, so listing the other one behind it would fail.
  await service.changeAnswer('/payment/scheduled', { payments: [autopay, { ...autopay, title: 'Other', cardId: 1 }] });
  await service.fault('/zelk-card/cards/:cardId/freeze', { kind: 'lose-answer', status: 502 });
  await app.press('Freeze');
  await app.see(/^Your card is frozen.* Rent autopay to Alder Court · Next on February 1$/);
  await app.press('Close');

  await app.press('More');
  await app.press('Replace a lost or stolen card');
  await app.press('Continue');
  await app.press(/^Ada Moreno/, 'radio');
  await app.press('Continue');
  await app.page.getByText('Lost', { exact: true }).click();
  await app.press('Continue');
  await app.page.getByText('Priority').click();
  await app.press('Continue');
  await app.press('Replace card for $10.00');
  await app.see(/We charged \$10\.00 to your account/);
  await app.press('Done');
  await app.press('Back');

  // The replacement has to be activated like any new card, although the old one was active.
  await app.press('Activate');
  await app.press('Tap to activate');
  await app.press(/^Ada Moreno/);
  await app.see('Your card is active');
  const { card } = await creditAccountOf(service);
  // The same card entry lives on with a new number: it is active again, no longer frozen, and
  // keeps one former id for the single replacement.
  assert.deepEqual([card.isActivated, card.cardStatus, card.formerIds?.length], [true, 'ACTIVE', 1]);
  // One fee of 1,000 cents matches the $10.00 shown on the button.
  assert.deepEqual(
    (await entriesOf(service, /replacement fee/)).map(({ totalCents }) => totalCents),
    [10_00],
  );
});

journey('The virtual number is copied and regenerated once, and leaves no trace', async ({ app, service, page }) => {
  // Allowed beforehand so that the copied number can be read back from the clipboard below.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await openCardPage(app);
  await app.press('Details');
  await service.refuse('/zelk-card/cards/:cardId/replace', { status: 409, code: 'NOT_NOW' });
  await app.press(/^Get a new number/);
  await app.press('Regenerate number');
  await app.see("We're unable to regenerate your virtual card at this time");
  // Half a second of delay lets the second click arrive during the first request. One former id at
  // the end means that the number was replaced once, and that the refused attempt changed nothing.
  await service.delay('/zelk-card/cards/:cardId/replace', 500);
  await app.findReady('Regenerate number').dblclick();
  await app.see('Your virtual card number has been regenerated');
  await app.press('Copy number');
  await app.see('Card number copied');

  const { card } = await creditAccountOf(service);
  // Worked out after the replacement, so it is the new number that the clipboard must hold.
  const number = cardNumberOf(card);
  assert.equal(card.formerIds?.length, 1);
  assert.equal(await page.evaluate('navigator.clipboard.readText()'), number);
  const inPage = await page.evaluate(
    '[document.documentElement.outerHTML, JSON.stringify(localStorage), JSON.stringify(recordedAnalytics.records())].join()',
  );
  // Spaces are taken out before the search, as a number shown in groups of four would otherwise be
  // missed. The page's markup, its storage, the recorded events, the log and the stored card are
  // all searched.
  assert.ok(
    !JSON.stringify([inPage, await service.log(), card])
      .replaceAll(' ', '')
      .includes(number),
  );
});

journey('An alert is changed, and the card is added to the phone’s wallet', async ({ app, service, page }) => {
  await openCardPage(app);
  await app.press('More');
  await app.press('Notifications');
  await app.press(/^Large purchases/);
  await app.press('Get this alert', 'switch');
  // With the alert switched off, its amount mustn't be editable. The switch is then pressed again
  // so that 250 can be filled in.
  assert.equal(await page.getByLabel('Purchases over').isEditable(), false);
  await app.press('Get this alert', 'switch');
  await app.fill('Purchases over', '250');
  await app.press('Save');
  await app.see('Successfully updated');
  assert.equal((await creditAccountOf(service)).card.alerts['large-purchase']?.customFields?.threshold?.value, 250);

  await app.press('Close');
  await app.press('Add to wallet');
  await app.press('Text me a code');
  await app.see(/Enter the code we sent/);
  // The code is taken from the newest message. If none was sent, an empty text is filled in and
  // the card isn't confirmed.
  await page.getByRole('textbox').fill((await service.world<{ code: string }[]>('messages')).at(-1)?.code ?? '');
  await app.press('Add card');
  await app.see('Your card was added to your wallet');
});

journey('The set-up series goes from the PIN to the earn option', async ({ app, service, page }) => {
  await openCardPage(app, CORA_ID);
  await app.press(/^Finish setting up your card/);
  // The PIN is set on pages inside a frame, which the page's own lookups don't reach, so the
  // fields are found through the frame.
  const issuer = page.frameLocator('iframe');
  await issuer.getByLabel('New PIN').fill('8264');
  await issuer.getByLabel('Confirm PIN').fill('8264');
  await issuer.getByRole('button', { name: 'Save PIN' }).click();
  await issuer.getByRole('button', { name: 'Done' }).click();
  await app.press(/Change account$/);
  // A Zelk Card mustn't be among the choices for paying this bill.
  assert.equal(await page.getByTestId('method-selector').getByRole('radio', { name: /Zelk/ }).count(), 0);
  await app.press('Continue');
  await app.press('Confirm');
  await app.press('No thanks');
  await app.press('Metro Bikes');
  await app.press('Update card');
  await app.see('Your card is on file');
  await app.press('Continue');
  await page.getByTestId('card-earn-option').getByText('Housing rewards').click();
  await app.press('Continue');
  await app.press('Confirm');
  await app.see('Card balance');
  await app.seeNoMore('Finish setting up your card');
  // The issuer's pages were steps of the browser's history, too.
  await app.arriveAt('/wallet');

  await app.see('Housing rewards start next statement');
  // The choice is stored as the next option, in line with the screen saying that it starts with
  // the next statement.
  assert.equal((await creditAccountOf(service, CORA_ID)).account.nextEarnOption?.value, 'HOUSING_ONLY');
  // Searched for with its quotes, so only a whole text value of 8264 counts. The same digits
  // inside a longer number or id don't fail the test.
  assert.ok(!JSON.stringify(await service.log()).includes('"8264"'));
});

journey('The bank account step isn’t recorded until an account is chosen', async ({ app, service }) => {
  await addPurchases(app, ELI_ID, 0);
  await app.signIn(ELI_ID);
  await app.open('/wallet/card/bank-account');
  await app.press('Confirm');
  await app.see('Please select a bank account.');
  // Pressing Confirm without a choice must show the message and leave the list of completed steps
  // empty. The member starts with a new card, so the list has nothing in it from earlier.
  assert.deepEqual((await creditAccountOf(service, ELI_ID)).card.userActions, []);
});
