/*
 * Takes one trip from planning through the advisor's proposal to a booked hotel, on a small phone.
 * Along the way the service refuses, loses answers, goes offline and stops, and after each trouble
 * the journey goes on from the same trip. The service's clock is moved forward to bring the
 * advisor's replies, and hotel prices are changed to see that the screens follow. The last checks
 * compare the advisor's stored state with what the proposal page shows.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

const REVIEW = '/travel/trips/:tripId/saved-items/:savedItemId/review';
const MESSAGES = '/travel/trips/:tripId/messages';
const SECOND = 1000;

/**
 * The part of the stored advisor state that this journey reads. The results are cast to it, so
 * nothing checks the shape at run time.
 */
interface Advice {
  tripId: string;
  messages: { messageSource: string; message: { text?: string } }[];
  saved: { kind: string; state: string }[];
}

journey(
  'A member plans a trip, reviews what the advisor proposes and goes on to book it',
  async ({ app, service, page }) => {
    // Counts from the service's own time and not from the machine's, so that one skip adds to the
    // one before.
    const skip = async (seconds: number) =>
      service.setClock(new Date((await service.now()).getTime() + seconds * SECOND));

    const setHotelPrices = (rateChange: number) =>
      fetch(`${app.url}/-/partner/hotels/market`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ rateChange }),
      });

    await app.signIn();
    await app.open('/travel');
    await app.press('Plan a trip', 'tab');
    await app.see('New York (LGA)');
    await app.press('Plan trip');
    await app.see('Choose where you’d like to go.');
    await app.press(/^Where to/);
    // Typed key by key with short pauses, so the search sees the text grow as it would under a
    // member's fingers.
    await page.getByRole('searchbox').filter({ visible: true }).pressSequentially('barce', { delay: 40 });
    await app.press(/^Barcelona/);
    await app.press(/^Leave/);
    await app.press('Next month');
    // Any weekday and any month will do. The 10th and 15th of next month lie ahead on whatever day
    // the journey runs.
    await app.press(/^\w+day, \w+ 10\b/);
    await app.press(/^\w+day, \w+ 15\b/);
    await app.press('Done');
    await app.press('Plan trip');
    await app.see('How would you like to plan?');
    await app.checkScreen('the new trip');
    await service.refuse('/travel/trips', { status: 503, code: 'UNAVAILABLE' }, { method: 'POST' });
    await app.press('Create trip');
    await app.see('We couldn’t create your trip. Please try again.');
    // Only the POST that creates the trip is handled here, and other requests to the same path
    // fall through. The network goes off after the service has made the trip but before the page
    // gets the answer, so the trip exists while loading it fails.
    await page.route(/\/travel\/trips$/, async (route) => {
      if (route.request().method() !== 'POST') return route.fallback();
      const response = await route.fetch();
      await page.context().setOffline(true);
      await route.fulfill({ response });
    });
    await app.press('Create trip');
    await app.see('Your trip is created.');
    await app.see('We couldn’t load this trip');
    await page.context().setOffline(false);

    // Either text ends the wait, so the next line can tell at once which of the two has come.
    await app.see(/^(Your advisor|Contact an advisor)$/);
    assert.equal(await app.isSeen('Contact an advisor'), false, 'The member has just asked for one');
    // Thirty seconds on the service's clock bring the proposal without a real wait.
    await skip(30);
    await app.see('Your proposal is ready');
    // The messages stay down across the reload, and the proposal must open all the same.
    await service.refuse(MESSAGES, { status: 500, code: 'DOWN' }, { times: 'always' });
    await app.reload();
    await app.see('We couldn’t load your advisor');
    await app.press('Review proposal');
    await service.clearFaults();
    await app.see('$0.00');
    await app.see(/^Price checked at /);

    // The airports of another option would cover those of the flight that the list shows.
    await app.press('Show map');
    const airports = page.getByTestId('proposal-map').getByText(/^[A-Z]{3}$/);
    // count() doesn't wait, so the first label has to be there before the labels are counted. One
    // flight has two airports.
    await airports.first().waitFor();
    assert.equal(await airports.count(), 2);
    await app.press('Show list');

    // The answer to the decision is lost, but the decision isn't.
    await service.loseAnswer(REVIEW);
    await app.press(/^Accept the .* flight$/);
    await app.see(/^1 accepted/);
    await app.press(/^Barcelona/, 'tab');
    assert.ok(await app.isInFront(/^Stay$/), 'Each part starts at its top');
    // The name is cut from the button's label, “Accept ” removed, and later finds the same hotel
    // on the map and at booking.
    const hotel = (
      (await app
        .find(/^Accept /)
        .first()
        .getAttribute('aria-label')) ?? ''
    ).replace('Accept ', '');
    await app.press(`Accept ${hotel}`);
    await app.see(/^2 accepted/);
    await app.press('Show map');
    // Another idea is so close by that its pin would hide the hotel’s.
    await app.press('2 ideas');
    await app.press(hotel);
    // Changed after the hotel was accepted, so a price kept from before would differ from a fresh
    // one.
    await setHotelPrices(5);
    await app.press(/Hotel · Barcelona/);
    await app.see(/^Price checked at /);
    const options = page.getByRole('radiogroup', { name: 'Your options' }).filter({ visible: true });
    // Takes the first dollar amount up to the next space: “$240 a night” gives “$240”. That text
    // must then be visible in exactly two places.
    const [price = ''] = (await options.getByRole('radio', { checked: true }).innerText()).match(/\$\S+/) ?? [];
    assert.equal(
      await page.getByText(price, { exact: true }).filter({ visible: true }).count(),
      2,
      'One hotel, one price',
    );
    // Compared by distinct path, so asking twice for one option counts once. Fewer paths than
    // priceable options means that at least one option was never asked about.
    const priced = await service.requests('GET', '/travel/trips/:tripId/saved-items/:savedItemId');
    const saved = ((await service.world('trip-advisors')) as Advice[]).at(-1)?.saved ?? [];
    const isPriceable = ({ kind }: Advice['saved'][number]) => kind !== 'activity';
    assert.ok(
      new Set(priced.map(({ path }) => path)).size < saved.filter(isPriceable).length,
      'Only options on screen ask for their price',
    );
    await app.goBack();
    await app.goBack();

    await app.press(/^\w+ \w+ Your proposal/);
    // Said before the stop, because the stop is what breaks the socket.
    app.expectError(/WebSocket/);
    await service.stop();
    await page.getByLabel('Message').filter({ visible: true }).fill('Is there a cheaper hotel?');
    await app.press('Send');
    await app.see('Error sending message');
    // The failed message must stay in the field, as it is sent again below without being typed
    // anew.
    assert.equal(await page.getByLabel('Message').filter({ visible: true }).inputValue(), 'Is there a cheaper hotel?');
    // It is still there when the member comes back.
    await app.goBack();
    await service.resume();
    await app.press(/^\w+ \w+ Your proposal/);
    await app.press('Send');
    await app.seeNoMore('Error sending message');
    await skip(10);
    await app.see(/^This one is easier on the budget/);
    assert.ok((await service.requests('POST', MESSAGES)).length >= 1);
    await app.goBack();

    await app.press('Review proposal');
    await app.press('Book');
    await app.checkScreen('what can be booked');
    await setHotelPrices(10);
    // Only the first press on Book meets the missing item. The second goes on to checkout, where
    // the price changed just above has to be announced.
    const gone = { status: 404, code: 'SAVED_ITEM_NOT_FOUND' };
    await service.refuse('/travel/trips/:tripId/saved-items/:savedItemId', gone, { times: 1 });
    await app.press(`Book ${hotel}`);
    await app.see('Your advisor has replaced this suggestion with another one.');
    await app.press(`Book ${hotel}`);
    await app.see(/^The price is now \$/);
    await app.see('Review and book');
    // The digits go to whatever the click has focused, as the keyboard is used directly and not
    // the field.
    await page.getByTestId('vault-cvv').click();
    await page.keyboard.type('123');
    await app.press(/^Book for/);
    await app.see('Booking confirmed');

    // What is booked is no longer proposed.
    const advice = ((await service.world('trip-advisors')) as Advice[]).at(-1);
    // The stored state still has both the flight and the hotel as accepted. The page opened below
    // counts one, because it leaves out the booked hotel.
    assert.deepEqual(
      advice?.saved.filter(({ state }) => state === 'USER_ACCEPTED').map(({ kind }) => kind),
      ['flight', 'hotel'],
    );
    // However many requests it took to send, the message is stored once.
    assert.equal(advice?.messages.filter(({ messageSource }) => messageSource === 'FROM_USER').length, 1);
    await app.open(`/travel/trips/${advice?.tripId}/proposal`);
    await app.see(/^1 accepted/);
  },
  { phone: { viewport: { width: 375, height: 667 } } },
);
