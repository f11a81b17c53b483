import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { DEMO_MEMBERS } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';

const NEW_MEMBER = DEMO_MEMBERS.find(({ key }) => key === 'eli')?.id;

async function dragLeft(page: Page, target: Locator, distance: number) {
  await target.hover();
  const box = await target.boundingBox();
  assert.ok(box);
  await page.mouse.down();
  await page.mouse.move(box.x + box.width / 2 - distance, box.y + box.height / 2, { steps: 5 });
  await page.mouse.up();
}

journey(
  'A plain mouse pages the wallet and scrolls a row',
  async ({ app, page }) => {
    await app.signIn();
    await app.press('Wallet', 'tab');
    await dragLeft(page, page.locator('[aria-roledescription="carousel"]'), 80);
    const position = await app.find(/^Page 2 of/, 'img').getAttribute('aria-label');
    const pageCount = Number(position?.split(' ').at(-1));
    for (let next = 3; next <= pageCount; next++) {
      await app.press('Next page');
      await app.find(`Page ${next} of ${pageCount}`, 'img').waitFor();
    }
    await app.press(/^Add a card/);
    await app.arriveAt('/wallet/add');

    await app.open('/gallery/chips');
    await app.press('Scroll right');
    await app.find('Scroll left').waitFor();
  },
  { phone: { hasTouch: false } },
);

journey('Get started stops asking for a card once there is one', async ({ app, page }) => {
  await app.signIn(NEW_MEMBER);
  await app.see('Earn points automatically at nearby spots.');
  await app.press('Wallet', 'tab');
  await app.press('Add');
  const card = { cardNumber: '4242424242424242', expirationDate: '1231', cvv: '987', zipCode: '11201' };
  for (const [field, text] of Object.entries(card)) {
    await page.getByTestId(`vault-${field}`).click();
    await page.keyboard.type(text);
  }
  await app.press('Add card');
  await app.see('Your card has been added');
  await app.press('For you', 'tab');
  await app.find(/^Link a card\s*Done/).waitFor();
  await app.find(/^Add your home\s*Earn points/).waitFor();
});

function isWhole(title: Element) {
  const { left, top, height } = title.getBoundingClientRect();
  const onTop = title.ownerDocument.elementFromPoint(left + 2, top + height / 2);
  return onTop === title && title.scrollWidth <= title.clientWidth;
}

journey(
  'Tabs keep their whole title on a narrow phone',
  async ({ app, page }) => {
    await app.signIn();
    for (const tab of ['Travel', 'Wallet']) {
      await app.press(tab, 'tab');
      const title = app.find(tab, 'heading');
      // Not before the tab has taken the other's place, which may draw its header anew.
      while (!(await title.evaluate(isWhole))) await page.waitForTimeout(50);
    }
  },
  { phone: { viewport: { width: 320, height: 640 } } },
);
