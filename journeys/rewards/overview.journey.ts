/*
 * Walks a member through the points, status and credits tabs of the rewards page, from a load that
 * partly fails to the pages that the credits lead to. The faults are set after sign-in and before
 * the page opens, then cleared so that one press can recover. Later steps depend on the tab and
 * page where the earlier ones ended.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { openRewards } from './steps.ts';

journey('A member sees her points, status and credits', async ({ app, page, service }) => {
  await app.signIn();
  // These refusals last until they are cleared, so the page can't get past them by asking again
  // before the error has been seen.
  await service.refuse(
    '/loyalty/points/conversion',
    { status: 422, code: 'UNAVAILABLE', retry: true },
    { times: 'always' },
  );
  await service.refuse('/v1/checkout/zelk-cash', { status: 500, code: 'DOWN' }, { times: 'always' });
  await openRewards(app);
  // The credits tab has to show a dash while its amount is unknown. The $15.00 expected further
  // down appears only once the fault is gone.
  for (const name of [/^Points 24,180/, /^Credits –/, /^Status Silver/]) await app.find(name, 'tab').waitFor();
  await app.see('We couldn’t load what your points are worth.');
  await service.clearFaults();
  await app.press('Try again');
  await app.see('$132.99');

  await app.press(/^8,200 points to Gold/);
  await app.see('Unlock with Gold');
  for (const [benefit, text] of [
    ['Annual hotel credit', 'Get $200 toward a stay'],
    ['Points on home payments', 'Earn points when you pay rent'],
  ] as const) {
    await app.press(benefit);
    await app.see(text);
    await app.press('Close');
    // The next benefit is pressed only after this text has gone, so a closing sheet can't get in
    // its way.
    await app.seeNoMore(text);
  }
  await app.press(/^8,200 points to Gold/);
  await app.see('There are two ways to reach a tier');
  await app.press('Got it');
  await app.checkScreen('status page');

  await app.press('View status');
  await app.see('Reach for your Zelk Card');
  await app.press('Rodediza', 'tab');
  await app.see('Two free BLADE flights');
  await app.press(/^Status activity/);
  await app.see(/^\+[\d,]+ pts$/);
  await app.goBack();
  await app.press(/^Compare all tiers/);
  await app.press('• Annual hotel credit');
  await app.see('Included with');
  await app.find('Earn points on rent').first().waitFor();
  for (let step = 0; step < 3; step++) await app.goBack();

  // Scrolling slides the icons away, and the next page starts with them back.
  await app.press(/^Credits/, 'tab');
  await app.find(/^Credits \$15\.00/, 'tab').waitFor();
  await app.see('Zelk Credit activity');
  await app.checkScreen('credits page');
  // Polls until the tab bar has come to rest, as it moves in steps. Both sides are whole pixels,
  // so a fraction left by the layout doesn't matter.
  const barIsAt = (top: number) =>
    page.waitForFunction(
      `Math.round(document.querySelector('[aria-label="Rewards"][role="tablist"]').getBoundingClientRect().top) === ${top}`,
    );
  await app.find('Credits', 'tabpanel').evaluate((panel) => panel.scrollTo(0, 0));
  // Measured with the panel at its top, while the icons still show. A bar without a box gives NaN,
  // which equals nothing, so the waits below would time out and not pass by accident. With a
  // measured top of 120, the bar would have to reach 70 after the scroll and 120 again on the next
  // tab.
  const expandedTop = Math.round((await app.find('Rewards', 'tablist').boundingBox())?.y ?? Number.NaN);
  await app.find('Credits', 'tabpanel').hover();
  await page.mouse.wheel(0, 400);
  await barIsAt(expandedTop - 50);
  await app.press(/^Points/, 'tab');
  await barIsAt(expandedTop);

  await app.press(/^Credits/, 'tab');
  await app.press('View all');
  await app.press('Redeemed', 'radio');
  await app.see('$10 Gift card credit');
  assert.equal(await app.find(/Gift card credit/).count(), 0);
  await app.goBack();
  await app.press(/^\$100 Hotel credit/);
  await app.arriveAt('/travel');

  await app.press('Everyday Rewards', 'tab');
  await app.press('Pay with points', 'link');
  await app.arriveAt('/rewards/rent-credit');
});
