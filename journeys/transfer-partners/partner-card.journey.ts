/*
 * Two journeys add a United card and reach the rent checkout, where the app asks for a MileagePlus
 * number. One saves a number after a wrong try and a dismissed sheet, the other opts out and must
 * not be asked again. Both start with addUnitedCard, which ends with that sheet about to be used.
 */
import assert from 'node:assert/strict';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';

async function reviewRentWithCard(app: App) {
  await app.open('/');
  await app.press('Rent', 'tab');
  await app.press('Pay rent');
  await app.see('Pay with');
  // The card is picked by its last four digits, the end of the number typed in addUnitedCard.
  await app.press(/0002/, 'radio');
  await app.press('Continue');
}

async function addUnitedCard(app: App) {
  const { page } = app;
  await app.signIn();
  await app.open('/wallet/add');
  const card = { cardNumber: '4147200000000002', expirationDate: '1231', cvv: '987', zipCode: '11201' };
  // The keys of the record are also the ends of the test ids, so they can't be renamed freely.
  for (const [field, text] of Object.entries(card)) {
    await page.getByTestId(`vault-${field}`).click();
    await page.keyboard.type(text);
  }
  await app.press('Add card');
  await app.see('Your card has been added');

  await reviewRentWithCard(app);
  await app.see('Your United card is linked');
  await app.press('Got it');
}

journey('A new United card gets its MileagePlus number at checkout', async ({ app, page, service }) => {
  await addUnitedCard(app);
  await app.fill('MileagePlus number', '12');
  await app.press('Save');
  await app.see('We couldn’t find that account.');
  await app.checkScreen('MileagePlus sheet');
  await app.fill('MileagePlus number', ' AB123456 ');
  // Whoever presses beside the sheet finds it there when they are asked again.
  await page.mouse.click(200, 60);
  await app.seeNoMore('Add your MileagePlus number');
  await app.press('Back');
  await app.press('Continue');
  // Nothing is typed again: the number entered before the sheet was closed is still there.
  await app.press('Save');
  await app.see('MileagePlus number added');
  const sent = await service.requests('POST', '/loyalty/partners/UNITED/link');
  // The second number was typed with spaces around it and is sent without them.
  assert.deepEqual(
    sent.map(({ body }) => (body as { loyaltyId: string }).loyaltyId),
    ['12', 'AB123456'],
  );
});

journey('A member who opts out of adding a number isn’t asked again', async ({ app, page, service }) => {
  await addUnitedCard(app);
  await app.read('Add your MileagePlus number');
  await app.press('Don’t add a number');
  await app.seeNoMore('Add your MileagePlus number');
  assert.equal((await service.requests('POST', '/loyalty/partners/UNITED/opt-out')).length, 1);

  // That the sheet is absent means something only after the app has heard the discovery answer, so
  // the wait for it starts before the checkout is opened again.
  const discovery = page.waitForResponse(/UNITED\/discover/, { timeout: 60_000 });
  await reviewRentWithCard(app);
  await discovery;
  await app.checkScreen();
  assert.equal(await app.isSeen('Add your MileagePlus number'), false);
});
