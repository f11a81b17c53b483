import assert from 'node:assert/strict';
import type { StoredTrip } from '../../local-service/subsystems/trips/trips.ts';
import { journey } from '../lib/journey.ts';

const MERGE = '/travel/trips/:tripId/merge';

journey(
  'A member finds their trips and merges two, on a phone that is a day ahead',
  async ({ app, service }) => {
    await app.signIn();
    await service.refuse('/travel/trips', { status: 500, code: 'DOWN' }, { times: 4 });
    await app.open('/travel/trips');
    await app.see('We couldn’t load your trips');
    await service.clearFaults();
    await app.press('Try again');
    await app.see('Upcoming');
    await app.press('Canceled');
    await app.seeNoMore('Upcoming');
    await app.press('Canceled');
    await app.press(/Los Angeles/);
    await app.see('Day 1');
    await app.checkScreen('the itinerary');
    await app.press('Hotels', 'tab');
    await app.press(/Canal & Sand/);
    await app.goBack();
    await app.press('Flights', 'tab');
    await app.see('New York to Los Angeles');

    await service.refuse(MERGE, { status: 409, code: 'TRIP_BUSY', message: 'This trip is being changed.' });
    await app.press('Manage trip');
    await app.press(/^Merge with another trip/);
    await app.press(/^Paris/, 'radio');
    await app.press('Merge into Paris');
    await app.see('This trip is being changed.');
    await app.checkScreen('the merge');
    await service.loseAnswer(MERGE);
    await app.press('Merge into Paris');
    await app.see('Your trips have been merged');
    await app.press('Flights', 'tab');
    await app.see('New York to Paris');
    await app.see('New York to Los Angeles');
    const [merged] = (await service.world<StoredTrip[]>('trips')).filter(({ mergedInto }) => mergedInto);
    assert.deepEqual([merged?.id, merged?.mergedInto], ['trip-los-angeles', 'trip-paris']);
    await app.goBack();
    await app.see('Your trips');
    await app.seeNoMore(/Los Angeles/);

    // An old link leads to where everything went.
    await app.open('/travel/trips/trip-los-angeles');
    await app.see('Paris');

    // The trip on the last card of the Travel tab goes, and the card before it comes forward.
    await app.open('/travel');
    await app.press('1 / 2, next trip');
    await app.press(/ Rome /);
    await app.press('Manage trip');
    await app.press(/^Merge with another trip/);
    await app.press(/^Paris/, 'radio');
    await app.press('Merge into Paris');
    await app.see('Your trips have been merged');
    await app.goBack();
    // Its left edge is off the screen while the card counts as swiped away.
    await app
      .find(/ Paris /)
      .first()
      .click({ position: { x: 20, y: 60 } });
    await app.see('Day 1');
  },
  { phone: { timezoneId: 'Asia/Tokyo' } },
);
