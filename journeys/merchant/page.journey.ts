import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { ENTITY, openedBy } from './steps.ts';

journey('A card on For you opens its merchant, with photos, details and a way back', async ({ app, page, service }) => {
  await app.signIn();
  await service.delay(ENTITY, 1500);
  await app.press(/Taquería Paloma/);
  await app.find('Loading', 'progressbar').waitFor();
  await app.find('Close').waitFor();
  await app.see('Ready to dine at Taquería Paloma?');
  await app.see(/^\d\.\d \(\d+\)$/);
  await app.see('Special offers');

  await page.getByLabel(/^Image 2 of/).scrollIntoViewIfNeeded();
  await app.press(/^Image 2 of/);
  await app.see(/^2 of \d$/);
  await app.checkScreen('the photo viewer');
  await page.keyboard.press('Escape');

  await app.press('About', 'tab');
  await app.see('Amenities');
  await app.seeNoMore('Special offers');
  await app.press(/^Hours/);
  await app.see(/day \(today\)$/);
  await app.checkScreen('the hours');
  await page.keyboard.press('Escape');
  await app.press(/^Address/);
  assert.match(await openedBy(app, 'Open in Google Maps'), /query=\d+%20.*Brooklyn%2C%20NY/);

  await app.reload();
  await app.see('Ready to dine at Taquería Paloma?');
  await app.press('Close');
  await app.see('Hello, Ada');
});
