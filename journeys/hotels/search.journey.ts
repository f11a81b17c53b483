/*
 * Exercises hotel search from the destination field to the choice of a rate, including failed
 * searches, an expired rate and a guest who has to sign in midway. The journeys drive the screens
 * and then read the requests the service received, so both the display and the data sent are
 * checked. Stay dates are counted from today, which keeps them in the future whenever the journeys
 * run. Failures are set up just before the step that should meet them, and their order matters
 * because they are used up by the next matching request.
 */
import assert from 'node:assert/strict';
import type { Hotel } from '@travel/hotels/types';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import type { HotelSearchRequest } from '../../src/teams/travel/features/hotel-search/requests.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { enterAda } from '../shell/member.ts';

/**
 * Gives the UTC calendar date, whatever zone the phone is in. On March 1, 2027 at 23:00 UTC,
 * inDays(40) is 2027-04-10.
 */
const inDays = (days: number) => new Date(Date.now() + days * DAY_MS).toISOString().slice(0, 10);
/**
 * Two nights, written as the query string that the hotel pages read from their address.
 */
const stay = `checkInDate=${inDays(40)}&checkOutDate=${inDays(42)}`;

const SEARCH = '/travel/hotels/search';
const DETAILS = '/travel/hotels/:hotelId/details';

async function chooseDestination(app: App, text: string, destination: RegExp) {
  await app.press(/^Where to/);
  // Typed key by key with short pauses, as a person would, so that searching while typing is put
  // to the test. Filling the field at once would skip that.
  await app.page.getByRole('searchbox').filter({ visible: true }).pressSequentially(text, { delay: 40 });
  await app.press(destination);
}

journey(
  'A hotel in Paris is found, priced, compared on the map, and a rate leads to checkout',
  async ({ app, service, page }) => {
    await app.signIn();
    await app.open('/travel');
    await app.press('Hotels', 'tab');
    await app.press('Search hotels');
    await app.see('Choose where you’re going to search.');
    await chooseDestination(app, 'par', /^Paris Île-de-France/);
    // Three keys were typed but a single query is expected, so the app must wait for a pause in
    // typing instead of asking for "p" and "pa" as well.
    const asked = await service.requests('GET', '/travel/hotels/locations');
    assert.deepEqual(
      asked.map(({ query }) => new URLSearchParams(query).get('query')),
      ['par'],
    );
    await app.press(/^Check in/);
    // Next month's 10th and 12th lie ahead on whatever day this runs; this month's might be over.
    await app.press('Next month');
    await app.press(/^\w+day, \w+ 10\b/);
    await app.press(/^\w+day, \w+ 12\b/);
    await app.press('Done');
    await app.press(/^Rooms and guests/);
    // The third Increment button adds the child: the summary below goes to 1 child while rooms and
    // adults stay at 1 and 2.
    await app.find('Increment').nth(2).click();
    await app.press(/^Age of child 1/);
    await app.press('7 years', 'menuitemradio');
    await app.checkScreen('the guests');
    await app.press('Done');
    await app.see('1 room, 2 adults, 1 child (7y)');

    await app.press('Search hotels');
    // Two adults and one child make the 3 guests.
    await app.see(/^\w{3} 10 - 12, 20\d\d • 3 guests$/);
    await app.see('per night');
    const [request] = await service.requests('POST', SEARCH);
    const body = request?.body as HotelSearchRequest;
    // The days must arrive as picked. A conversion between New York time and UTC that slipped by a
    // day would end in 09 or 11.
    assert.match(body.checkInDate, /-10$/);
    assert.match(body.checkOutDate, /-12$/);
    assert.deepEqual(body.childrenAges, [7]);

    await app.press('Stars');
    // The pattern matches a radio of whatever name, so this takes the second choice in the star
    // filter.
    await app.find(/./, 'radio').nth(1).click();
    await app.press('Apply');
    await app.seeNoMore('Le Petit Atelier');
    await app.press('Show map');
    await app.find(/^Maison Violette \$/).waitFor();
    // Drags the map 30 pixels down, in steps so that it registers as a movement, which brings up
    // the offer to search the area now in view.
    await page.mouse.move(190, 300);
    await page.mouse.down();
    await page.mouse.move(190, 330, { steps: 5 });
    await page.mouse.up();
    await app.press('Search this area');
    await app.see('Hotels in this area');
    await app.press(/^Maison Violette \$/);
    await app.checkScreen('the map');
    // The marker's name goes on with a price and the card's with a 4, so this pattern and the link
    // role pick the card.
    await app.press(/^Maison Violette 4/, 'link');

    await app.see('Le Marais, Paris, France');
    await app.press('Rooms', 'tab');
    await app.see(/^Includes .* taxes/);
    await app.press(/before \w{3}, \w{3} \d+/);
    await app.see(/^Full refund/);
    await app.checkScreen('the cancellation policy');
    await app.press('Close');
    await app.press(/^Choose /);
    // The room list going away is the sign that the choice has led on from the hotel page.
    await page.getByTestId('hotel-room').first().waitFor({ state: 'hidden' });
  },
  { phone: { timezoneId: 'America/New_York' } },
);

journey(
  'A search without hotels, one that fails and an expired rate each have a way on',
  async ({ app, service, page }) => {
    await app.signIn();
    // Limited to one refusal, so that "Try again" reaches a working search.
    await service.refuse(SEARCH, { status: 500, code: 'SYSTEM_ERROR' }, { times: 1 });
    await app.open(`/travel/hotels?searchId=city-tyo&${stay}`);
    await app.see('Something went wrong. Please try again later.');
    await app.press('Try again');
    await app.see('Hotel Sazanami');

    await service.refuse(
      SEARCH,
      { status: 429, code: 'TOO_MANY_SEARCHES', message: 'Too Many Attempts' },
      { times: 1 },
    );
    await app.reload();
    await app.see('Too many requests — please wait a moment before searching again.');

    // From day 40 to day 80 is 40 nights, over the limit of 30.
    await app.open(`/travel/hotels?searchId=city-tyo&checkInDate=${inDays(40)}&checkOutDate=${inDays(80)}`);
    await app.see(/^Choose a stay of up to 30 nights/);

    // The filter comes in through the address and leaves no hotels; clearing it must bring the
    // results back with city and dates kept.
    await app.open(`/travel/hotels?searchId=city-tyo&amenities=beach&${stay}`);
    await app.see('No hotels found');
    await app.see('Try changing your filters, dates or destination to see results.');
    await app.press('Clear filters');
    await app.see('Hotel Sazanami');

    // Takes the real details and moves each rate's expiry to a day ago. It applies once, so the
    // details fetched after the warning carry their own expiry times.
    await page.route(
      '**/travel/hotels/*/details',
      async (route) => {
        const response = await route.fetch();
        const hotel = (await response.json()) as Hotel;
        const rooms = hotel.rooms?.map((room) => ({
          ...room,
          rates: room.rates.map((rate) => ({ ...rate, expiresAt: new Date(Date.now() - DAY_MS).toISOString() })),
        }));
        await route.fulfill({ json: { ...hotel, rooms } });
      },
      { times: 1 },
    );
    await app.open(`/travel/hotels/tyo-hotel-sazanami?${stay}`);
    await app.press('Rooms', 'tab');
    await app.press(/^Choose /);
    await app.see('This rate has expired. Please choose your room again.');
    // Rooms from the first load may still be on screen, so their presence alone proves nothing.
    // Waiting for the second details request comes first; it also keeps the refusal set up next
    // from being spent on that request.
    while ((await service.requests('POST', DETAILS)).length < 2) await page.waitForTimeout(50);
    await page.getByTestId('hotel-room').first().waitFor();

    await service.refuse(DETAILS, { status: 500, code: 'SYSTEM_ERROR' }, { times: 1 });
    await app.press(/^1 room/);
    // Changing the guests makes the app ask for rates again, and this request meets the refusal.
    await app.find('Increment').nth(1).click();
    await app.press('Done');
    await app.see('We couldn’t load rooms for these dates');
    // The hotel itself has to stay on screen although its rooms failed to load.
    await app.see(/^Hotel Sazanami/);
    await app.press('Try again');
    await page.getByTestId('hotel-room').first().waitFor();
  },
  { phone: { timezoneId: 'Asia/Tokyo' } },
);

journey('A guest signs in to search or to choose a rate, and finds everything as it was', async ({ app, service }) => {
  await app.open('/travel?tab=hotels');
  await chooseDestination(app, 'waik', /^Waikiki Beach/);
  await app.press('Search hotels');
  await app.find('Use my password').waitFor();
  // The guest was asked to sign in. Going back must return to the search with the destination
  // still chosen.
  await app.goBack();
  await app.find(/^Where to Waikiki Beach/).waitFor();

  await app.open(`/travel/hotels/hnl-hotel-kai-nani?${stay}&childrenAges=7`);
  await app.press('Rooms', 'tab');
  await app.press(/^Choose /);
  await enterAda(app);
  await app.press('Rooms', 'tab');
  await app.see(/^(Zelk|Vellora) rate$/);
  // The newest request is taken, as the page may have asked for details before the sign-in too.
  const request = (await service.requests('POST', DETAILS)).at(-1);
  // The strict comparison also rejects extra fields. Dates and the child's age come from the
  // address, while 2 adults and 1 room are what the app fills in when the address names neither.
  assert.deepEqual(request?.body, {
    checkInDate: inDays(40),
    checkOutDate: inDays(42),
    numGuestAdults: 2,
    numRooms: 1,
    childrenAges: [7],
  });
});
