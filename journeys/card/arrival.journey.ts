/*
 * Makes an activated card look as if it had been mailed ten days ago and never activated, then
 * checks that the app asks for activation once and not again after a reload. The changed answers
 * must be in place before the start page is opened.
 */
import assert from 'node:assert/strict';
import { DAY_MS } from '../../local-service/kit/clock.ts';
import { journey } from '../lib/journey.ts';

journey('A card that should have come by mail is to be activated, which is asked once', async ({ app, service }) => {
  await app.signIn();
  const createTime = new Date((await service.now()).getTime() - 10 * DAY_MS).toISOString();
  await service.changeAnswer('/wallet', { createTime });
  await service.changeAnswer('/zelk-card/cards/:cardId', { isActivated: false });
  await app.open('/');
  await app.see('Activate your card');
  await app.press('Back');
  await app.see('Hello, Ada');
  const asked = async () => (await service.requests('GET', '/user/:id/popup-config.json')).length;
  const before = await asked();
  await app.reload();
  await app.see('Hello, Ada');
  // Waits until the reloaded page has asked for its pop-up settings. Checking earlier would prove
  // nothing, since the pop-up couldn't have been shown yet; the extra second gives it time to
  // appear.
  while ((await asked()) === before) await app.page.waitForTimeout(200);
  await app.page.waitForTimeout(1000);
  assert.equal(await app.isSeen('Activate your card'), false);
});
