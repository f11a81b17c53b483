/*
 * Carries a referral link from a signed-in member to a new person on a phone, and back to the
 * member's list of referrals.
 */
import { journey } from '../lib/journey.ts';
import { PHONE } from '../lib/phone.ts';
import { joinOnSite } from '../sign-in/steps.ts';

journey('A friend joins with a member’s link and shows up among the referrals', async ({ app, browser, page }) => {
  await app.signIn();
  await app.open('/rewards/referrals');
  await app.press('Copy link');
  await app.see('Link copied');
  const link = await page.evaluate(() => navigator.clipboard.readText());

  // A separate context has its own cookies and storage, so the friend doesn't arrive signed in as
  // the member.
  const phone = await browser.newContext(PHONE);
  const site = await phone.newPage();
  await site.goto(link);
  await site.getByText('You’re joining with the invitation ADA-7781.').waitFor();
  await joinOnSite(site);
  await site.getByRole('link', { name: 'Open the app' }).click();
  await site.getByText('Get rewarded for paying rent').waitFor();
  await phone.close();

  await app.reload();
  await app.see('Cleo P.');
});
