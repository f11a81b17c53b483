import { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';

const TAB = '/pos/revenue-centers/osteria-lina-bar/tab';

journey('A bar’s QR code opens a tab once, and leads back to it until it is paid', async ({ app, page, service }) => {
  app.expectError(/revenue-centers/);
  const panel = await (await fetch(`${app.url}/-/web/demo`)).text();
  const code = /\/bar-tab\/[^"]+/.exec(panel)?.[0] ?? '';
  await app.signIn();
  await app.open(code);
  await app.see('Open a tab');
  await app.checkScreen('the tab of a bar');
  await service.refuse(TAB, { status: 402, code: 'CARD_DECLINED' });
  await app.press('Open tab');
  await app.see('Your card was declined. Please try another card.');
  await app.press('Open tab');
  await app.see('House spritz');

  await app.open(code);
  await app.see('House spritz');
  await app.press(/^Pay \$/);
  await app.see('Thanks for dining at Osteria Lina');

  // It was opened in another window meanwhile.
  await app.open(code);
  await app.see('Open a tab');
  const other = new App(await page.context().newPage(), app.url);
  await other.open(code);
  await other.press('Open tab');
  await other.see('House spritz');
  await other.page.close();
  await app.press('Open tab');
  await app.see('House spritz');
  await page.goto(`${app.url}${code}-old`);
  await app.see('This link has expired. Please rescan the QR code.');
});
