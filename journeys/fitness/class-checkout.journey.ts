import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { acceptTerms, findOpenClass, freeSeats, openClass, readBookings, readPurchases } from './booking-steps.ts';

const BOOKINGS = '/fitness/v2/bookings';

journey('A class is booked and charged once when the answer is lost, and can be canceled', async (tools) => {
  const { app, page, service } = tools;
  await app.signIn();
  const pilates = await findOpenClass(service, 'mindbody-formpilates');
  const price = `$${(pilates.priceCents / 100).toFixed(2)}`;
  await openClass(app, pilates);
  await app.press('Book');
  // A small phone has the terms at the end of the page.
  const size = page.viewportSize();
  await page.setViewportSize({ width: 320, height: 568 });
  await app.press(`Book for ${price}`);
  await app.see('Accept terms to book');
  const terms = await app.find('I agree to the booking terms', 'checkbox').elementHandle();
  await page.waitForFunction((box) => box && box.getBoundingClientRect().bottom < 470, terms);
  if (size) await page.setViewportSize(size);
  await acceptTerms(app);

  await service.loseAnswer(BOOKINGS, { method: 'POST' });
  await app.findReady(`Book for ${price}`).dblclick();
  await app.see('You’re booked');
  await app.see(price);
  const [booking, ...others] = await readBookings(service);
  assert.equal(others.length, 0);
  assert.equal(booking?.payment.cardCents, pilates.priceCents);
  const [purchase, ...otherPurchases] = await readPurchases(service);
  assert.equal(otherPurchases.length, 0);
  assert.equal(purchase?.spent.card?.cents, pilates.priceCents);

  await app.goBack();
  await app.press('Manage booking');
  await app.press('Cancel class');
  await app.see(`You’ll get back ${price} to your card.`);
  await service.loseAnswer(`${BOOKINGS}/:bookingId`, { method: 'DELETE' });
  await app.press('Cancel booking');
  await app.see('Your class is canceled');
  await app.find('Book').waitFor();
  assert.deepEqual(await readBookings(service), []);
});

journey(
  'Whoever loses the connection right after booking reads that they’re booked',
  async ({ app, page, service }) => {
    app.expectError(/.*/);
    await app.signIn();
    await openClass(app, await findOpenClass(service, 'mindbody-formpilates'));
    await app.press('Book');
    await acceptTerms(app);
    await page.route(/\/fitness\/v2\/bookings$/, async (route) => {
      const response = await route.fetch();
      await page.context().setOffline(true);
      await route.fulfill({ response });
    });
    await app.press(/^Book for/);
    await app.see('You’re booked');
  },
);

journey('A booking without an answer is found although the credit that it took is gone', async ({ app, service }) => {
  app.expectError(/bookings/);
  await app.signIn();
  await openClass(app, await findOpenClass(service, 'mindbody-formpilates'));
  await app.press('Book');
  await app.press(/^Free fitness class/, 'checkbox');
  await acceptTerms(app);
  await service.loseAnswer(BOOKINGS, { times: 'always' });
  await app.press('Book with your credit');
  await app.see('This may still be going through');
  await service.clearFaults();
  // The page would ask for the card by now.
  await app.see('You’re booked');
  await app.seeNoMore('This may still be going through');
  assert.equal((await readPurchases(service)).length, 1);
});

journey('A look at the free extras or the spots keeps how the class is paid', async ({ app, service }) => {
  await app.signIn();
  // A class of a member day opens only then.
  const run = await findOpenClass(
    service,
    'barrys',
    ({ hasAddOn, openSpots, isVelloraClass }) => hasAddOn && openSpots > 4 && !isVelloraClass,
  );
  await openClass(app, run);
  await app.press('Book');
  await freeSeats(app).first().click();
  await app.press('Continue');
  await app.press(/^Fresh towel/, 'checkbox');
  await app.press('Continue');
  await acceptTerms(app);
  await app.press('Zelk Cash', 'switch');
  await app.press('Edit');
  // The second press lands on the button that books, and the next one where the extras have theirs.
  await app.pressDouble('Continue');
  await app.press(/^Spot .*, change$/);
  await freeSeats(app).last().click();
  await app.pressDouble('Continue');
  await app.see('Add something extra');
  await app.press('Continue');
  await app.press(/^Book for/);
  await app.see('You’re booked');
  const [booking] = await readBookings(service);
  assert.ok(booking && booking.payment.zelkCashCents > 0);

  // Back leads to the class and not into the steps of the finished booking.
  await app.goBack();
  await app.find('Manage booking').waitFor();
  await app.page.goForward();

  // The second press lands on the tab bar.
  await app.pressDouble('Done');
  await app.page.waitForTimeout(1000);
  await app.see('Hello, Ada');
});

journey('A class that was canceled before its answer came is not shown as booked', async ({ app, page, service }) => {
  app.expectError(/bookings/);
  let authorization = '';
  page.on('request', (request) => {
    authorization = request.headers().authorization ?? authorization;
  });
  await app.signIn();
  const pilates = await findOpenClass(service, 'mindbody-formpilates');
  await openClass(app, pilates);
  await app.press('Book');
  await acceptTerms(app);
  await service.loseAnswer(BOOKINGS, { times: 'always' });
  await app.press(/^Book for/);
  await app.see('This may still be going through');
  await app.press('Got it');

  // On another phone, which this app hears nothing of.
  const [booking] = await readBookings(service);
  const url = `${app.url}/-/api${BOOKINGS}/${booking?.id}`;
  assert.ok((await page.request.delete(url, { headers: { authorization } })).ok());

  await service.clearFaults();
  await app.press(/^Book for/);
  await app.see('Your earlier attempt was canceled');
  await app.press('Got it');
  assert.deepEqual(await readBookings(service), []);
  await app.press(/^Book for/);
  await app.see('You’re booked');
  assert.equal((await readBookings(service)).length, 1);
});
