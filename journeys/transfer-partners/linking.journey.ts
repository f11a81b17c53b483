/*
 * Two journeys link partner accounts for transferring points, and one of them also unlinks and
 * sets up automatic transfers. Some partners sign the member in on a page of their own, while
 * Alaska asks for an account number and a last name in the app. The sign-in outcomes are chosen on
 * a simulated partner page, and the requests to the service are counted afterwards, so that an
 * attempt that was stopped, refused or repeated can be told from one that worked.
 */
import assert from 'node:assert/strict';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { openPartners, pressAtPartner, startLinking } from './steps.ts';

const PARTNER = '/point-transfer/loyalty-partner/:lpId';
const LINK = '/point-transfer/memberships/direct-link';

async function simulateAtPartner(app: App, outcome: string) {
  // The partner's page sits in a frame, which has to be entered before its controls can be found.
  // The outcomes are offered after this press.
  await app.page.frameLocator('iframe').getByText('Simulate', { exact: true }).click();
  await pressAtPartner(app, outcome);
}

journey(
  'A partner is linked through its sign-in page, set to automatic and unlinked',
  async ({ app, page, service }) => {
    await openPartners(app);
    await app.press(/^Virgin Red/);
    await startLinking(app);
    await simulateAtPartner(app, 'Redirect without state');
    await app.see('Virgin Red couldn’t finish signing you in.');
    // A way back without a state ends in the app, and no link request goes out.
    assert.deepEqual(await service.requests('POST', LINK), []);
    await app.press('Try to relink');
    await simulateAtPartner(app, 'Expired code');
    await app.see('That sign-in has expired.');
    await app.press('Try to relink');
    // The partner's page is no longer under the sign-in page then.
    await app.reload();
    await simulateAtPartner(app, 'Account in another name');
    await app.see('The account name on this linked account does not match your Zelk account.');

    // The partner's own step fails: the retry doesn't delete again.
    await page.evaluate('window.realOpen = open; window.open = () => null');
    await app.press('Unlink account');
    // Only the first attempt to unlink is refused. The dialog stays open with its message, and the
    // same button tries again.
    await service.refuse(`${PARTNER}/membership`, { status: 422, code: 'NO' });
    await app.press('Unlink');
    await page.getByRole('dialog').getByText('Something went wrong. Please try again later.').waitFor();
    await app.press('Unlink');
    await app.see('Your account is unlinked from Zelk.');
    await page.evaluate('window.open = realOpen');
    const opened = page.context().waitForEvent('page');
    await app.press('Open Virgin Red');
    await (await opened).waitForURL(/unlink\/5010\?callback=/);
    await (await opened).close();
    await app.see('Your Virgin Red account is unlinked');
    // One delete was refused and one worked. Opening the partner's page afterwards added no third.
    assert.equal((await service.requests('DELETE', `${PARTNER}/membership`)).length, 2);

    await startLinking(app);
    await pressAtPartner(app, 'Sign in and link');
    await app.see('Ada Moreno');
    // The expired code, the account in another name and this success each sent one request; the
    // attempt without a state sent none.
    assert.equal((await service.requests('POST', LINK)).length, 3);
    await app.seeNoMore('Your account is linked');

    await app.press('Account options');
    await app.press(/^Settings/);
    await app.press('Automatic transfers', 'switch');
    await service.loseAnswer(`${PARTNER}/direct-earn/auto-exchange`, { method: 'PUT' });
    await app.press('Turn on');
    await page.getByRole('switch', { checked: true }).waitFor();
    // The change was made although its response got lost, so the switch has to be on without an
    // error beside it.
    assert.equal(await app.isSeen('We couldn’t change automatic transfers'), false);
    await app.open('/rewards/transfer');
    await app.find(/^Virgin Red.*Auto-transfer on/).waitFor();
  },
);

journey('United, JetBlue, Marriott and the points platform each link their own way', async ({ app, service }) => {
  await openPartners(app);
  // A success counts without the membership in its answer.
  await service.changeAnswer(LINK, { isRegistered: null });
  // Each row holds the partner's name and then the buttons to press on its page, in order. JetBlue
  // needs two, because it asks for consent after signing in.
  for (const [name, ...presses] of [
    ['United', 'Sign in and link'],
    ['JetBlue', 'Sign in', 'Allow'],
    ['Marriott', 'Sign in and link'],
  ]) {
    await app.press(new RegExp(`^${name}`));
    await startLinking(app);
    for (const press of presses) await pressAtPartner(app, press);
    await app.see('Ada Moreno');
    await app.seeNoMore('Your account is linked');
    await app.press('Back');
  }
  const links = await service.requests('POST', LINK);
  // Three partners were linked, but only two requests took this route: the first without a state
  // in its body, the second with one.
  assert.deepEqual(
    links.map(({ body }) => 'state' in (body as object)),
    [false, true],
  );

  await app.press(/^Alaska/);
  await startLinking(app);
  // The form is wrong in two ways, and the name is complained about first. With the name
  // corrected, the number is what fails.
  await app.fill('Account number', '12');
  await app.fill('Last name', 'Jones');
  await app.page.keyboard.press('Enter');
  await app.see(/^You can only link an account that’s in your own name/);
  await app.fill('Last name', 'Moreno');
  await app.page.keyboard.press('Enter');
  await app.see('Alaska couldn’t find that account.');
  await app.fill('Account number', '1234 5678');
  await service.fault('/point-transfer/memberships/:membershipId/link', { kind: 'lose-answer', status: 504 });
  await app.page.keyboard.press('Enter');
  await app.see('Your account is linked');
  // The number was typed with a space and is shown without it.
  await app.see('12345678');
});
