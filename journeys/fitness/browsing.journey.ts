import assert from 'node:assert/strict';
import { getMerchant } from '../../local-service/subsystems/town/merchants.ts';
import { clockToInstant, onClockOf } from '../../local-service/subsystems/town/open-days.ts';
import { journey } from '../lib/journey.ts';

journey('A member finds a class by day, kind and favorite studio', async ({ app, page, service }) => {
  await app.signIn();
  await app.press('Nearby', 'tab');
  await app.press('Fitness');
  await app.press('Explore fitness');
  await app.see('Next classes near you');
  await app.checkScreen('the fitness category');
  await page.getByTestId('next-classes').getByRole('button', { name: 'See all' }).click();

  const rows = page.getByTestId(/^class-/);
  await app.press(/^Sun|^Mon|^Tue|^Wed|^Thu|^Fri|^Sat/);
  await app.press('Yoga');
  await rows.first().waitFor();
  await app.checkScreen('the class list');

  await app.press('By studio', 'radio');
  await app.press(/^Still Water Yoga/);
  await app
    .find(/^(?!Today)\w+, \w+ \d+$/)
    .and(page.locator('[aria-pressed=true]'))
    .waitFor();
  await app.goBack();
  await app.press('Favorite Still Water Yoga');
  await app.press('Favorites');
  await page
    .getByTestId(/^studio-/)
    .first()
    .waitFor();
  assert.deepEqual(await page.getByTestId(/^studio-/).count(), 1);
  await app.checkScreen('the favorite studios');
  const favorites = await service.world<Record<string, string[]>>('favorite-studios');
  assert.deepEqual(Object.values(favorites), [['loc=mindbody-stillwateryoga=1=still-water-yoga']]);

  await app.press('Favorite Still Water Yoga');
  await app.see(/^No classes on/);
});

journey('Late in the evening, the classes of a brand and a studio start with tomorrow', async (tools) => {
  const { app, page, service } = tools;
  const studio = getMerchant('still-water-yoga');
  const tonight = clockToInstant(studio, `${onClockOf(studio, await service.now()).slice(0, 10)}T22:30:00`);
  await service.setClock(tonight);
  await app.signIn();
  await app.open('/neighborhood/categories/FITNESS.CATEGORY');
  await app.see('Next classes near you');
  // What a brand's benefits will push down can't be pressed before they are there.
  await service.hold('/', { method: 'POST', times: 'always' });
  await app.press("Barry's");
  await app.seeNoMore('Next classes near you');
  const filter = await app.find('Pilates').boundingBox();
  assert(filter && filter.y > (page.viewportSize()?.height ?? 0));
  await service.clearFaults();
  await app.see('Your benefits at Barry’s');
  await app.press('See Barry’s classes');
  await page
    .getByTestId(/^class-barrys=/)
    .first()
    .waitFor();
  await app.checkScreen('the brand’s classes');
  // Tomorrow may have none either.
  const classes = '**/fitness/merchants/*/classes?*';
  await page.route(classes, (route) => route.fulfill({ json: { classes: [] } }));
  await app.reload();
  await app.see('There are no available classes for the selected location.');
  await page.unroute(classes);

  await app.open('/neighborhood');
  await app.press(/^Still Water Yoga/);
  await app.see(/^\d+:\d\d\sAM · \d+ min$/);
});

journey('Credits that didn’t load aren’t called missing, and another try shows them', async ({ app, service }) => {
  await app.signIn();
  await service.refuse('/loyalty/credits/instances', { status: 500, code: 'INTERNAL_ERROR' }, { times: 'always' });
  await app.open('/fitness/credits');
  await app.see('We couldn’t load your credits');
  await service.clearFaults();
  await app.press('Try again');
  await app.see('Free fitness class');
});
