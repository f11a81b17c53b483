/*
 * Opens a partner's page in a frame and checks what passes between it and the app: page changes,
 * messages, a caught redirect and loading errors. Messages count only when they come from the
 * partner's own page, so the journey also sends some from another window and another site.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

journey(
  'A partner’s page is watched, scripted and heard, and its redirect is caught',
  async ({ app, page, service }) => {
    await app.open('/gallery/web-view');
    const partner = page.frameLocator('iframe');
    await app.see('Message: Form Pilates');

    await partner.getByRole('link', { name: 'Read the terms' }).click();
    await app.see('Opened terms');
    await app.see('Message: Studio terms');
    await partner.getByRole('link', { name: 'Done reading' }).click();

    await partner.getByRole('link', { name: 'Connect my account' }).click();
    await app.see('Caught the redirect with code demo-4821');
    // The code was read from the address alone; the redirect itself must not reach the service.
    assert.deepEqual(await service.requests('GET', '/kit-demos/connected'), []);

    // Posted from the app's own window. It comes before the partner's message, so once "help"
    // shows, this one has had its turn.
    await page.evaluate('postMessage("from another window", "*")');
    await partner.getByRole('button', { name: 'Ask Zelk for help' }).click();
    await app.see('Message: help');
    assert.equal(await app.isSeen('from another window'), false);

    // The page moves to another site, which then tries to speak for it.
    const foreignPage = '<script>parent.postMessage("from another site", "*")</script><h1>Elsewhere</h1>';
    await page.route('http://elsewhere.test/', (route) =>
      route.fulfill({ contentType: 'text/html', body: foreignPage }),
    );
    // Runs inside the frame, so the frame moves to the other site and the app stays where it is.
    await partner.locator('body').evaluate(() => location.assign('http://elsewhere.test/'));
    // The script stands before the heading, so its message has been sent when this text appears.
    await partner.getByText('Elsewhere').waitFor();
    await app.press('Close');
    await app.see('Closed');
    assert.equal(await app.isSeen('from another site'), false);
  },
);

journey('A partner’s page that fails to load can be tried again', async ({ app, service }) => {
  await service.refuse('/kit-demos/sign-in', { status: 503, code: 'DOWN' });
  await app.open('/gallery/web-view');
  await app.see('Failed with 503');
  await app.press('Try again');
  await app.see('Message: Form Pilates');

  // Dropped many times over, so automatic retries fail as well and the app has no status to
  // report.
  await service.drop('/kit-demos/terms', { times: 20 });
  await app.press('Go to terms');
  await app.see('Failed with no response');
});
