/*
 * Drives the rewards activity list and the referral invitation through a browser page. The first
 * journey narrows the list with filters, then opens one entry and reports a problem, reading the
 * recorded dispute from the service's own state. The second replaces browser sharing and rewrites
 * loyalty answers on their way to the page. Stubs, refusals and rewritten routes have to be in
 * place before the press or reload that makes the request.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { openRewards } from './steps.ts';

journey('A member reads their activity and reports a problem', async ({ app, page, service }) => {
  await app.signIn();
  await openRewards(app);
  await app.press(/^Activity/);
  await app.press('View spend insights');
  await app.find(/^Top spend categories: Dining/, 'img').waitFor();
  await app.see('Grocery');
  await app.see('Top merchants');
  await app.press('Back');

  // Wheel events go to whatever lies under the pointer, so the pointer is first put on an entry of
  // the list.
  await app
    .find(/^Osteria Lina/)
    .first()
    .hover();
  // Older entries load as the list is scrolled. The count ends the loop with a clear message after
  // 100 turns, where it would otherwise run on forever if the oldest entry never came.
  for (let turn = 0; !(await app.isSeen('Points carried over')); turn++) {
    assert(turn < 100, 'The oldest entry never loaded.');
    await page.mouse.wheel(0, 1500);
    await page.waitForTimeout(100);
  }
  await page.mouse.wheel(0, -50_000);
  await app.press(/^All activity/);
  await page.getByText('Zelk Cash activity').click();
  await app.see('Silver status reward');
  await app.see(/\$20\.00 Zelk Cash/);
  await app.press(/^All time/);
  await app.press('Last 14 days', 'radio');
  await app.seeNoMore('Silver status reward');
  await app.see('Neighborhood dining reward');
  await app.reload();

  await app.press(/^Osteria Lina/);
  // The refusal is used up by the first press, so the same press further down gets through.
  await service.refuse('/card/disputes/token', { status: 422, code: 'UNAVAILABLE' });
  // The wait starts before the press because an open dialog blocks the page, and the press could
  // hang until somebody accepts it.
  const alert = page.waitForEvent('dialog').then(async (dialog) => {
    await dialog.accept();
    return dialog.message();
  });
  await app.press(/^Report a problem/);
  assert.equal(await alert, 'Unable to report a problem\n\nPlease try again later.');
  await app.press(/^Report a problem/);
  const disputePage = page.frameLocator('iframe');
  await disputePage.getByRole('button', { name: 'The amount is wrong' }).click();
  await disputePage.getByText('We’re looking into it').waitFor();
  assert.deepEqual(Object.values(await service.world<object>('disputes')), ['The amount is wrong']);
  await app.press('Close');
  await app.see('In dispute');
});

journey('A member shares their referral link, unless their code is suspended or missing', async ({ app, page }) => {
  // The stub has to be installed before sign-in loads the app. It keeps the shared text on the
  // window, where the journey can read it.
  await page.addInitScript('navigator.share = async ({ text }) => { window.shared = text; }');
  await app.signIn();
  await openRewards(app);
  await app.press(/^Refer a friend/);
  await app.see('Priya S.');
  await app.press(/^Invite friends/);
  assert.match(String(await page.waitForFunction('window.shared')), /\?invitation=ADA-/);

  // Nor does the service make a new one.
  await page.route('**/loyalty/referral-code', (route) => route.fulfill({ json: {} }));
  for (const [change, label] of [
    [{ referralCodeStatus: 'SUSPENDED' }, /^No invites left\s*Please contact support/],
    [{ code: '' }, /^Invite friends\s*Link not found\. Please refresh/],
  ] as const) {
    // In the second turn the newer handler runs first and fetches the true record again, so the
    // two changes don't add up: the empty code is tried with the status untouched.
    await page.route('**/loyalty/user', async (route) => {
      const record = await (await route.fetch()).json();
      await route.fulfill({ json: { ...record, referral: { ...record.referral, ...change } } });
    });
    await app.reload();
    await app.see('Points earned');
    assert(await app.find(label).isDisabled());
  }
  // A handler may still be fetching when the journey ends, and its late error shouldn't fail it.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
