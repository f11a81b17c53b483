import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { openRent, pay, readBooks, reviewRent } from '../rent/steps.ts';

const SHEET_SCRIPT = /\/SubmissionSheet[-.]/;

journey('The submission sheet is not part of the start, yet shows once the connection is gone', async (tools) => {
  const { app, page, service } = tools;
  let isLoaded = false;
  page.on('requestfinished', (request) => {
    isLoaded ||= SHEET_SCRIPT.test(request.url());
  });
  await app.signIn();
  await page.waitForLoadState('networkidle');
  assert.equal(isLoaded, false);

  await app.press('Rent', 'tab');
  await reviewRent(app, /^Debit/);
  await page.route(/\.(js|bundle)(\?|$)/, (route) => route.abort());
  await service.stop();
  await pay(app, '$2,143.00');
  await app.see('We couldn’t confirm the details');
});

journey('A submission’s message shows as an alert if its sheet never arrived', async ({ app, page, service }) => {
  app.expectError(/Failed to load resource/);
  await page.route(SHEET_SCRIPT, (route) => route.abort());
  await openRent(app);
  await reviewRent(app, /^Debit/);
  await service.stop();
  const [alert] = await Promise.all([page.waitForEvent('dialog'), pay(app, '$2,143.00')]);
  assert.match(alert.message(), /^We couldn’t confirm the details/);
  await alert.accept();

  await service.resume();
  await pay(app, '$2,143.00');
  await app.see('Payment submitted');
  assert.equal((await readBooks(service)).made.length, 1);
});
