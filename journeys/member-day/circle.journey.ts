/*
 * Takes an applicant from the introduction to a claimed offer, and another member through claims
 * that go wrong. Faults are set before the press that is to meet them; one without `times` is used
 * up by a single matching request, so the same press goes through the next time. What the app
 * shows is then held against what the service has: the credits in its books, or the tags in its
 * log.
 */
import assert from 'node:assert/strict';
import { ADA_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { scrollTo } from '../placements/steps.ts';

interface Books {
  credits: { description: string; valueCents: number }[];
}

const ISSUE = '/ambrel/offers/issue';

journey('An applicant joins the circle, reads its feed and claims an offer once', async ({ app, service }) => {
  await app.signIn();
  await scrollTo(app, 'Get to know Ambrel');
  await app.press(/Get to know Ambrel/);
  await app.pressDouble('Skip');
  await app.press('Apply to join');
  await app.press('Send application');
  await app.see('Please answer this question');
  await app.fill('What do you love about your neighborhood?', 'The bakery that knows my order');
  await app.fill(/^Who would you bring to dinner/, 'My sister, to Osteria Lina');
  await service.refuse('/ambrel/application', { status: 503, code: 'UNAVAILABLE' }, { method: 'POST' });
  await app.press('Send application');
  await app.see('We couldn’t send your application. Please try again.');
  // What was sent is confirmed, whether or not the membership can be read now.
  await service.refuse('/ambrel/membership', { status: 503, code: 'UNAVAILABLE' });
  await app.press('Send application');
  await app.see(/^Your application is in/);

  const now = await service.now();
  await service.setClock(new Date(now.getTime() + 60_000));
  await app.press('Step inside');
  await app.see('The table by the kitchen door');
  // `isSeen` counts at once and doesn't wait, so a story of the feed has to be seen first; on a
  // feed still loading this would pass for nothing.
  assert.ok(!(await app.isSeen('Steam at sunrise on the lake')), 'A story for another city stays out of the feed.');
  await app.press('By the water');
  await app.see('The tide is out');
  await app.press('Dining');

  await app.press(/The table by the kitchen door/);
  // The service issues the offer but the app gets no answer, and the button is clicked twice
  // besides. However often the app asks, the books below may hold one credit of 2000 cents; a
  // second one would make the list longer and fail the comparison.
  await service.loseAnswer(ISSUE, { method: 'POST' });
  await app.findReady('Claim $20').dblclick();
  await app.see('Dinner’s on Lina');
  await app.press('Close');
  await app.press('How to use it');
  await app.see('Dinner’s on Lina');

  const { [ADA_ID]: books } = await service.world<Record<string, Books>>('books');
  const claimed = books?.credits.filter(({ description }) => /Osteria Lina|Form Pilates/.test(description)) ?? [];
  assert.deepEqual(
    claimed.map(({ description, valueCents }) => [description, valueCents]),
    [['$20 dining credit from Osteria Lina', 2000]],
  );
});

journey('A claim that is refused says why, and the offer can still be claimed', async ({ app, page, service }) => {
  await app.signIn(CORA_ID);
  await app.open('/ambrel/feed/reformer-class');
  await service.refuse(ISSUE, { status: 404, code: 'OFFER_NOT_FOUND' }, { method: 'POST' });
  await app.press('Claim $35');
  await app.see('Offer ended: There’s more waiting for you in the feed.');
  // The connection goes down right after the claim.
  app.expectError(/ERR_INTERNET_DISCONNECTED/);
  // The order matters: the service answers first, so the claim counts there, then the connection
  // goes, and only then does the app get the answer. It has to show the claimed offer while
  // offline.
  await page.route(/\/ambrel\/offers\/issue$/, async (route) => {
    const response = await route.fetch();
    await page.context().setOffline(true);
    await route.fulfill({ response });
  });
  await app.press('Claim $35');
  await app.see('See you on the reformer');
  await page.context().setOffline(false);
  const tags = (await service.requests('POST', '/marketeer/tags')).map(({ body }) => (body as { tag: string }).tag);
  assert.ok(tags.includes('ambrel_viewed_reformer-class'), 'A story opened by a link is no longer new.');

  // Twenty refusals, so that asking again doesn't bring an answer either.
  await service.refuse('/marketeer/audiences/check', { status: 500, code: 'UNAVAILABLE' }, { times: 20 });
  await app.open('/ambrel/feed');
  await app.see('Winter, from the inside');
  assert.ok(!(await app.isSeen('The garden behind Alder Street')), 'Without an answer, targeted stories stay hidden.');
});
