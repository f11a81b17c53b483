import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { ADA_ID, BEN_ID } from '../../local-service/subsystems/start/members.ts';
import { buildApp } from '../lib/app-build.ts';
import { findBrowser, launchBrowser, NO_BROWSER } from '../lib/browser.ts';
import { ROOT } from '../lib/prepare.mjs';
import { startService } from '../lib/service.ts';

const USAGE = `npm run look -- ROUTE … [options]
  Opens each route as Ada and draws it in light and dark into build/look/. Parameters are a query: "/rent/pay?step=2"

  --url http://…   a running app or bundler, in place of a build of its own
  --width 390      --height 844
  --text 200       text size in percent
  --mode light     only light, or only dark
  --whole          the whole page, not only what fits the screen
  --guest          signed out        --ben   signed in as Ben
  --wait 500       milliseconds to wait before each picture`;

const MEMBERS = { ada: ADA_ID, ben: BEN_ID };

export async function look(args: string[]) {
  const { values: options, positionals: routes } = parseArgs({
    args,
    allowPositionals: true,
    options: {
      url: { type: 'string' },
      width: { type: 'string', default: '390' },
      height: { type: 'string', default: '844' },
      text: { type: 'string', default: '100' },
      mode: { type: 'string' },
      whole: { type: 'boolean', default: false },
      guest: { type: 'boolean', default: false },
      ben: { type: 'boolean', default: false },
      wait: { type: 'string', default: '500' },
    },
  });
  if (routes.length === 0) {
    console.log(USAGE);
    process.exit(2);
  }
  const browserPath = await findBrowser();
  if (!browserPath) {
    console.error(NO_BROWSER);
    process.exit(1);
  }

  // A service of its own, so that nobody else's world changes.
  const service = await startService(options.url ? { appUrl: options.url } : { folder: await buildApp() });
  const browser = await launchBrowser(browserPath);
  const viewport = { width: Number(options.width), height: Number(options.height) };
  const context = await browser.newContext({ ...PHONE, viewport, deviceScaleFactor: 2 });
  await context.addInitScript('globalThis.__name = (given) => given');
  const page = await context.newPage();
  const app = new App(page, service.url);
  if (options.url) page.setDefaultTimeout(120_000);
  if (!options.guest) await app.signIn(options.ben ? MEMBERS.ben : MEMBERS.ada);

  const folder = join(ROOT, 'build', 'look');
  mkdirSync(folder, { recursive: true });
  const modes = options.mode ? [options.mode as 'light' | 'dark'] : (['light', 'dark'] as const);
  for (const route of routes) {
    for (const colorScheme of modes) {
      await page.emulateMedia({ colorScheme });
      await page.goto(service.url + (route.startsWith('/') ? route : `/${route}`));
      await page.waitForLoadState('networkidle').catch(() => {});
      if (options.text !== '100') await page.addStyleTag({ content: `html { font-size: ${options.text}% }` });
      await page.waitForTimeout(Number(options.wait));
      const name = route.replace(/[^a-z0-9]+/gi, '-').replace(/^-|-$/g, '') || 'start';
      const path = join(folder, `${name}.${colorScheme}.png`);
      await page.screenshot({ path, fullPage: options.whole });
      console.log(path);
      await app.checkScreen(`${route} (${colorScheme})`);
    }
  }
  for (const problem of new Set(app.problems)) console.log(`! ${problem}`);
  await browser.close();
  service.stop();
  process.exit();
}
