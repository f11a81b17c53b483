/*
 * Takes restaurant orders through checkout while totals change, answers get lost and pages reload,
 * for members and for a guest with a link. The journeys act on the page, change the order from the
 * partner's side, and then read the stored receipt. Waiting for the right request in the service's
 * log comes before such a change, as the result depends on which of the two arrives first. What
 * has to hold throughout is that a member pays the total they saw, and pays it once.
 */
import assert from 'node:assert/strict';
import type { Order } from '../../local-service/subsystems/checkout/orders.ts';
import { journey } from '../lib/journey.ts';
import { signInAda } from '../shell/member.ts';

const SESSION = '/v1/checkout/sessions/:sessionId';

journey('A dinner is paid once, whatever changes or gets lost on the way', async ({ app, page, service }) => {
  // Gathers the key of each confirmation sent. A missing header would add undefined, so a size of
  // 1 at the end means the attempts shared one key.
  const confirmationKeys = new Set<string | undefined>();
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/confirmation')) {
      confirmationKeys.add(request.headers()['idempotency-key']);
    }
  });
  const isChosen = (card: string) => app.find(card, 'radio').getAttribute('aria-checked');

  await signInAda(app);
  await app.open('/checkout/osteria-lina-dinner');
  await app.see('Osteria Lina');
  await app.find('Pay $91.46').waitFor();

  // Points count at once, long before the service has answered.
  await service.delay(`${SESSION}/points`, 3000);
  await app.press('Use points', 'switch');
  await app.find('Pay $31.46').waitFor();
  // Status 0 in the log means the request has arrived but isn't answered. It proves that $31.46,
  // which is $60.00 less, was shown ahead of the service.
  while ((await service.requests('PATCH', `${SESSION}/points`)).length === 0) await page.waitForTimeout(50);
  assert.equal((await service.requests('PATCH', `${SESSION}/points`))[0]?.status, 0);
  await app.press('Visa 9910', 'radio');
  assert.equal(await isChosen('Visa 9910'), 'true');

  // Meanwhile the table has ordered water: the choice is undone, and the new total is there to be seen.
  await page.waitForFunction(`!document.querySelector('[aria-busy="true"]')`);
  // The choice of the Visa must be accepted before the order changes. Otherwise that request could
  // be the one turned down, and there would be no accepted choice to return to.
  while ((await service.requests('PATCH', `${SESSION}/payment-method`))[0]?.status !== 200)
    await page.waitForTimeout(100);
  // The water costs 600 cents, but the total rises by 653, from $31.46 to $37.99.
  await page.request.post(`${app.url}/-/partner/checkout/orders/osteria-lina-dinner/lines`, {
    data: { name: 'Acqua frizzante', details: 'One bottle', amountCents: 600 },
  });
  await app.press('Zelk Card 0087', 'radio');
  await app.see('Your order has changed. Take a look at the new total.');
  assert.equal(await isChosen('Visa 9910'), 'true');
  await app.find('Pay $37.99').waitFor();

  // The order goes through, and the app hears of it by the order itself.
  await service.loseAnswer(`${SESSION}/confirmation`);
  await app.press('Pay $37.99');
  await app.see('Your order is confirmed');
  assert.equal(confirmationKeys.size, 1);

  const { 'osteria-lina-dinner': order } = await service.world<Record<string, Order>>('checkout-orders');
  assert.equal(order?.status, 'COMPLETED');
  assert.equal(order?.receipt?.chargedCents, 3799);
  // The receipt names the Visa, so the undone switch to the Zelk Card left no trace.
  assert.equal(order?.receipt?.paymentMethodId, '2102');
  await app.press('Done');
  await app.see('13,270');

  // An order that lay too long is over as soon as the member touches it.
  await app.open('/checkout/osteria-lina-dessert');
  await app.find('Pay $10.00').waitFor();
  // Moves the service 20 minutes ahead while the page stays open, so the app learns of the expiry
  // from its next request.
  await service.setClock(new Date((await service.now()).getTime() + 20 * 60_000));
  await app.press('Visa 9910', 'radio');
  await app.see('This order has expired');
  assert.equal(await app.isSeen('Pay with'), false);
});

journey('An order that changes during the review is paid only after another look', async ({ app, page, service }) => {
  await signInAda(app);
  await app.open('/checkout/osteria-lina-dinner');
  await app.find('Pay $91.46').waitFor();
  // The page has loaded by now and still offers the old total. Pressing it must lead to a notice
  // and send no confirmation.
  await page.request.post(`${app.url}/-/partner/checkout/orders/osteria-lina-dinner/lines`, {
    data: { name: 'Acqua frizzante', details: 'One bottle', amountCents: 600 },
  });
  await app.press('Pay $91.46');
  await app.see('Something changed');
  await app.press('Got it');
  assert.equal((await service.requests('POST', `${SESSION}/confirmation`)).length, 0);

  // An open attempt survives a reload.
  await service.drop(`${SESSION}/confirmation`, { times: 'always' });
  await app.press('Pay $97.99');
  await app.see(/you won’t be charged twice/);
  await app.checkScreen('order with an unknown outcome');
  // Both ways out ask first, and staying closes the question, so the second round starts from the
  // same screen.
  for (const leave of [() => app.press('Close'), () => page.keyboard.press('Escape')]) {
    await leave();
    await app.see('Leave before it’s confirmed?');
    await app.press('Stay');
    await app.seeNoMore('Leave before it’s confirmed?');
  }
  await app.reload();
  await app.see(/you won’t be charged twice/);
  await service.clearFaults();

  // Any accepted confirmation is a success, whatever its body, and though the order can't be read afterward.
  await page.route('**/confirmation', async (route) => {
    const response = await route.fetch();
    await service.refuse(SESSION, { status: 503, code: 'UNAVAILABLE' }, { times: 'always' });
    await route.fulfill({ response, json: {} });
  });
  await app.press('Pay $97.99');
  await app.see('Your order is confirmed');
  const { 'osteria-lina-dinner': order } = await service.world<Record<string, Order>>('checkout-orders');
  assert.equal(order?.receipt?.chargedCents, 97_99);
});

journey('A guest pays the order whose link they were sent', async ({ app, page, service }) => {
  await app.open('/checkout/osteria-lina-guest');
  await app.see('Sign in to see this order');

  await app.open('/checkout/osteria-lina-guest?clientSecret=guest-of-osteria-lina');
  await app.see('Tasting menu');
  // The secret is taken out of the address once it has been used.
  assert.equal(new URL(page.url()).search, '');
  await app.seeNoMore('Add a payment method');
  await app.checkScreen('a guest’s order');
  // A phone reloads a page by itself that was left for a while. Its link is what lets the guest in, so nobody may read it.
  await app.reload();
  await app.see('Tasting menu');
  // The reload above worked, so something lets the guest back in. Both storages are searched as
  // text to show that the secret isn't kept there as it was given.
  const kept = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }));
  assert.doesNotMatch(kept, /guest-of-osteria-lina/);
  await app.press('Pay $78.00');
  await app.see('Your order is confirmed');
  const { 'osteria-lina-guest': order } = await service.world<Record<string, Order>>('checkout-orders');
  assert.equal(order?.receipt?.chargedCents, 78_00);
  await app.reload();
  await app.see('Your order is confirmed');
  // The confirmation outlasts a reload but ends with Done. After that the bare link no longer
  // opens the order.
  await app.press('Done');
  await app.seeNoMore('Your order is confirmed');
  await app.open('/checkout/osteria-lina-guest');
  await app.see('Sign in to see this order');
});

journey('A member pays the order of a guest who sent them its link', async ({ app, service }) => {
  // Signing in comes first, so the link is opened by a member. The order is still the guest's,
  // with the same total of $78.00.
  await app.signIn();
  await app.open('/checkout/osteria-lina-guest?clientSecret=guest-of-osteria-lina');
  await app.see('Tasting menu');
  await app.press('Pay $78.00');
  await app.see('Your order is confirmed');
  const { 'osteria-lina-guest': order } = await service.world<Record<string, Order>>('checkout-orders');
  assert.equal(order?.receipt?.chargedCents, 78_00);
});
