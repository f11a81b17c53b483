/*
 * Takes two members through the airport lounges: one searches by airport and opens a lounge, the
 * other gets a lounge card once the Morvane card is active. Both journeys make a read fail, wait
 * for the app to say so, and clear the faults before they press the button that asks again, so
 * that whatever is left of the four refusals can't spoil the second try.
 */
import assert from 'node:assert/strict';
import { ELI_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';

const LOUNGES = '/public/airports/lounges';
const MEMBERSHIP = '/zelk-card/cards/:cardId/lounge-membership';

journey('A lounge is found by airport, after its list failed to load', async ({ app, service, page }) => {
  await app.signIn();
  await app.open('/travel');
  await app.press(/^Airport lounges/);
  await app.see('Morvane card required');
  await app.see('EWR (9.4mi)');
  await app.checkScreen('the start screen');
  // Spaces, brackets and the quote are typed on purpose: of ` <jfk>' ` only `jfk` may reach the
  // service.
  await page.getByRole('searchbox').filter({ visible: true }).pressSequentially(" <jfk>' ", { delay: 40 });
  await service.refuse(LOUNGES, { status: 500, code: 'DOWN' }, { times: 4 });
  await app.press(/^New York \(JFK\)/);
  await app.see('We couldn’t load the lounges at this airport.');
  // Typing key by key can send several searches. The log is oldest first, so the last one counts;
  // with none at all the query is null, and the assertion fails.
  const [search] = (await service.requests('GET', '/public/airports/autocomplete')).slice(-1);
  assert.equal(new URLSearchParams(search?.query).get('query'), 'jfk');
  await service.clearFaults();
  await app.press('Retry');
  await app.see('John F. Kennedy International Airport');
  await app.checkScreen('the lounges');
  await app.press(/^The Reading Room/);
  await app.see('Mon – Fri');
  await app.reload();
  await app.see('Meeting rooms');
  await app.open('/travel/lounges');
  await app.press(/^John F. Kennedy International Airport JFK Recent/);
  await app.see('Terminal 8');
});

journey(
  'The lounge card of a Morvane cardholder is ready once their card is active',
  async ({ app, service, page }) => {
    const holdCard = (isActivated: boolean) =>
      page.request.post(`${app.url}/-/partner/lounges/cardholder`, { data: { memberId: ELI_ID, isActivated } });
    await holdCard(false);
    await app.signIn(ELI_ID);
    await app.open('/travel/lounges');
    await app.see('Your QR code will show up here once you activate your Morvane card.');

    await holdCard(true);
    // Dark mode stays on through the reload, so the white background asserted below shows that the
    // card doesn't follow the color scheme.
    await page.emulateMedia({ colorScheme: 'dark' });
    await service.refuse(MEMBERSHIP, { status: 500, code: 'DOWN' }, { times: 4 });
    await app.reload();
    await app.see('We couldn’t load your lounge card.');
    await service.clearFaults();
    await app.press('Try again');
    await app.find('QR code of your lounge card, Unlimited visits').waitFor();
    const card = page.getByTestId('membership-card').filter({ visible: true });
    assert.equal(await card.evaluate((element) => getComputedStyle(element).backgroundColor), 'rgb(255, 255, 255)');
    await app.checkScreen('the start screen of a cardholder');
    await card.click();
    await app.see('Membership number');
    await app.see('Unlimited visits');
    await app.checkScreen('the lounge card');
    await app.open('/travel/lounges/lhr-1');
    await app.press('Show my lounge card');
    await app.see('Membership number');
  },
);
