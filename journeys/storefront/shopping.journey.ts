/*
 * Six journeys fill a storefront cart and change the address it is delivered to. Many steps
 * compare two sides: what the screen shows and what the service stores, read through readCart and
 * awaited through seeCart. Held, lost, refused and delayed answers check that the member's latest
 * choice wins. The journeys about addresses rest on a cart belonging to one store, so that moving
 * to another store means a new cart, which the member has to agree to.
 */
import assert from 'node:assert/strict';
import { isDeepStrictEqual } from 'node:util';
import { ADA_ID, ELI_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

interface Cart {
  fulfillmentLocation: number;
  items: { productId: string; quantity: number }[];
}

const ITEMS = '/storefront/carts/:cartId/items/:zelkProductId';

/**
 * Turns the list of items into a record from product id to quantity, so that comparisons don't
 * depend on the order in which products were added. A member without a cart gets an empty record
 * and no fulfillmentLocation.
 */
async function readCart(service: ServiceControl) {
  const carts = await service.world<Record<string, Cart>>('storefrontCarts');
  const { items = [], ...cart } = carts[ADA_ID] ?? {};
  return { ...cart, items: Object.fromEntries(items.map(({ productId, quantity }) => [productId, quantity])) };
}

/** Waits until the screen and the service have the same cart. */
async function seeCart(app: App, service: ServiceControl, total: string, items: Record<string, number>) {
  // The app sends changes in the background, so the service may be behind the screen for a moment.
  // The loop has no limit of its own: a cart that never matches shows up as a journey that runs
  // out of time.
  while (!isDeepStrictEqual((await readCart(service)).items, items)) await app.page.waitForTimeout(50);
  // The button carries the total, so finding it also proves that the new price has reached the
  // screen.
  await app.find(`Continue · ${total}`).waitFor();
}

journey('A member fills a cart, and quick presses over a slow line all count', async ({ app, service }) => {
  await app.signIn();
  await app.press('Nearby', 'tab');
  await app.press('Delivery');
  await app.see('48 Alder Court, 5B');
  await app.press('Produce');
  // While the route is held, no answer comes back, so the presses below pile up behind the first
  // change.
  await service.hold(ITEMS);
  await app.press('Add Red Apples');
  for (let press = 0; press < 14; press++) await app.press('Add one Red Apples');
  for (let press = 0; press < 6; press++) await app.press('Remove one Red Apples');
  await service.clearFaults();
  await app.press(/^View cart \(9\)/);
  // One press adds the product, 14 add one more and 6 take one away: 1 + 14 - 6 = 9. At $3.99 each
  // that makes $35.91.
  await seeCart(app, service, '$35.91', { 'red-apples': 9 });
  const changes = await service.requests('PUT', ITEMS);
  // There were 21 presses in total, 1 + 14 + 6, so fewer requests mean that some quantities were
  // skipped.
  assert.ok(changes.length < 21, 'Quantities that were replaced before their turn are not sent');

  // A lost response doesn't change what the member chose.
  await service.fault(ITEMS, { kind: 'lose-answer' });
  await app.press('Add one Red Apples');
  await seeCart(app, service, '$39.90', { 'red-apples': 10 });

  await service.fault(ITEMS, { kind: 'refuse', status: 409, code: 'CART_ACTION' });
  await app.press('Add one Red Apples');
  await app.see('We couldn’t update your cart. Please try again.');
  // The refused press is taken back on the screen too: the cart stays at 10, or $39.90, and
  // doesn't show 11.
  await seeCart(app, service, '$39.90', { 'red-apples': 10 });
});

journey(
  'A service that can’t be reached is no missing delivery, and another try opens the store',
  async ({ app, service }) => {
    await app.signIn();
    // The refusal stays until the faults are cleared, so no repeated request of the app can get
    // past it before the message shows.
    await service.refuse('/storefront/*', { status: 500, code: 'INTERNAL_ERROR' }, { times: 'always' });
    await app.open('/rewards/home-delivery/cart');
    await app.see('We couldn’t load the store');
    await service.clearFaults();
    await app.press('Try again');
    await app.see('Your cart is empty');
  },
);

journey('A member without a home gets the store near them, also when the phone finds them late', async (tools) => {
  const { app, page, service } = tools;
  // An init script runs before the scripts of the page and on each load, so the delay also holds
  // after the reload below. The original function is bound to its object, because it fails when
  // called without it. Four seconds leave time to add a product before the position is known.
  await page.addInitScript(() => {
    const { geolocation } = navigator;
    const read = geolocation.getCurrentPosition.bind(geolocation);
    geolocation.getCurrentPosition = (...request) => void setTimeout(() => read(...request), 4000);
  });
  await app.signIn(ELI_ID);
  await service.changeAnswer('/storefront/locations/nearest', { id: -1 });
  await app.open('/rewards/home-delivery');
  await app.see('Where should we deliver?');
  await service.clearFaults();
  await app.reload();
  await app.press('Produce');

  // What is added before the address is known comes from the store of that address.
  await app.press('Add Red Apples');
  await app.page.getByRole('searchbox').fill('400 Mill Street');
  await app.press(/^400 Mill Street/);
  await app.press('Deliver here');
  await app.press(/^View cart \(1\)/);
  await app.see('Red Apples');
});

journey('A bundle is added as often as it is pressed, and says what is missing', async ({ app, service }) => {
  await app.signIn();
  // The first link holds an encoded <b>, which matches no product, and the second names a bundle
  // that isn't offered. Both have to end in the same message.
  for (const link of ['products/%3Cb%3E', 'bundles/last-summer']) {
    await app.open(`/rewards/home-delivery/${link}`);
    await app.see('The store doesn’t have this anymore');
  }
  await app.open('/rewards/home-delivery/bundles/big-salad');
  await app.press('Add to cart');
  await app.see('Everything else is in your cart. We couldn’t add Cherry Tomatoes.');
  await app.press('Add to cart');
  await app.see('Everything else is in your cart. We couldn’t add Cherry Tomatoes.');
  // Two presses double the bundle: one holds 1 spinach, 2 cucumbers, 1 avocados and 1 olives. The
  // tomatoes that couldn't be added don't appear at all.
  const twice = { 'baby-spinach': 2, cucumber: 4, avocados: 2, 'kalamata-olives': 2 };
  await app.open('/rewards/home-delivery/cart');
  await seeCart(app, service, '$29.50', twice);
});

journey('Another store’s address empties the cart only after a warning', async ({ app, service }) => {
  await app.signIn();
  await app.open('/rewards/home-delivery/products/avocados');
  await app.press(/^Add to cart/);
  await app.press('View cart');
  await app.press(/^Deliver to/);

  const search = async (text: string) => {
    await app.page.getByRole('searchbox').fill(text);
    // The text becomes a pattern as it is, so it must not hold characters with a special meaning
    // there. It only has to match the start of a suggestion.
    await app.press(new RegExp(`^${text}`));
  };
  await search('9 Palm Walk');
  await app.see('We don’t deliver here yet');
  await app.press('Try another address');

  await search('400 Mill Street');
  await app.see('Start a new cart?');
  await app.press('Keep my cart');
  assert.deepEqual((await readCart(service)).items, { avocados: 1 });

  // The app asks once more by itself.
  await service.refuse('/storefront/locations/nearest', { status: 500, code: 'INTERNAL_ERROR' }, { times: 2 });
  await app.press(/^400 Mill Street/);
  await app.see('We couldn’t find a store for this address. Please try again.');

  // The answer to the first press comes last and must not count.
  await service.fault('/storefront/locations/nearest', { kind: 'delay', ms: 1500 });
  await app.press(/^400 Mill Street/);
  await app.page.getByRole('searchbox').fill('52 Finch Street Apt 3A');
  // The suggestion is matched without the apartment, which is typed in the search but needn't
  // stand in the same form in the list.
  await app.press(/^52 Finch Street/);
  await app.press('Deliver here');
  await app.see('52 Finch Street, Apt 3A');
  // Had the late answer for Mill Street counted, the cart would belong to store 1202.
  assert.equal((await readCart(service)).fulfillmentLocation, 1101);

  await app.press(/^Deliver to/);
  await search('400 Mill Street');
  await app.press('Change address');
  // The last question can still be closed.
  await app.see('If there’s an apartment or unit number, add it here.');
  await app.page.keyboard.press('Escape');
  await app.seeNoMore('If there’s an apartment or unit number, add it here.');
  // Agreeing to change the address empties nothing yet. The cart is replaced only after the last
  // step, Deliver here.
  assert.deepEqual((await readCart(service)).items, { avocados: 1 });
  await app.press(/^400 Mill Street/);
  await app.press('Change address');
  await app.press('Deliver here');
  await app.see('Your cart is empty');
  await app.press('Start shopping');
  await app.reload();
  await app.press(/^Add to cart/);
  await app.press('View cart');
  await app.see('400 Mill Street');
  await seeCart(app, service, '$4.49', { avocados: 1 });
  assert.equal((await readCart(service)).fulfillmentLocation, 1202);

  // On another phone, the member’s home is the address, and the cart still belongs to the other store.
  await app.page.evaluate(() => localStorage.clear());
  await app.open('/rewards/home-delivery/bundles/big-salad');
  await app.press('Add to cart');
  await app.see('Start a new cart?');
  await app.press('Keep my cart');
  assert.deepEqual((await readCart(service)).items, { avocados: 1 });
  await app.open('/rewards/home-delivery/cart');
  await app.see('The store with these items doesn’t deliver to your address.');
  await app.press('Start a new cart');
  // Keeping the cart leaves the member with an address its store doesn't serve. Choosing Mill
  // Street again brings both together, and Continue comes back.
  await app.press('Keep my cart');
  await app.press(/^Deliver to/);
  await search('400 Mill Street');
  await app.press('Deliver here');
  await app.find(/^Continue/).waitFor();

  // The store runs out while the cart waits.
  await app.page.request.post(`${app.url}/-/partner/delivery/stock`, {
    data: { storeId: 1202, productId: 'avocados', units: 0 },
  });
  await app.reload();
  await app.see('Sold out');
  assert.equal(await app.find(/^Continue/).isDisabled(), true);
  await app.press('Remove Avocados');
  await app.see('Your cart is empty');
  // No store lies behind a cart that a link or a reload opened.
  await app.press('Start shopping');
  await app.see('Groceries, at your door');
});
