import assert from 'node:assert/strict';
import { ADA_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

interface Entry {
  description: string;
  totalCents: number;
  at: string;
  spent: { points?: number; credit?: { cents: number }; card?: { cents: number } };
}

/** Purchases in the store since the journey began. */
async function readPurchases(service: ServiceControl): Promise<Entry[]> {
  const books = await service.world<Record<string, { entries: Entry[] }>>('books');
  const today = (await service.now()).getTime() - 3_600_000;
  return (books[ADA_ID]?.entries ?? []).filter(
    ({ description, at }) => description === 'Zelk Collection' && Date.parse(at) > today,
  );
}

const CLOSE = '/collection/checkouts/:checkoutId/close';

const checkoutPage = ({ page }: App) => page.frameLocator('iframe');

async function addToCart(app: App, slug: string) {
  await app.open(`/rewards/collection/p/${slug}`);
  await app.press('Add to cart');
  await app.see('Cart');
}

journey('A member fills a cart up to its limits and buys it once, with a credit', async ({ app, service }) => {
  await app.signIn();
  await app.press('Nearby', 'tab');
  await app.press('Collection');
  await app.press(/^Vellora$/);
  await app.press(/^Vellora Crewneck/);
  await app.press('Increase quantity');
  assert.equal(await app.find('Increase quantity').isDisabled(), true);
  await app.press('Add to cart');
  await app.see('$136.00 or 24,720 pts');
  await app.press('Keep browsing');
  await app.press('Add to cart');
  await app.see('You can buy up to 2 of these, so that’s what’s in your cart.');
  await app.see('$136.00 or 24,720 pts');

  await app.press('Check out');
  const pay = checkoutPage(app).locator('#pay');
  // $136.00 and $12.07 tax, less the $25 credit.
  await pay.filter({ hasText: 'Pay $123.07' }).dblclick();
  await app.see('Order confirmed');
  await app.see('$123.07');
  const purchases = await readPurchases(service);
  assert.deepEqual(
    purchases.map(({ totalCents, spent }) => [totalCents, spent.card?.cents, spent.credit?.cents]),
    [[148_07, 123_07, 25_00]],
  );

  await app.press('Done');
  await app.find('Cart').first().waitFor();
  await app.open('/rewards/collection/orders');
  await app.press(/^Vellora Crewneck/);
  await app.see('Confirmed');
});

journey(
  'The cart stays when checkout is closed or fails, and a lost answer buys nothing twice',
  async ({ app, service }) => {
    await app.signIn();
    await addToCart(app, 'stoneware-mug');
    await app.press('Check out');
    await checkoutPage(app).getByLabel('Name').waitFor();
    await app.press('Close');
    await app.see('Stoneware Mug');

    await app.press('Check out');
    await checkoutPage(app).getByLabel('Name').waitFor();
    await app.reload();
    await app.find('Check out').waitFor();
    while ((await service.requests('POST', CLOSE)).length < 2) await app.page.waitForTimeout(50);
    await app.page.getByText(/^Your order/).waitFor({ state: 'detached' });

    await app.press('Check out');
    await checkoutPage(app).getByText('Simulate').click();
    await checkoutPage(app).getByRole('button', { name: 'Store can’t finish the order' }).click();
    await app.see('Your order didn’t go through');
    await app.press('Back to cart');
    await app.see('Stoneware Mug');
    assert.deepEqual(await readPurchases(service), []);

    await app.press('Check out');
    await checkoutPage(app)
      .getByText(/^Zelk Points/)
      .click();
    await service.fault(CLOSE, { kind: 'lose-answer', status: 504 }, { times: 2 });
    await checkoutPage(app).getByRole('button', { name: 'Pay 3,270 points' }).click();
    await app.see('This may still be going through');
    await app.press('Got it');
    await app.see('Your order went through');
    await app.see('Your cart is empty.');
    assert.deepEqual(
      (await readPurchases(service)).map(({ spent }) => spent),
      [{ points: 3270 }],
    );
    await app.press('See your order');
    await app.see('Paid with Zelk Points');
  },
);

journey('A checkout in a state that the app doesn’t know can still be paid', async ({ app, service }) => {
  await app.signIn();
  await addToCart(app, 'stoneware-mug');
  for (const path of ['/collection/checkouts/:checkoutId', CLOSE]) await service.changeAnswer(path, { status: 'HELD' });
  await app.press('Check out');
  await checkoutPage(app)
    .getByText(/^Zelk Points/)
    .click();
  await checkoutPage(app).getByRole('button', { name: 'Pay 3,270 points' }).click();
  await app.see('Order confirmed');
  assert.equal((await readPurchases(service)).length, 1);
});

journey('A sold-out size has a waitlist of its own, and orders load page by page', async ({ app, service }) => {
  await app.signIn(CORA_ID);
  await app.open('/rewards/collection/p/everyday-tee');
  await app.press('Ink');
  await app.press(/^M/);
  await app.press('Notify me');
  await app.see('On waitlist');
  await app.press('Sage');
  await app.press(/^S\b/);
  await app.find('Notify me').waitFor();

  await service.setClock(new Date((await service.now()).getTime() + 600_000));
  await app.reload();
  await app.press('Ink');
  await app.press(/^M/);
  await app.find('Add to cart').waitFor();

  await service.refuse('/collection/orders', { status: 503, code: 'UNAVAILABLE' });
  await app.open('/rewards/collection/orders');
  await app.see("We couldn't load your orders. Please try again.");
  await app.press('Try again');
  await app.see('Order ZC-4180');
  await service.refuse('/collection/orders', { status: 503, code: 'UNAVAILABLE' });
  const scrollTo = async (text: string) => {
    while (!(await app.isSeen(text))) await app.page.mouse.wheel(0, 900);
  };
  await scrollTo("We couldn't load your orders. Please try again.");
  await app.see('Order ZC-3477');
  await app.press('Try again');
  await scrollTo('Order ZC-3329');
  const requests = await service.requests('GET', '/collection/orders');
  assert.equal(requests.filter(({ status }) => status === 200).length, 2);
});
