import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { findOpenClass } from '../fitness/booking-steps.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { selectedTab, signInAda } from './member.ts';

/** The browser hands links to an app that is open through its launch queue; here the journey is the browser. */
async function beTheBrowser(page: Page) {
  await page.addInitScript(() => {
    const queue = { setConsumer: (consumer: unknown) => Object.assign(window, { consumer }) };
    Object.defineProperty(window, 'launchQueue', { value: queue });
  });
  return (targetURL: string) =>
    page.evaluate((url) => {
      const { consumer } = window as unknown as { consumer(launch: { targetURL: string }): void };
      consumer({ targetURL: url });
    }, targetURL);
}

journey('Links lead to their screens, cold and warm, and the address bar follows', async ({ app, page }) => {
  const follow = await beTheBrowser(page);
  await signInAda(app);

  // Cold, to a modal: home lies beneath it.
  const rentModal = page.getByTestId('pay-rent-modal').filter({ visible: true });
  await app.open('/rent/pay');
  await rentModal.getByText('Balance due').waitFor();
  await rentModal.getByText('48 Alder Court, 5B').waitFor();
  assert.equal(app.path, '/rent/pay');
  await app.goBack();
  await app.see('Hello, Ada');
  assert.equal(app.path, '/home');

  // Warm, by scheme and by web address; an old form of a link still works. The sheet that was open stays behind with its
  // screen and takes no presses from the next one.
  await page.getByTestId('profile-button').filter({ visible: true }).click();
  await app.see('Your account');
  await follow('zelkrewards://wallet?deepLinkTabId=BankAccounts');
  const isOn = (name: string) => page.getByRole('tab', { name, exact: true, selected: true }).waitFor();
  await isOn('Accounts');
  await app.press('Cards', 'tab');
  await isOn('Cards');
  // The address also knows the page that was chosen by hand.
  await app.press('Accounts', 'tab');
  await page.waitForURL('**/wallet?deepLinkTabId=BankAccounts');
  await app.reload();
  await isOn('Accounts');
  await app.press('Cards', 'tab');
  await isOn('Cards');
  await follow('zelkrewards://wallet?deepLinkTabId=BankAccounts');
  await isOn('Accounts');
  await follow('https://www.zelk.example/fitness/vellora-classes');
  await app.page.getByTestId('category-sheet').waitFor();
  assert.equal(app.path, '/neighborhood/fitness');
  assert.equal(await selectedTab(app), 'Nearby');

  // Over an open modal: that one closes first.
  await follow('zelkrewards://rent/pay');
  await rentModal.waitFor();
  await follow('zelkrewards://travel');
  await app.see('Search flights');
  assert.equal(await rentModal.count(), 0);

  // Travel opens over the concierge, which is still there afterwards.
  await follow('zelkrewards://concierge');
  await page.waitForURL('**/concierge');
  await follow('zelkrewards://travel/trips');
  await page.waitForURL('**/travel/trips');
  await app.see('Your trips');
  await app.press('Back');
  await page.waitForURL('**/concierge');

  // A link to nowhere changes nothing, and none brings more than ids.
  await follow('zelkrewards://no/such/place');
  await follow('zelkrewards://rent/pay/amount?amount=100');
  await page.waitForURL('**/rent/pay/amount');
  assert.equal(new URL(page.url()).search, '');
});

const barWidth = async (app: App) => (await app.find('Home', 'tablist').boundingBox())?.width ?? 0;

journey(
  'The browser’s back button steps through the tabs, whose bar makes room for a reader',
  async ({ app, page }) => {
    await signInAda(app);
    const width = await barWidth(app);
    for (const tab of ['Nearby', 'Rent', 'Wallet']) await app.press(tab, 'tab');
    await page.waitForURL('**/wallet');
    await app.see('Available credit');
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, 300);
    while ((await barWidth(app)) > 0.86 * width) await page.waitForTimeout(50);
    await app.goBack();
    await page.waitForURL('**/rent');
    assert.equal(await selectedTab(app), 'Rent');
    // The next list starts with the whole bar: it may be too short to bring it back by scrolling.
    while ((await barWidth(app)) < width) await page.waitForTimeout(50);
    await app.reload();
    await app.see('Your home');
  },
);

journey('A pressed notification opens its link once the app can go there', async ({ app, page }) => {
  await signInAda(app);
  await page.evaluate(() => localStorage.setItem('push.pressed', '{"url":"zelkrewards://neighborhood/dining"}'));
  await app.open('/');
  await page.getByTestId('category-sheet').waitFor();
  assert.equal(app.path, '/neighborhood/dining');
  await app.open('/');
  await app.see('Hello, Ada');
  await page.waitForTimeout(1500);
  assert.equal(app.path, '/home');
});

journey('A link that leads to nothing says so, and where to go instead', async ({ app }) => {
  await app.signIn();
  for (const [path, message] of [
    ['/fitness/classes/..%2Fadmin', 'We couldn’t find this class'],
    ['/wallet/cards/..%2Fadmin/scheduled-payments', 'This may no longer be available.'],
    ['/wallet/cards/replaced/autopay', 'This may no longer be available.'],
    ['/wallet/cards/replaced/balance-transfer', 'This may no longer be available.'],
    ['/surveys/last-winter', 'This survey is no longer available'],
    ['/rent/invoices/0', 'This invoice is no longer available'],
  ] as const) {
    await app.open(path);
    await app.see(message);
    assert.equal(await app.find('Try again').count(), 0);
  }
  await app.press('Go to Rent');
  await app.see('Your home');
});

journey('A friend gets to the class, home or offer that a member shares', async ({ app, page, service }) => {
  await app.signIn();
  const { zelkClassId, title } = await findOpenClass(service, 'solidcore');
  const pages: [path: string, text: string][] = [
    [`/fitness/classes/${encodeURIComponent(zelkClassId)}`, title],
    ['/homes/ny-1002', '16 Hazel Street, #3A'],
    ['/rewards/vellora/offer/photo-booth', 'The member-day photo booth'],
  ];
  for (const [path, text] of pages) {
    await app.open(path);
    await app.see(text);
    await page.evaluate(() => navigator.clipboard.writeText(''));
    await app.press('Share');
    await app.see('Link copied');
    const shared = await page.evaluate(() => navigator.clipboard.readText());
    const [link] = shared.match(/https?:\S+/) ?? [];
    assert.ok(link, shared);
    const friend = await page.context().newPage();
    await friend.goto(link);
    await friend.getByText(text).first().waitFor();
    await friend.close();
  }
});
