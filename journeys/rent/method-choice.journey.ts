import assert from 'node:assert/strict';
import type { Wallet } from '@core/features/wallet/types';
import { journey } from '../lib/journey.ts';
import { openRent } from './steps.ts';

journey('A member sees what each way to pay costs before they start', async ({ app }) => {
  await openRent(app);
  await app.press('See fees');
  await app.see('No fee');
  await app.press('Debit', 'radio');
  await app.see('$3.00');
  await app.press('Done');
  await app.seeNoMore('Transaction fees');
});

journey('An authorized user is told why the Zelk Card can’t pay the rent', async ({ app, page }) => {
  await page.route(/\/-\/api\/.*wallet(\?|$)/, async (route) => {
    const response = await route.fetch();
    const wallet = (await response.json()) as Wallet;
    for (const card of wallet.creditCards) if (card.isZelkCard) card.role = 'PARTNER';
    await route.fulfill({ response, json: wallet });
  });
  await openRent(app);
  await app.press('Pay rent');
  assert.equal(await app.find(/^Zelk Card/, 'radio').isDisabled(), true);
  await app.press('Why can’t I use this card?');
  await app.see(/^Only the primary cardholder can pay rent/);
});

journey('A bank account is verified in the method step of a bill payment without leaving it', async ({ app }) => {
  await app.signIn();
  await app.open('/rent/pay/method?flow=rent-vaccount');
  await app.press(/^Verification required/);
  await app.fill('First deposit, in cents', '77');
  await app.fill('Second deposit, in cents', '88');
  await app.press('Verify');
  await app.press('Done');
  await app.seeNoMore('Verification required');
  await app.press(/^Checking/, 'radio');
  await app.press('Continue');
  await app.seeNoMore('Pay with');
});
