/*
 * Buys gift cards in the app while the service loses, delays or refuses answers, and checks that a
 * member pays once and is told the truth about the outcome. The screen shows what the member
 * learns, while the service's stored cards and the points in its books show what really happened;
 * the journeys compare the two. Each purchase starts by moving the service's clock away from a
 * member day. Faults that last are cleared at the moment when the app should be able to find out
 * how the purchase ended.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { GiftCard } from '../../local-service/subsystems/gift-cards/cards.ts';
import { ADA_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { openRewards, pointsInBooks } from '../rewards/steps.ts';
import { enterCode, field } from '../sign-in/steps.ts';

/**
 * Purchases are posted here, and the same path also answers GET, so the faults below name the
 * method they are meant for.
 */
const PURCHASES = '/gift-cards/cards';

/** The secure labels draw in closed shadow trees, which this opens for the test. */
const openShadowTrees = (page: Page) =>
  page.addInitScript(() => {
    // The original is kept before it is replaced, since the replacement calls it. Init scripts run
    // before a page's own scripts, so this has to be registered before the app is opened; elements
    // that already have a closed root would stay unreadable.
    const attach = Element.prototype.attachShadow;
    Element.prototype.attachShadow = function (options) {
      return attach.call(this, { ...options, mode: 'open' });
    };
  });

/** Halfway between two member days, since the day before one opens with a warning. */
async function avoidMemberDay(service: ServiceControl) {
  const today = await service.now();
  // Starts from the service's clock, not the machine's. In December the month index becomes 12,
  // which `Date.UTC` carries over into January of the next year.
  await service.setClock(new Date(Date.UTC(today.getUTCFullYear(), today.getUTCMonth() + 1, 15, 17)));
}

journey('A card is bought once though the answer is lost, then shown and marked as spent', async (tools) => {
  const { app, page, service } = tools;
  await openShadowTrees(page);
  await avoidMemberDay(service);
  await app.open('/travel');
  await app.press('Everyday Rewards', 'tab');
  await app.press(/^Copper Kettle Coffee/);
  await app.see('Sign in');

  await app.signIn();
  await openRewards(app);
  await app.press(/^Gift cards/);
  await app.arriveAt('/rewards/gift-cards');
  await app.press('Search gift cards');
  const coffee = page.getByTestId('gift-card-search').getByText('Copper Kettle Coffee');
  // With the card moved out of view first, the check after typing proves that the new results
  // start in sight again.
  await app.scrollAway(coffee);
  await app.fill('Search gift cards', 'co');
  await app.seeInSight(coffee);
  await app.fill('Search gift cards', 'books');
  await app.press(/^Story Corner Books/);
  await app.checkScreen('gift card options');
  await app.press(/^For me/);
  await app.see('1,429 pts');
  // The slow conversion opens a gap of 1.5 seconds in which the old price must be gone and the new
  // one can't be there yet. Without it the gap could pass unseen.
  await service.delay('/loyalty/points/conversion', 1500);
  await app.fill('Gift card amount in dollars', '35');
  // Until the new price is there, no price shows.
  await app.seeNoMore('1,429 pts');
  assert.equal(await app.isSeen('5,000 pts'), false);
  await app.see('5,000 pts');
  // The purchase meets two obstacles, a lost answer and a demand for a code. Both are in place
  // before the press, and the purchase must still come out as one card and one payment.
  await service.loseAnswer(PURCHASES, { method: 'POST' });
  const proof = { requestVerificationId: 'held-purchase', alternativeLoginMethods: ['sms'] };
  await service.challenge(PURCHASES, 'STEP_UP_REQUIRED', proof, { method: 'POST' });
  const swipe = app.find('Swipe to buy');
  await swipe.press('Enter');
  // An impatient second press. The button may already be gone or blocked by then, so a failure to
  // press it is ignored; the books decide whether it did harm.
  await swipe.press('Enter').catch(() => {});
  await app.press(/^Text me a code/);
  await app.see(/^We’ll submit your payment right after/);
  await field(app, 'Code').waitFor();
  await enterCode(app, service, 'SMS');
  await app.see('You paid 5,000 pts');

  // Cards without a purchase key are left out, so that the count covers purchases alone.
  const bought = (await service.world<GiftCard[]>('gift-cards')).filter(({ purchaseKey }) => purchaseKey);
  assert.equal(bought.length, 1);
  assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Story Corner Books gift card'), [-5000]);
  await page.getByTestId('gift-card-barcode').locator('svg path').first().waitFor();
  // The root is readable here because `openShadowTrees` forced it open; for a closed one
  // `shadowRoot` is null. The label shows the code in groups, so spaces are removed before
  // comparing.
  const shown = await page.getByTestId('gift-card-code').evaluate((label) => label.shadowRoot?.textContent);
  assert.equal(shown?.replaceAll(' ', ''), bought[0]?.code);

  await app.press('Mark as spent');
  // The same test of a lost answer for marking the card: the app must still arrive at the moved
  // card instead of an error.
  await service.loseAnswer(`${PURCHASES}/:cardId/spent`);
  await app.press('Move to spent');
  await app.see('Moved to your spent cards');
  await app.find('Show card number').waitFor();
  await app.open('/rewards/gift-cards');
  await app.press('View all: Past gift cards');
  await app.find(/^Story Corner Books/).waitFor();
  await app.open('/rewards/activity');
  await app.see('Story Corner Books gift card');
});

journey('Whoever presses again beside the news of their purchase is asked first', async ({ app, service }) => {
  await avoidMemberDay(service);
  await app.signIn();
  await app.open('/rewards/gift-cards/search');
  await app.fill('Search gift cards', 'books');
  await app.press(/^Story Corner Books/);
  await app.press(/^For me/);
  await app.see('1,429 pts');
  // Every answer to a purchase is lost until the faults are cleared, so repeating the request
  // can't tell the app how it ended.
  await service.loseAnswer(PURCHASES, { method: 'POST', times: 'always' });
  await app.findReady('Swipe to buy').press('Enter');
  await app.see('This may still be going through');
  await service.clearFaults();
  await app.press('Got it');
  await app.see('Your gift card purchase went through');
  // This press comes after the news of the first purchase, so it must lead to a question. The
  // single entry in the books shows that nothing was bought by it.
  await app.findReady('Swipe to buy').press('Enter');
  await app.see('Your earlier attempt went through');
  assert.equal((await pointsInBooks(service, ADA_ID, 'Story Corner Books gift card')).length, 1);
});

journey('A card is bought once, also after a refusal and a new sign-in', async ({ app, service }) => {
  await avoidMemberDay(service);
  // Includes the sign-in, because the second round starts from a signed-out app.
  const chooseCard = async () => {
    await app.signIn();
    await app.open('/rewards/gift-cards/search');
    await app.fill('Search gift cards', 'books');
    await app.press(/^Story Corner Books/);
    await app.press(/^For me/);
    await app.see('1,429 pts');
  };
  await chooseCard();
  // The card is bought, and whoever repeats the lost request, the browser or the app, is turned away.
  await service.loseAnswer(PURCHASES, { method: 'POST' });
  await service.refuse(PURCHASES, { status: 429, code: 'TOO_MANY' }, { method: 'POST', times: 'always' });
  // Reading the cards fails too, so the app can't learn of the purchase before the member logs
  // out.
  await service.refuse(PURCHASES, { status: 500, code: 'DOWN' }, { method: 'GET', times: 'always' });
  const swipe = app.find('Swipe to buy');
  await swipe.press('Enter');
  // Which of the two texts comes depends on whether the app last met the lost answer or a refusal,
  // so either is accepted.
  await app.see(/^(This may still be going through|Something went wrong)/);

  await app.open('/account');
  await app.press('Log out');
  await app.see('Sign in');
  await chooseCard();
  // The faults stay on through the new sign-in and the choice of the card. Once they are gone, the
  // app must find the earlier purchase without being asked.
  await service.clearFaults();
  await app.see('Your gift card purchase went through');
  await swipe.press('Enter');
  await app.see('Your earlier attempt went through');
  assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Story Corner Books gift card'), [-1429]);
});

journey('The last card is bought for a friend with credit, and its outcome is found later', async (tools) => {
  const { app, page, service } = tools;
  await avoidMemberDay(service);
  await app.signIn(CORA_ID);
  await app.open('/rewards/gift-cards/search?category=travel');
  await app.press(/^Harbor Line Ferries/);
  await app.press(/^For a friend/);
  await app.press('$40');
  // The credit covers 25 of the 40 dollars. At 5,000 points for 35 dollars, the remaining 15 cost
  // 2,142.86 points, shown as 2,143.
  await app.see('$25 credit + 2,143 pts');
  await service.loseAnswer(PURCHASES, { method: 'POST', times: 'always' });
  await app.findReady('Swipe to buy').press('Enter');
  await app.see('This may still be going through');
  await service.clearFaults();
  await app.press('Got it');
  await app.see('Your gift card purchase went through');
  await app.find('Sold out').waitFor();
  assert.deepEqual(await pointsInBooks(service, CORA_ID, 'Harbor Line Ferries gift card'), [-2143]);

  await app.press('See your card');
  await app.find('Share gift').waitFor();
  await app.open('/rewards/gift-cards/yours');
  await app.press('Sent', 'radio');
  await app.press(/^Harbor Line Ferries/);
  // Loaded before the friend opens the gift, so that this screen doesn't know of it.
  await app.find('Keep it for myself').waitFor();
  // The link holds a token that the test reads from the service's stored cards.
  const gift = (await service.world<GiftCard[]>('gift-cards')).find(({ giftToken }) => giftToken);
  // A second page in the same browser leaves the member's screen as it was, with the offer to keep
  // the card still on it.
  const friend = await page.context().newPage();
  await friend.goto(`${app.url}/-/web/gift/${gift?.giftToken}`);
  await friend.getByRole('button', { name: 'Open your gift' }).click();
  await friend.getByText(gift?.code.slice(-4) ?? '').waitFor();
  await friend.close();
  await app.press('Keep it for myself');
  await app.press('Keep the card');
  await app.see('Your friend has already opened this gift card.');
});

journey('A balance that can’t be loaded is never shown as 0', async ({ app, service }) => {
  await app.signIn(CORA_ID);
  await service.refuse('/loyalty/user', { status: 500, code: 'DOWN' }, { times: 'always' });
  // The purchase path is refused for reading as well, so the screen has to cope with two failures
  // at once.
  await service.refuse(PURCHASES, { status: 500, code: 'DOWN' }, { times: 'always', method: 'GET' });
  await app.open('/rewards/gift-cards');
  await app.see('$25.00');
  await app.see('View all');
  // A check for absence passes on an empty page, so the lines before it wait until the credit and
  // the list are shown.
  assert.equal(await app.isSeen(/^0 points/), false);
  await app.press(/^Copper Kettle Coffee/);
  await app.press(/^For me/);
  await app.find('Swipe to buy').waitFor();
  // An unknown balance treated as 0 would show here as a demand for more points.
  assert.equal(await app.isSeen(/more points/), false);
});
