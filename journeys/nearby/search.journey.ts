/*
 * Tests the search screen behind Nearby by typing into its field and watching both the places
 * shown and the requests sent. One journey follows a search from the keyboard to a merchant and
 * back to the recent searches; the other goes through a refusal, an empty result and a suggested
 * search.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

const SEARCH = '/omnisearch';

journey('Nearby’s search finds a place by keyboard, and remembers the search', async ({ app, page, service }) => {
  await app.signIn();
  await app.open('/neighborhood');
  await app.press(/^Search places/);
  await app.see('Suggestions');
  await page.keyboard.type('osteria l', { delay: 20 });
  const place = app.find(/Osteria Lina.*Italian/);
  await place.waitFor();
  await page.getByAltText('Osteria Lina image').waitFor();
  await app.checkScreen('search results');
  await place.press('Enter');
  await app.arriveAt('/merchant/osteria-lina');
  await page.getByTestId('merchant-page').waitFor();

  // Typing letter by letter may send searches for unfinished text, so the last request is the one
  // that must carry the whole query.
  const body = (await service.requests('POST', SEARCH)).at(-1)?.body as Record<string, unknown>;
  assert.deepEqual([body.query, body.pageSize], ['osteria l', 10]);
  await app.open('/neighborhood/search');
  await app.see('Recent searches');
  await app.press('osteria l');
  await page.getByTestId('result-osteria-lina').waitFor();
  const [event] = await service.requests('POST', '/v1/vais-events');
  assert.equal((event?.body as { merchantId: string } | undefined)?.merchantId, 'osteria-lina');
});

journey('A failed search keeps the previous places, and no match says what to try', async ({ app, page, service }) => {
  await app.signIn();
  await app.open('/neighborhood/search');
  const field = page.getByRole('searchbox');
  await field.fill('pilates');
  await app.see('Form Pilates');

  await service.refuse(SEARCH, { status: 422, code: 'UNAVAILABLE' });
  // Listens before filling, or a quick answer could be missed. Waiting for the refused answer
  // matters too: checked earlier, the old place would still be there simply because nothing had
  // come back.
  await Promise.all([page.waitForResponse(`**${SEARCH}`), field.fill('pharmacy')]);
  await app.see('Form Pilates');

  await field.fill('zzzz');
  await app.see('No places found');
  await field.fill('sushi');
  await app.press('Search for “sushi”');
  await page.getByTestId('result-sora-table').waitFor();
});
