/*
 * Covers the offer placements across the app: loading on scroll, claiming, failures, dragging,
 * category filters and the links that lead out of them. Most journeys act on the screen and then
 * check the path or the service's request log. The failure journey rewrites the placements
 * response in the browser, so broken entries sit between good ones and the good ones must still
 * appear.
 */
import assert from 'node:assert/strict';
import { ADA_ID, BEN_ID } from '../../local-service/subsystems/start/members.ts';
import { openDeveloperOptions } from '../developer/steps.ts';
import { journey } from '../lib/journey.ts';
import { scrollTo } from './steps.ts';

const RANKED = '/marketplace/offers/ranked';
const ISSUE = '/marketeer/offers/issue';

journey('For you loads as it is scrolled, and an offer is claimed once', async ({ app, page, service }) => {
  await app.signIn();
  await app.see('Around your home');
  // Matches a line such as "3X points · 0.25 mi", so the distance has to be under one mile.
  await app.see(/^\dX points · 0\.\d\d mi$/);
  await app.see('Get started');
  // Repeated requests are fine here. The set only has to show that they all named the same model.
  const models = (await service.requests('POST', RANKED)).map(
    ({ body }) => (body as Record<string, string>).recommendationModel,
  );
  assert.deepEqual([...new Set(models)], ['EARN_POINTS_NEIGHBORHOOD']);

  await scrollTo(app, 'Claim to earn');
  await scrollTo(app, 'Good to know');
  const headings = await page.getByText(/^(Get started|Offers for you|Good to know)$/).allTextContents();
  assert.deepEqual(headings, ['Get started', 'Offers for you', 'Good to know']);
  const pills = page.getByTestId('placement-offers_for_you').getByText('Claim to earn');
  // Indexes start at zero, so this waits for the sixth pill before the count is taken.
  await pills.nth(5).waitFor();
  await app.see('+1 more benefit');
  await app.press(/Claim to earn/);
  await service.refuse(ISSUE, { status: 422, code: 'UNAVAILABLE' });
  await app.press('Claim offer');
  await app.see('We couldn’t claim this offer. Please try again.');
  await app.checkScreen('the offer sheet');
  // A refused claim must leave the six offers as they were.
  assert.equal(await pills.count(), 6);

  // The answer is held back for 400 ms so that the second click comes while the first claim is
  // still under way.
  await service.delay(ISSUE, 400);
  await app.findReady('Claim offer').dblclick();
  await app.see(/^Claimed$/);
  await app.seeNoMore(/couldn’t claim/);
  await app.press('Close');
  await pills.nth(4).waitFor();
  assert.equal(await pills.count(), 5);
  // One request was refused and one accepted. A third would mean that the double click had claimed
  // twice.
  assert.equal((await service.requests('POST', ISSUE)).length, 2);
  const claims = await service.world<Record<string, object>>('offer-claims');
  assert.deepEqual(Object.values(claims[ADA_ID] ?? {}), ['ISSUED']);

  await scrollTo(app, 'Recent activity');
  // The raised figure must have its footnote, which the next line looks for.
  await app.see(/^\$\d+ Zelk Cash[¹²]$/);
  await app.see(/^[¹²] Claim the offer before you pay/);
  await page
    .getByTestId('recent-activity')
    .getByRole('button', { name: /\+\d+ pts/ })
    .first()
    .click();
  await page.waitForURL(/rewards\/activity\/./);
});

journey('A placement that fails or can’t be drawn costs only itself', async ({ app, page, service }) => {
  // Errors about the broken placements are part of this journey and have to be announced before
  // they occur.
  app.expectError(/unknown layout|merchantsList/);
  // The route is set before signing in because the home asks for its placements right after.
  await page.route('**/screens/ForYou/placements', async (route) => {
    const { placements } = await (await route.fetch()).json();
    const [first] = placements;
    const unknownLayout = { ...first, id: 'grid', heading: 'A grid', blockDisplayMobile: { blockDisplayType: 'GRID' } };
    const unknownCard = { ...first, id: 'cube', heading: 'A cube', blockType: { blockName: 'CUBE' } };
    const malformed = { ...first, id: 'odd', heading: 'An odd one', merchantsList: 7 };
    // The good second placement comes last, so it appears only if drawing carries on past the four
    // bad entries.
    await route.fulfill({ json: { placements: [first, unknownLayout, null, unknownCard, malformed, placements[1]] } });
  });
  // The refusal is repeated up to nine times to outlast the app's own retries. clearFaults then
  // lifts what is left of it, and the member's press succeeds.
  await service.refuse(RANKED, { status: 422, code: 'UNAVAILABLE', retry: true }, { times: 9 });
  await app.signIn();
  await app.see('We couldn’t load these offers');
  await app.see('Get started');
  await service.clearFaults();
  await app.press('Try again');
  await app.see(/^\dX points · /);

  await scrollTo(app, 'Recent activity');
  await app.see('Offers for you');
  // Scrolling past the placements first matters, since sections mount as they come near and would
  // otherwise be missing anyway.
  assert.equal(await app.isSeen(/A grid|A cube|An odd one/), false);
});

journey(
  'The travel ideas step by arrow and by drag, and lead to the partners',
  async ({ app, page }) => {
    await app.signIn();
    await app.open('/rewards');
    await app.press('Next');
    const card = app.find(/^Europe in the spring/);
    await card.scrollIntoViewIfNeeded();
    // Waits for the card to come to rest.
    await card.hover();
    const { x, y } = (await card.boundingBox()) ?? { x: 0, y: 0 };
    await page.mouse.move(x + 200, y + 100);
    await page.mouse.down();
    // Drags 160 pixels to the left, from x + 200 to x + 40, in twelve moves so that the page sees
    // a gesture and not a jump.
    await page.mouse.move(x + 40, y + 100, { steps: 12 });
    await page.mouse.up();
    await app.see('A mountain escape');
    // Letting go over a card must not count as a press on it, so the path stays the same until the
    // real press below.
    assert.equal(app.path, '/rewards');
    await app.press(/^A mountain escape/);
    await app.arriveAt('/rewards/transfer');
  },
  { phone: { reducedMotion: 'no-preference' } },
);

journey('A category chip asks the service for other offers', async ({ app, page, service }) => {
  await app.signIn();
  await app.open('/rewards/status');
  await app.press(/^Compare all tiers/);
  await app.press('• Annual hotel credit');
  await app.press(/^Offers near you/);
  await app.press('Pharmacy');
  const rows = page.getByTestId('placement-member_benefits');
  await rows
    .getByText(/ · Pharmacy · /)
    .nth(5)
    .waitFor();
  // Earlier requests were sent without the chip, so the last one is read for the filter.
  assert.deepEqual(
    ((await service.requests('POST', RANKED)).at(-1)?.body as { filters: object } | undefined)?.filters,
    { categories: ['PHARMACY'] },
  );
});

journey('A link opens the card offer, which leads to the cards', async ({ app }) => {
  await app.signIn(BEN_ID);
  await app.open('/wallet/card/offer');
  await app.see('Earn more with the Zelk Card');
  await app.press('See the cards');
  await app.arriveAt('/wallet/card/choose');
});

journey('A cardholder isn’t offered the card, and their own offers lead on', async ({ app, page }) => {
  await app.signIn();
  await app.open('/wallet/card/offer');
  await app.see('This offer isn’t available right now');
  await app.open('/wallet');
  await app.press(/^Put rent or a mortgage on your card/);
  await page.getByRole('dialog').getByRole('button', { name: 'Pay now' }).click();
  await app.arriveAt('/rent');
  await app.see('Water and parking');
});

journey('Travel’s stays lead to their pages', async ({ app, page }) => {
  await app.signIn();
  await app.open('/travel');
  await app.see('Stays close to home');
  await app.see(/^¹ Member perks/);
  // Looks for a text that ends in the mark right after a word, the reference that belongs to the
  // footnote above.
  await app.see(/\w¹$/);
  await page.getByTestId('placement-stays_nearby').getByText('View hotel').first().click();
  await page.waitForURL(/merchant/);
});

journey('A developer draws the placements of any screen id', async ({ app, page }) => {
  await app.signIn();
  await openDeveloperOptions(app);
  await app.press('Screens', 'tab');
  await app.fill('Search screens', 'PlacementTest');
  await app.press('PlacementTest');
  await app.press('Navigate');
  await page.getByLabel('Screen ID').fill('nowhere');
  await app.press('Load placements');
  // An unknown screen id must give an empty result, and the same form must still load a real one
  // afterwards.
  await app.see('No placements found');
  await page.getByLabel('Screen ID').fill('EverydayRewards');
  await app.press('Load placements');
  await app.see('Found 1 placement(s)');
  await app.see('Earn where you shop');
  await app.checkScreen('the placement test screen');
});
