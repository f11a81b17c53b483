/*
 * Finds places by typing in two address fields of a demo screen, reached through the developer
 * options. One field is followed down to its requests, and the other is tried with no results and
 * with a search that fails once.
 */
import assert from 'node:assert/strict';
import { openDeveloperOptions } from '../developer/steps.ts';
import { journey } from '../lib/journey.ts';

journey('A place is found by typing, also after a failed search', async ({ app, page, service }) => {
  await app.signIn();
  await openDeveloperOptions(app);
  await app.press('Screens', 'tab');
  await app.fill('Search screens', 'PlaceSearch');
  await app.press('PlaceSearchDemo');
  await app.press('Navigate');

  await app.fill('Address', '52 ald');
  await app.see('Powered by Google');
  await app.checkScreen('Address results');
  await app.press(/^52 Alder Court/);
  await app.see('Chosen: 52 Alder Court, Brooklyn, NY 11201, USA');
  const [search] = await service.requests('GET', '/property/autocomplete');
  const [details] = await service.requests('GET', '/property/details');
  const token = new URLSearchParams(search?.query).get('sessionToken');
  assert.ok(token);
  // Search and details must carry the same token, though the two requests spell the parameter
  // differently. That is how Google Places ties them into one session.
  assert.equal(new URLSearchParams(details?.query).get('sessiontoken'), token);

  await app.fill('Destination', 'zzzz');
  await app.see('No places found');

  // Fails a single search, so pressing "Try again" gets real results without new typing.
  await page.route('**/places/autocomplete', (route) => route.fulfill({ status: 400, json: {} }), { times: 1 });
  await app.fill('Destination', 'jfk');
  await app.press('Try again');
  await app.press(/^John F\. Kennedy/);
  await app.see(/^Chosen: John F\. Kennedy .*New York, NY, USA$/);
});
