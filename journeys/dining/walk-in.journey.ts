import { journey } from '../lib/journey.ts';

journey('A member who walked in pays by check number, and splits the check by person', async ({ app, page }) => {
  await app.signIn();
  await app.open('/merchant/sora-table');
  await app.press(/^Pay your check/);
  await app.fill('Check number', '2207');
  await app.press('View check');
  await app.press('Split by person');
  await app.press('Split 2 ways');
  await app.see('1 of 2 shares');
  await app.press('Change the number of people');
  await app.find('Increment').last().click();
  const change = page.waitForRequest((request) => request.method() === 'PUT');
  await app.press('Split 3 ways');
  await app.see('1 of 3 shares');
  await app.checkScreen('the share of a guest');

  // Somebody else changes it back right before the guest pays.
  await page.request.put((await change).url(), { data: { splitType: 'EVEN_SPLIT', numberOfShares: 2 } });
  const card = { cardNumber: '4242424242424242', expirationDate: '1231', cvv: '123', zipCode: '11201' };
  for (const [field, text] of Object.entries(card)) {
    await page.getByTestId(`vault-${field}`).click();
    await page.keyboard.type(text);
  }
  await app.press(/^Pay \$/);
  await app.see('Your check just changed. Please review it before you pay.');
  await app.see('1 of 2 shares');
  await app.press(/^Pay \$/);
  await app.see('You’re all set');
});
