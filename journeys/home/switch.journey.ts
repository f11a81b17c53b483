/*
 * Follows residents who change their current home: by proving a masked unit with a code, by
 * picking from a list when no home is current, and while responses get lost or another device
 * makes the change. The journeys compare what the screens show with the current home stored by the
 * service, and check that details of the former home are gone. Dialog collectors and the second
 * device are set up before the Rent tab opens, because both depend on events from then on.
 */
import assert from 'node:assert/strict';
import { ADA_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { POP_UP_COUNT_KEY } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { collectAlerts, currentHome, lastCode, openRentTab, otherDevice } from './steps.ts';

journey('A masked unit is proven by code, and nothing of the former home shows', async ({ app, service }) => {
  await openRentTab(app);
  await app.see('Water and parking');
  await app.press(/^Your home/);
  await app.press(/^••• Juniper Row/);
  await app.see('a•••••@studio.test');
  await app.press(/0190$/);
  await app.press('Send code');
  await app.see('Enter your code');
  const code = await lastCode(service);
  // The wrong code must differ from the real one, so 111111 steps in if the real one happens to be
  // 000000.
  await app.fill('Code', code === '000000' ? '111111' : '000000');
  await app.see('That code isn’t right. Check it and try again.');

  // The code is used up by now, so the second try must do without it.
  await service.refuse('/resident/:residentId/connect', { status: 422, code: 'UNAVAILABLE' });
  await app.fill('Code', code);
  await app.see('We couldn’t connect this home. Please try again.');
  await app.press('Connect home');
  await app.see('214 Juniper Row, 3C is now connected');
  await app.press('Done');
  await app.see('$1,425');
  // Only the former home's lease is enrolled in rent reporting.
  await app.find(/^Credit Boost ?Off for this home$/).waitFor();
  // Looked for after the new rent of $1,425 has appeared, since before that the former home could
  // still rightly be on screen.
  for (const former of [/Alder Court/, /2,140/, /Water and parking/]) assert.equal(await app.isSeen(former), false);

  // Clearing the stored count lets the welcome pop-up appear again in this session.
  await app.page.evaluate((key) => localStorage.removeItem(key), POP_UP_COUNT_KEY);
  await app.press('My Home', 'radio');
  await app.see('Welcome to My Home');
  await app.press('Got it');
  await app.see(/^Unit 3C · Studio/);
  await app.press(/^Your home/);
  await app.press(/^48 Alder Court/);
  await app.see(/^Unit 5B · 2 bed/);
  await app.seeNoMore(/Juniper/);
  // One showing since the count was cleared: switching back to the other home has not added a
  // second. Local storage holds strings, hence '1'.
  assert.equal(await app.page.evaluate((key) => localStorage.getItem(key), POP_UP_COUNT_KEY), '1');
  await app.press('Rent', 'radio');
  await app.see('Water and parking');
  assert.equal((await currentHome(service, ADA_ID))?.name, '5B');
});

journey('With no current home the Rent tab lists the others, and a failed switch says so', async ({ app, service }) => {
  const alerts = collectAlerts(app);
  const send = otherDevice(app);
  await openRentTab(app, CORA_ID);
  // This goes past the app, which learns of it through the reload that follows.
  await send('DELETE', '/property/unit/user');
  await app.reload();
  await app.see('Select your home to make a payment');
  await app.seeNoMore(/Linden Place/);

  await service.refuse('/resident/:residentId/connect', { status: 422, code: 'UNAVAILABLE' });
  // The collector was registered earlier and so runs first; the text is in alerts by the time this
  // wait ends.
  await Promise.all([app.page.waitForEvent('dialog'), app.press(/^214 Juniper Row/)]);
  assert.match(alerts.join(), /Unable to switch home\s+We could not switch to this home right now\./);
  // The refused switch must leave the member without a current home, not with a half-made change.
  assert.equal(await currentHome(service, CORA_ID), undefined);

  await app.press(/^214 Juniper Row/);
  await app.see('$1,960');
});

journey(
  'The app follows a switch whose response was lost, and one made on another device',
  async ({ app, service }) => {
    const alerts = collectAlerts(app);
    const send = otherDevice(app);
    await openRentTab(app, CORA_ID);
    await app.press(/^Your home/);
    // Read before the switch, because afterwards the same call would return the new home.
    const formerUuid = (await currentHome(service, CORA_ID))?.uuid;
    // With 'always', repeating the request brings no answer either, so the app has to find out by
    // other means that the switch took place.
    await service.fault('/resident/:residentId/connect', { kind: 'lose-answer', status: 504 }, { times: 'always' });
    await app.press(/^214 Juniper Row/);
    await app.see('$1,960');
    await app.seeNoMore(/Linden Place/);
    // The switch did happen, so telling the resident that it failed would be wrong.
    assert.deepEqual(alerts, []);

    await send('POST', `/unit/out-of-network/${formerUuid}/connect`);
    // Moving between views, without a reload, has to be enough for the app to pick up the other
    // device's change.
    await app.press('Buy a home', 'radio');
    await app.press('Mortgage', 'radio');
    await app.see(/Linden Place/);
    await app.seeNoMore(/Juniper|\$1,960/);
  },
);
