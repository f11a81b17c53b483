/*
 * Three journeys order groceries from the cart to delivery or cancellation, paying by card, by
 * points, or partly with Zelk Cash. They drive the app through its screens, while faults, holds
 * and a stopped clock on the service side decide when an order fails, hangs or moves on. What a
 * screen promises is then compared with the books of the service, which show what was really spent
 * or refunded. Faults are set before the press they should meet, and holds are cleared again so
 * that the journey can go on.
 */
import assert from 'node:assert/strict';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { enterCode, field } from '../sign-in/steps.ts';

/** Orders that a card pays for go through the card vault. */
const VAULT = '/card-vault/:environment/:vaultId/*';
const PREVIEW = '/storefront/carts/:cartId/preview';

/** What the journey has ordered, and its refunds. */
async function readPurchases(service: ServiceControl) {
  // A member without books gives an empty list, so a missing purchase fails in the assertions and
  // not in here.
  const { entries = [] } = (await service.world<Record<string, Books>>('books'))[ADA_ID] ?? {};
  // Refunds are found by the purchase they point to. For a purchase with id p1 and an entry with
  // refundOf p1, the expression refundOf ?? id gives p1 both times, so both stay. Filtering keeps
  // the order of the books, which lets a journey read the purchase first and its refund second.
  const ids = entries.filter(({ useCase }) => useCase === 'HOME_DELIVERY').map(({ id }) => id);
  return entries.filter(({ id, refundOf }) => ids.includes(refundOf ?? id));
}

/**
 * The keys go to whatever has the focus, so the click on the field has to come first.
 */
async function typeSecurityCode({ page }: App) {
  await page.getByTestId('vault-cvv').click();
  await page.keyboard.type('123');
}

/**
 * The units are the new stock and not a change to it: 0 sells the product out, and 5 brings it
 * back.
 */
const setStock = (app: App, units: number) =>
  app.page.request.post(`${app.url}/-/partner/delivery/stock`, {
    data: { storeId: 1101, productId: 'red-apples', units },
  });

/** An order moves by the clock, which stands still in between. */
async function passTime(service: ServiceControl, seconds: number) {
  // The service takes a point in time, so the seconds are added to its present time and turned
  // into milliseconds. Passing 0 just stops the clock where it is, and later calls then move it by
  // exact steps.
  await service.stopClock(new Date((await service.now()).getTime() + seconds * 1000));
}

journey('A member tips, pays and follows the order to the door', async ({ app, service }) => {
  await app.signIn();
  await app.open('/rewards/home-delivery/products/red-apples');
  await app.press(/^Add to cart/);
  await app.press('View cart');

  // Without a total there is nothing to order.
  await service.fault(PREVIEW, { kind: 'refuse', status: 422, code: 'PRICING_FAILED', retry: true });
  // The fault has to be in place before this press, since the checkout asks for its total when it
  // opens.
  await app.press(/^Continue/);
  await app.see('We couldn’t get your total');
  assert.equal(await app.findReady('Place order').isDisabled(), true);
  await app.press('Try again');

  await app.press('Another tip', 'radio');
  await app.fill('Tip', '3.50');
  await app.press('Add tip');
  await app.press('Zelk Cash', 'switch');
  await app.see('and $9.48 Zelk Cash');
  // The second press turns Zelk Cash off again, so the card has to pay, and that is why the
  // security code is asked for.
  await app.press('Zelk Cash', 'switch');
  await app.see('All $3.50 goes to your driver.');
  await app.press('Place order');
  await app.see('Enter your card’s security code.');
  await typeSecurityCode(app);

  // The stock runs out after the checkout has opened, so it is the order itself that meets the
  // empty shelf.
  await setStock(app, 0);
  await app.press('Place order');
  await app.see(/Red Apples just sold out\./);
  await app.press('Got it');
  await app.press('Review your cart');
  await app.see('Sold out');
  await setStock(app, 5);
  await app.reload();
  await app.press(/^Continue/);
  // The reload took the first code away with the page, so it has to be typed again.
  await typeSecurityCode(app);
  await app.checkScreen('the checkout with its total');

  // 3.99, the fee of a small order and the usual tip. The response is lost, and the order is found.
  await passTime(service, 0);
  await service.loseAnswer(VAULT);
  const proof = { requestVerificationId: 'held-order', alternativeLoginMethods: ['sms'] };
  // The challenge and the lost response both wait on the vault route before the order is placed.
  // The proof offers sms as another method, which the press on the text message option then picks.
  await service.challenge(VAULT, 'STEP_UP_REQUIRED', proof);
  await app.press('Place order');
  await app.press(/^Text me a code/);
  await app.see(/^We’ll submit your payment right after/);
  await field(app, 'Code').waitFor();
  await enterCode(app, service, 'SMS');
  await app.see('We’ve got your order');
  const [purchase, ...others] = await readPurchases(service);
  // The total is 998 cents: 399 for the apples and 599 for the fee and the tip. The card carries
  // all of it.
  assert.deepEqual([purchase?.totalCents, purchase?.spent.card], [9_98, { id: 2101, cents: 9_98 }]);
  // A single entry shows that finding the order after the lost response did not place a second
  // one.
  assert.equal(others.length, 0);

  await passTime(service, 35);
  await app.see('Your order is on the way');
  await app.checkScreen('an order on its way');
  await passTime(service, 70);
  // The longer nothing has changed, the more rarely an open screen asks.
  await app.reload();
  await app.see('Delivered. Enjoy!');
  await app.see('Charged to Zelk Card ••••0087');

  await app.open('/rewards/home-delivery');
  await app.press('Your orders');
  await app.press(/^Red Apples/);
  await app.see('$9.98');
  await app.open('/rewards/activity');
  await app.see('GoPuff');
});

journey('Points pay for a whole order, and come back when the store can’t pack it', async ({ app, service }) => {
  await app.signIn();
  await app.open('/rewards/home-delivery/products/fortune-cookies');
  await app.press(/^Add to cart/);
  await app.press('View cart');
  await app.press(/^Continue/);
  // A locator that matches several elements can't be focused, so sliders that are in the page but
  // hidden are left out.
  const slider = app.page.getByRole('slider').filter({ visible: true });
  await app.see('of 1,780 points');
  await slider.focus();
  // The End key moves the slider to its maximum, here all 1,780 points.
  await slider.press('End');
  await app.see('and 1,780 pts');

  // A refusal changes nothing about how the member pays.
  await service.refuse('/storefront/orders', { status: 422, code: 'INSUFFICIENT_ZELK_CASH' }, { method: 'POST' });
  await app.press('Place order');
  await app.see('You don’t have enough to cover this order. Try another way to pay.');
  await app.see('and 1,780 pts');
  assert.equal(await slider.getAttribute('aria-valuenow'), '1780');
  // The app is closed in the middle, and opens where the cart was.
  await passTime(service, 0);
  await service.hold('/storefront/orders', { method: 'POST' });
  await app.press('Place order');
  // The refused order was the first request, so a count of two means that the held one has
  // arrived. Leaving the page earlier could cancel it before the service knows about it.
  while ((await service.requests('POST', '/storefront/orders')).length < 2) await app.page.waitForTimeout(50);
  assert.equal(await app.isSeen('Your order may still be going through'), false);
  // The path is read now, because the next step takes the page away from the checkout.
  const { path } = app;
  await app.page.goto('about:blank');
  // Clearing the hold lets the order go through while no app is open to hear the answer.
  await service.clearFaults();
  // What became of the order is said while the cart still loads: whoever leaves now must not order it again.
  await service.hold('/storefront/carts', { method: 'GET' });
  await app.open(path);
  await app.see('Your order went through');
  await service.clearFaults();
  await app.press('Start shopping');
  await app.press(/^We’(ve got your order|re packing)/);
  await passTime(service, 30);
  await app.see('This order was canceled');
  const [purchase, refund] = await readPurchases(service);
  // The refund gives back exactly the 1,780 points that were spent, and neither side has a part in
  // cash or on the card.
  assert.deepEqual([purchase?.spent, refund?.received], [{ points: 1780 }, { points: 1780 }]);

  // Leaving the checkout doesn’t hide what became of the order.
  await app.open('/rewards/home-delivery/products/red-apples');
  await app.press(/^Add to cart/);
  await app.press('View cart');
  await app.press(/^Continue/);
  await typeSecurityCode(app);
  await service.hold(VAULT);
  // The journey may go back only once the order has left the app, or there would be no outcome to
  // tell. The wait is set up before the press so that a quick request isn't missed.
  const order = app.page.waitForRequest((request) => request.method() === 'POST' && /card-vault/.test(request.url()));
  await app.press('Place order');
  await order;
  await app.goBack();
  await service.clearFaults();
  await app.see('Your delivery order went through');
});

journey('Zelk Cash that was spent in another window leaves the rest to the card', async ({ app, service, page }) => {
  await app.signIn();
  await app.open('/rewards/home-delivery/bundles/big-salad');
  await app.press('Add to cart');
  await app.see(/^Everything else is in your cart/);
  await app.open('/rewards/home-delivery/cart');
  await app.press(/^Continue/);
  await typeSecurityCode(app);
  await app.press(/delivery credit$/, 'switch');
  await app.press('Zelk Cash', 'switch');
  await app.see('$15.00 of your Zelk Cash');

  // A page in the same browser context shares cookies and storage, so the same member acts in it,
  // while the first page still shows the old balance.
  const other = new App(await page.context().newPage(), app.url);
  await other.open('/rewards?tab=Credits');
  await other.press('Redeem: $10 Walgreens credit');
  await other.press('Redeem $10.00');
  await other.see('Successfully redeemed!');
  await other.page.close();

  await app.press('Place order');
  await app.see('Your Zelk Cash has changed. Check the new total before you order.');
  await app.press('Got it');
  // Of the $15.00 offered before, the other window spent $10.00, which leaves $5.00. The first
  // press only brought the notice, and the member orders with a second one.
  await app.see('$5.00 of your Zelk Cash');
  await app.press('Place order');
  await app.see('We’ve got your order');
  assert.equal((await readPurchases(service)).at(-1)?.spent.zelkCashCents, 5_00);
});
