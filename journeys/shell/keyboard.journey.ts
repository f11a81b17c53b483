import assert from 'node:assert/strict';
import { DEMO_MEMBERS } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';

const [ada] = DEMO_MEMBERS;

const HAS_FOCUS = (element: Element) => element === element.ownerDocument.activeElement;

const IS_IN_SIGHT = `(() => {
  const focused = document.activeElement;
  const { left, top, width, height } = focused.getBoundingClientRect();
  const front = document.elementFromPoint(left + width / 2, top + height / 2);
  return front !== null && (focused.contains(front) || front.contains(focused));
})()`;

journey('The keyboard alone signs in, reads For you to its end and skips to another tab', async ({ app, page }) => {
  const { keyboard } = page;
  assert.ok(ada);
  await app.open('/login');
  await page.getByLabel('Email').first().focus();
  await keyboard.type(ada.email);
  await keyboard.press('Tab');
  await keyboard.type(ada.password);
  await keyboard.press('Enter');
  await app.see('Hello, Ada');

  await app.find('Skip to navigation').focus();
  await page.waitForFunction(IS_IN_SIGHT);
  await keyboard.press('Tab');
  assert.equal(await app.find('Concierge').evaluate(HAS_FOCUS), true);

  // Sections mount ahead of the focus, so that Tab reaches the last one before the tab bar.
  const end = page.getByText('Recent activity').filter({ visible: true });
  await app.see('See your status');
  for (let tabs = 0; tabs < 200 && (await end.count()) === 0; tabs++) {
    await keyboard.press('Tab');
    await page.waitForTimeout(40);
  }
  await end.first().waitFor();

  await app.find('Skip to navigation').focus();
  await keyboard.press('Enter');
  await keyboard.press('ArrowRight');
  await keyboard.press('Enter');
  await page.waitForURL('**/neighborhood');
});

journey('What Tab reaches is neither below the screen nor behind the tab bar', async ({ app, page }) => {
  await app.signIn();
  await app.press('Nearby', 'tab');
  await app.press('Dining');
  await app.see('Dining nearby');
  await app.see('Corner Cup');
  await app.find('Explore dining').focus();
  for (let place = 0; place < 6; place++) {
    await page.keyboard.press('Tab');
    await page.waitForFunction(IS_IN_SIGHT);
  }
});

journey('Page Down scrolls a tab that was just opened, and arrows do after a press on its text', async (tools) => {
  const { app, page } = tools;
  await app.signIn();
  await app.press('Travel', 'tab');
  const text = page.getByText('Book travel', { exact: true }).filter({ visible: true });
  const placeOf = async () => (await text.boundingBox())?.y ?? Number.NEGATIVE_INFINITY;
  const atFirst = await placeOf();
  await page.keyboard.press('PageDown');
  assert.ok((await placeOf()) < atFirst);
  await page.keyboard.press('PageUp');
  assert.equal(await placeOf(), atFirst);
  await text.click();
  await page.keyboard.press('ArrowDown');
  assert.ok((await placeOf()) < atFirst);
});

journey('Tab leads to the whole of a card that only its edge was in sight of', async ({ app, page }) => {
  await app.signIn();
  await app.press('Travel', 'tab');
  const next = app.find(/^Hotel Marisette/).first();
  await app
    .find(/^The Larkin/)
    .first()
    .focus();
  await page.keyboard.press('Tab');
  await page.waitForTimeout(300);
  assert.equal(await next.evaluate(HAS_FOCUS), true);
  const box = await next.boundingBox();
  assert.ok(box && box.x + box.width <= 390, `It ends at ${box && box.x + box.width}`);
});

journey('Arrows move between ways to pay, and a press on its name leads into a field', async ({ app, page }) => {
  await app.open('/login');
  await page.getByText('Password', { exact: true }).click();
  await page.keyboard.type('alder');
  assert.equal(await page.getByLabel('Password', { exact: true }).inputValue(), 'alder');

  await app.signIn();
  await app.press('Rent', 'tab');
  await app.press('Pay rent');
  const ways = page.getByRole('radiogroup', { name: 'Pay with' }).getByRole('radio');
  await ways.first().focus();
  await page.keyboard.press('ArrowDown');
  assert.equal(await ways.nth(1).evaluate(HAS_FOCUS), true);
});

journey('Escape leaves a screen that opened as a sheet, and the focus is back where it was', async ({ app, page }) => {
  await app.signIn();
  await app.press('Wallet', 'tab');
  await app.press('Accounts', 'tab');
  await app.see('Bank accounts');
  await app.press('Add');
  await app.findReady(/^Sign in to your bank/).waitFor();
  await page.keyboard.press('Escape');
  await app.seeNoMore('Add a bank account');
  assert.equal(await app.find('Add').evaluate(HAS_FOCUS), true);
});

journey('The focus stays on a button that turns off', async ({ app, page }) => {
  await app.signIn();
  await app.open('/rewards/collection/p/vellora-crewneck');
  const more = app.find('Increase quantity');
  await more.focus();
  await page.keyboard.press('Enter');
  await app.see('2');
  assert.equal(await more.isDisabled(), true);
  assert.equal(await more.evaluate(HAS_FOCUS), true);
});

journey('When a home is gone from a list, the focus is still there', async ({ app, page }) => {
  await app.signIn();
  await app.open('/homes/saved');
  await app.findReady('Remove from favorites').focus();
  await page.keyboard.press('Enter');
  await app.seeNoMore('Remove from favorites');
  // On the home before it.
  await page.waitForFunction("document.activeElement.textContent.endsWith('Brooklyn')");
});

journey('Tab leads through the rows of a long list one by one, and back', async ({ app, page }) => {
  await app.signIn();
  await app.open('/wallet/add');
  await app.press(/^Billing country/);
  const move = async (key: string, row: number) => {
    const focused = 'document.activeElement.closest("[data-row]")';
    // The list draws the next rows after it has scrolled.
    await page.waitForFunction(`${focused}.parentElement.querySelector('[data-row="${row}"]')`);
    await page.keyboard.press(key);
    assert.equal(await page.evaluate(`Number(${focused}?.dataset.row)`), row);
  };
  await app.findReady('United States', 'radio').focus();
  for (let row = 1; row <= 60; row++) await move('Tab', row);
  for (let row = 59; row >= 0; row--) await move('Shift+Tab', row);
});
