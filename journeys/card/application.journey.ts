/*
 * Takes applications from the choice of a card to an account in the service, including a full
 * first use with activation and a bill payment, a counteroffer and the detour through the website.
 * The helpers fill in the form; the tests then compare what the screen says with the stored
 * account, the books and the list of requests. Accepting an offer is what creates the account, so
 * the account is read only after that. Slow and lost answers are set up just before the acceptance
 * to show that it counts once.
 */
import assert from 'node:assert/strict';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import { securityCodeOf } from '../../local-service/subsystems/card/secrets.ts';
import { BEN_ID, ELI_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { confirmDetailsAndSubmit, enterFinances, openSelector, submitTerms } from './apply.ts';
import { creditAccountOf } from './card.ts';

const APPLICATION = '/zelk-card/applications/:applicationId';

journey('A new member goes from no card to an activated one and a paid bill', async ({ app, service, page }) => {
  await openSelector(app, ELI_ID);
  // The box is null when the element isn't visible, hence the assertion before its numbers are
  // used. The drag then runs 200 pixels to the left, from x + 260 to x + 60, to bring another card
  // into view.
  const hero = await page.getByTestId('tier-hero').boundingBox();
  assert.ok(hero);
  await page.mouse.move(hero.x + 260, hero.y + 80);
  await page.mouse.down();
  await page.mouse.move(hero.x + 60, hero.y + 84, { steps: 10 });
  await page.mouse.up();
  await app.press('Apply for Vantor');
  await app.press(/^Mirror/, 'radio');
  await app.press('Continue');

  // These last four digits make the form ask for the full number. The number field must start
  // empty, while the income typed before is kept and shown as $120,000.
  await enterFinances(app, { ssn: '0000' });
  await app.see(/Please enter your full Social Security number/);
  assert.equal(await page.getByLabel('Social Security number').inputValue(), '');
  assert.equal(await page.getByLabel('Total annual income').inputValue(), '$120,000');
  // A number easy to recognise, ending in the same 0000. The end of the test searches for it in
  // everything that was recorded.
  await app.fill('Social Security number', '123450000');
  await app.press('Continue');

  await app.press(/^Date of birth/);
  // The digits are typed without separators. The first date is refused for age and the dialog
  // stays open, so the second can be typed over it.
  await page.getByRole('textbox', { name: 'Date of birth' }).fill('01012020');
  await app.press('Save');
  await app.see('You must be at least 18 years old.');
  await page.getByRole('textbox', { name: 'Date of birth' }).fill('07082000');
  await app.press('Save');
  await app.seeNoMore('Edit date of birth');
  await app.press('Continue');
  await app.fill('Find your address', '48 Alder');
  await app.press(/^48 Alder/);
  await app.see('Your home address');
  // The postal code is filled in some time after the suggestion is pressed. Saving before that
  // would store an address without its 11201.
  await page.waitForFunction('document.querySelector("[autocomplete=postal-code]").value !== ""');
  await app.press('Save address');
  await app.see(/48 Alder Court, Brooklyn, NY 11201/);
  await app.press('Continue');
  // Pressed once with both boxes unticked, to get the reminder. submitTerms() then ticks them and
  // presses again.
  await app.press('See my offer');
  await app.see('Please check both boxes to continue.');
  await submitTerms(app);

  await app.see('You’re approved!');
  await app.checkScreen('approved');
  // With the answer held back for 400 ms, the second click of the double click comes while the
  // first acceptance is still under way.
  await service.delay(`${APPLICATION}/accept`, 400);
  await app.findReady('Accept offer').dblclick();
  await app.press('Go to my card');
  await app.see('Card balance');
  await app.seeNoMore(/^Earn even more rewards/);
  await app.goBack();
  await app.see('Hello, Eli');
  await app.press('Wallet', 'tab');
  // Read before activation because the card's id is needed to work out its security code. The
  // product and design checked further down come from this same reading.
  const { card } = await creditAccountOf(service, ELI_ID);
  await app.press('Activate');
  await app.press('Enter CVC instead');
  await page.getByTestId('vault-cvc').click();
  await page.keyboard.type(securityCodeOf(card.cardId));
  await app.press('Activate card');
  await app.see('Your card is active');

  await app.press('Done');
  await app.press('Pay');
  await app.press(/^Outstanding balance/, 'radio');
  await app.press('Continue');
  await app.see('No bank accounts yet');
  await app.press(/^Link a bank account/);
  await app.press(/^Everyday Checking ••••5120/);
  await app.press('Review');
  await app.press('Pay $95.00');
  await app.see('Payment submitted');

  assert.deepEqual([card.cardProduct, card.cardDesign], ['TOLVO', 'MIRROR']);
  const { entries = [] } = (await service.world<Record<string, Books>>('books'))[ELI_ID] ?? {};
  // Amounts are in cents, so 95_00 is $95.00. The fee and the payment must each appear once, which
  // also rules out a second account from the double click.
  assert.deepEqual(
    entries.filter(({ totalCents }) => totalCents > 0).map(({ description, totalCents }) => [description, totalCents]),
    [
      ['Annual fee', 95_00],
      ['Zelk Card payment', 95_00],
    ],
  );
  // Gathers what the page has stored and recorded. Turning it into JSON twice adds backslashes
  // before quotes but leaves a run of digits whole, so the search for the number still works.
  const inPage = await page.evaluate('JSON.stringify([localStorage, recordedAnalytics.records()])');
  assert.ok(
    !JSON.stringify([inPage, await service.log(), await service.world('card-applications')]).includes('123450000'),
  );
});

journey('A counteroffer is accepted with its finish, through a lost response', async ({ app, service }) => {
  await openSelector(app, BEN_ID);
  await app.page.getByText('Morvane', { exact: true }).click();
  await app.press('Apply for Morvane');
  await app.press(/^Matte/, 'radio');
  await app.press('Continue');
  await enterFinances(app, { income: '60000' });
  await confirmDetailsAndSubmit(app);
  await app.press('Review this offer');
  await app.press(/^Mirror/, 'radio');
  // The second press lands on “Accept offer”.
  await app.pressDouble('Continue');
  await app.see('Zelk Vantor Card');
  await service.fault(`${APPLICATION}/accept`, { kind: 'lose-answer', status: 504 });
  await app.press('Accept offer');
  await app.see('This may still be going through');
  await app.reload();
  await app.see('Your card is ready to use');

  // Counts the accounts, since the acceptance may have been carried out although its answer was
  // lost. More than one would mean that the offer was accepted twice.
  const accounts = (await service.world<Record<string, unknown[]>>('card-accounts'))[BEN_ID];
  const { card } = await creditAccountOf(service, BEN_ID);
  assert.deepEqual([accounts?.length, card.cardProduct, card.cardDesign], [1, 'TOLVO', 'MIRROR']);

  // By now the mail has brought the card.
  await service.setClock(new Date((await service.now()).getTime() + 8 * 86_400_000));
  await app.open('/');
  await app.see('Activate your card');
  await app.checkScreen('the arrived card');
  assert.equal((await service.requests('POST', '/user/config')).length, 1);
  // Although Continue was pressed twice, the finish for the counteroffer may be sent only once.
  assert.equal((await service.requests('PUT', `${APPLICATION}/options`)).length, 1);
});

journey('An app that is too old applies on the website', async ({ app, page }) => {
  // Lets the real request through and changes a single field of its answer. The required version,
  // 999.0.0, is far above the app's own, so the app counts as too old.
  await page.route('**/zelk-card/cards/account/attributes', async (route) => {
    const json = await (await route.fetch()).json();
    await route.fulfill({ json: { ...json, cardApplicationMinAppVersion: '999.0.0' } });
  });
  await openSelector(app, BEN_ID);
  // The wait for the new tab starts before the press that opens it, or the event could be missed.
  const opened = page.context().waitForEvent('page');
  await app.press('Apply for Blue');
  await (await opened).waitForURL(/marketing=true&tier=blue/);
  await app.press('Close');
  await app.see('Zelk Blue');
});
