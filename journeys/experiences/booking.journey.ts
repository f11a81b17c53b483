import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { enterAda } from '../shell/member.ts';

const BOOKINGS = '/experience-bookings';

interface Experiences {
  bookings: { quantity: number; addOnNames: string[]; cardCents: number; zelkCashCents: number; points: number }[];
  subscriptions: { guestCount: number }[];
}

interface Books {
  entries: { category: string; totalCents: number; spent: { card?: { cents: number }; zelkCashCents?: number } }[];
}

journey('An experience is found nearby and booked once when the response is lost', async ({ app, service }) => {
  await app.signIn();
  await app.open('/neighborhood/experiences');
  await app.press('See all');
  await app.press('Category');
  await app.press('Dining', 'radio');
  await app.see('Enjoy exclusive multi-course dining experiences');
  await app.press(/Sunday Pasta Lab/);

  await app.press('2 guests');
  await app.press(/^3:00pm/);
  await app.see('$150.00 or 18,000 points');
  await app.press('Checkout');
  // What Zelk Cash covers follows the total.
  await app.press('Use your Zelk Cash', 'switch');
  await app.press(/Recipe box/, 'checkbox');
  await app.find('Book for $183.00').waitFor();
  await app.checkScreen('the checkout');

  await service.loseAnswer(BOOKINGS, { method: 'POST' });
  await app.findReady('Book for $183.00').dblclick();
  await app.see('You’re going!');
  const { bookings } = await service.world<Experiences>('experiences');
  assert.equal(bookings.length, 1);
  assert.deepEqual(bookings[0]?.addOnNames, ['Recipe box to take home']);
  const { [ADA_ID]: books } = await service.world<Record<string, Books>>('books');
  const purchases = books?.entries.filter(({ category }) => category === 'EXPERIENCES') ?? [];
  assert.equal(purchases.length, 1);
  assert.deepEqual(purchases[0]?.spent, { zelkCashCents: 1500, card: { id: 2101, cents: 18_300 } });

  await app.press('Done');
  await app.see('Show this at the door');
  assert.ok(await app.find('Checkout').isDisabled(), 'What was just booked is no longer chosen.');
  await app.reload();
  await app.see('Show this at the door');

  await service.changeAnswer(BOOKINGS, { status: 'CANCELLED' });
  await app.open('/experience-bookings');
  await app.see('Canceled');
  assert.equal(await app.isSeen('Show this at the door'), false);
});

journey('Back and Forward can’t book an experience a second time', async ({ app, page, service }) => {
  await app.signIn();
  await app.open('/experiences/jazz-in-the-round');
  await app.press('1 guest');
  await app.press(/^8:00pm/);
  await app.press('Checkout');
  await app.press(/^Pay with 5,000 points/, 'checkbox');
  await app.press('Book for 5,000 points');
  await app.see('You’re going!');
  await page.goBack();
  await app.see('Show this at the door');
  await page.goForward();
  await app.see('You’re going!');
  await page.goBack();
  await app.see('Show this at the door');
  const { bookings } = await service.world<Experiences>('experiences');
  assert.deepEqual(
    bookings.map(({ points }) => points),
    [5000],
  );
});

journey('An experience that is gone, not open yet or unknown says what can be done', async ({ app, service }) => {
  await app.open('/experiences/jazz-in-the-round');
  await app.press('1 guest');
  await app.press(/^8:00pm/);
  // What a guest chose is still chosen after they sign in.
  await app.press('Sign in');
  await enterAda(app);
  await app.press('Checkout');
  await app.press(/^Pay with 5,000 points/, 'checkbox');
  await service.refuse(BOOKINGS, { status: 409, code: 'SPOTS_UNAVAILABLE' }, { method: 'POST' });
  await app.press('Book for 5,000 points');
  await app.see('Spots no longer available');
  await app.press('Go back');
  await app.see('Jazz in the Round');

  await app.open('/experiences/courtside');
  await app.press('3 guests');
  await app.press('Notify me');
  await app.see("You'll be notified when spots become available");
  await app.see('We’ll email you when spots open up.');
  const { subscriptions } = await service.world<Experiences>('experiences');
  assert.deepEqual(
    subscriptions.map(({ guestCount }) => guestCount),
    [3],
  );

  await app.open('/experiences/museum-after-hours');
  await app.see(/^Your early access starts/);
  assert.ok(await app.find('Opens soon').isDisabled());

  await app.open('/experiences/%2E%2E%2Floyalty%2Fuser');
  await app.see('We couldn’t find this experience');
});
