import assert from 'node:assert/strict';
import { DEMO_MEMBERS } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';

const [ada] = DEMO_MEMBERS;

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

  // Sections mount ahead of the focus, so that Tab reaches the last one before the header.
  const end = page.getByText('Recent activity').filter({ visible: true });
  await app.see('See your status');
  for (let tabs = 0; tabs < 200 && (await end.count()) === 0; tabs++) {
    await keyboard.press('Tab');
    await page.waitForTimeout(40);
  }
  await end.first().waitFor();

  await app.find('Skip to navigation').focus();
  await keyboard.press('Enter');
  await keyboard.press('Tab');
  await keyboard.press('Enter');
  await page.waitForURL('**/neighborhood');
});
