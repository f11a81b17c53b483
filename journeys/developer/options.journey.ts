import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { enterAda, signInAda } from '../shell/member.ts';
import { startSignIn } from '../sign-in/steps.ts';
import { openDeveloperOptions } from './steps.ts';

journey(
  'A developer looks into the session, tries a flag and leaves for another environment',
  async ({ app, page, service }) => {
    await signInAda(app);
    await openDeveloperOptions(app);

    // Whoever looks over the developer's shoulder, or finds the copied text, gets into nobody's account.
    await app.press('Session', 'tab');
    await app.press('Copy __Host-zelk-rt');
    const copied = await page.evaluate(() => navigator.clipboard.readText());
    assert.match(copied, /^__Host-zelk-rt=••••.{4} \(\d+ characters\)$/);
    await app.checkScreen('Developer options, session');

    await app.press('Flags', 'tab');
    await app.fill('Search flags', 'app.dev-journey');
    await app.press('Switch on appDevJourney');
    await app.see('Set by you, not by the service');
    await app.press('Undo appDevJourney');
    await app.see('No flag is called “appDevJourney”');

    await app.press('Screens', 'tab');
    await app.fill('Search screens', 'SelectAPI');
    await app.press('SelectAPIHost');
    await app.press('Navigate');
    await app.see('API host');
    const asked = new Promise<string>((resolve) => {
      page.once('dialog', (dialog) => {
        resolve(dialog.message());
        void dialog.accept();
      });
    });
    const restarted = page.waitForEvent('load');
    await app.press(/^Staging/, 'radio');
    assert.match(await asked, /^Switch to Staging\?/);

    await restarted;
    await app.see('Get rewarded for paying rent');
    assert.equal((await service.requests('POST', '/public/identity/auth/logout')).length, 1);

    const called = new Set<string>();
    page.on('request', (request) => called.add(/\/-\/(?:staging\/)?api\//.exec(request.url())?.[0] ?? ''));
    await startSignIn(app);
    await app.see('STAGING');
    await enterAda(app);
    await app.see('24,180');
    assert.deepEqual([...called].filter(Boolean), ['/-/staging/api/']);
  },
);
