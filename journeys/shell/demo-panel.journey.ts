import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { field, startSignIn } from '../sign-in/steps.ts';

journey(
  'On a desktop, a visitor signs in with what the demo panel shows, then resets the demo',
  async ({ app, service, page }) => {
    const panel = page.frameLocator('#demo-panel');
    const copy = async (name: RegExp) => {
      const button = panel.getByRole('button', { name });
      await button.click();
      await button.and(panel.locator('.copied')).waitFor();
      return page.evaluate(() => navigator.clipboard.readText());
    };

    await app.open('/');
    await startSignIn(app);
    await panel.getByText('Cora Lindqvist').click();
    await field(app, 'Phone number').fill(await copy(/^Phone/));
    await app.press('Continue');
    await field(app, 'Code').fill(await copy(/^\d{6}/));
    await app.see('Hello, Cora');

    // The app keeps clear of the frame's status bar and home indicator.
    const topOf = (element: Element) => element.getBoundingClientRect().top;
    assert.ok((await page.getByText('Hello, Cora').evaluate(topOf)) >= 47);
    const tabBar = app.find('Home', 'tablist');
    assert.ok((await tabBar.evaluate((bar) => innerHeight - bar.getBoundingClientRect().bottom)) >= 34);

    await panel.getByRole('button', { name: 'Decline it' }).click();
    await panel.getByRole('button', { name: 'Let it through' }).waitFor();
    assert.deepEqual(await service.world('banks'), { declinesNext: true });

    await page.evaluate(() => localStorage.setItem('left-over', 'true'));
    page.once('dialog', (dialog) => void dialog.accept());
    await Promise.all([page.waitForEvent('load'), panel.getByRole('button', { name: 'Reset demo' }).click()]);
    await app.find('Sign in').first().waitFor();
    await panel.getByText('Sign-in codes and links will show up here.').waitFor();
    assert.equal(await service.world('messages'), null);
    assert.equal(await page.evaluate(() => localStorage.getItem('left-over')), null);

    await page.setViewportSize({ width: 390, height: 844 });
    await page.locator('#demo-panel').waitFor({ state: 'detached' });
  },
  { hasPhoneSize: true, phone: { viewport: { width: 1280, height: 760 }, hasTouch: false } },
);
