/*
 * Takes pictures of the app's screens, or watches their controls, on a local service and in a
 * browser. The arguments are checked before the browser starts and the app is built. Screens named
 * one by one share a single signed-in app and are opened and pressed here; the screens of a team
 * go to lookAtScreens, which opens its own apps through openApp. With --moves, both kinds become
 * openings for findMovingControls and no pictures are taken. The paths of pictures gather in one
 * list, from which the contact sheets are made at the end.
 */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { DEMO_MEMBERS } from '../../local-service/subsystems/start/members.ts';
import { buildApp } from '../lib/app-build.ts';
import { findBrowser, launchBrowser, NO_BROWSER } from '../lib/browser.ts';
import { findRunningBundler } from '../lib/bundler.ts';
import { makeContactSheets } from '../lib/contact-sheet.ts';
import { findDemoScreens } from '../lib/demo-screens.ts';
import { ROOT } from '../lib/prepare.mjs';
import { startService } from '../lib/service.ts';
import { ANSWERS, LIKE_PHONES, lookAtScreens } from './look-at-screens.ts';
import { findMovingControls, type Opening, openingOf } from './moving-controls.ts';

/**
 * From the short name given on the command line to the member's id. It holds no guest, and openApp
 * relies on that to skip the sign-in.
 */
const MEMBERS = new Map(DEMO_MEMBERS.map(({ key, id }) => [key, id]));

const USAGE = `npm run look -- SCREEN … [options]
  Takes pictures in light and dark into build/look/. A screen is a path, then any controls to press on the way:
  /wallet  "/rent > Pay rent"  "/wallet > Add". A .png file in place of a screen goes onto the contact sheet as it is.

  --team payments  every screen of a team (a folder in src/teams), of one feature (payments/autopay) or of all
                   teams, on contact sheets, with what is wrong on each
  --answers slow   with --team: what each screen shows before the service has answered; \`failing\`: when it fails;
                   \`sparse\`: without the answers' optional fields; \`unknown\`: with new statuses and kinds
  --sheets         with --team: also every sheet of each screen
  --moves          in place of pictures: where a control gives way to another while the answers to the last step come in
  --member ada     who is signed in: ${[...MEMBERS.keys()].join(', ')}, or guest
  --sheet NAME     also lay all pictures side by side, as build/look/NAME-1.png …
  --dev            use the running \`npm run dev\` in place of a build
  --width 390      --height 844
  --text 200       text size in percent
  --mode light     only light, or only dark
  --wait 500       milliseconds to wait before each picture`;

const FOLDER = join(ROOT, 'build', 'look');
const PRESSABLE_ROLES = ['button', 'tab', 'link', 'radio', 'switch', 'checkbox'] as const;

/**
 * The return type never lets this stand where a value is needed, as after ?? in look, and tells
 * the compiler that nothing follows.
 */
function exitWith(message: string): never {
  console.error(message);
  process.exit(2);
}

/** Presses the control whose name contains the text, whatever its role. */
async function pressByName({ page }: App, name: string) {
  // Joins one locator per role into one that matches any of them. Hidden matches are dropped, and
  // of several visible ones the first in the document is pressed, so a short name may hit an
  // earlier control.
  const controls = PRESSABLE_ROLES.map((role) => page.getByRole(role, { name })).reduce((all, next) => all.or(next));
  await controls.filter({ visible: true }).first().click();
}

/** The path that a screen begins with, and what is pressed from there. */
function stepsOf(screen: string) {
  // Splits "/rent > Pay rent" into the path /rent and the presses ["Pay rent"]. A path may be
  // given without its slash: rent becomes /rent.
  const [path = '', ...presses] = screen.split('>').map((step) => step.trim());
  return { path: path.startsWith('/') ? path : `/${path}`, presses };
}

/** The start and the presses before the last step need their answers in time. */
function openingOfSteps(screen: string): Opening {
  const { path, presses } = stepsOf(screen);
  // For "/rent > Pay rent", the app gets ready by opening /rent, and the watched step is the
  // press. Without presses, it gets ready at / and opening the path is the watched step. The last
  // press is taken off here, not in prepare, because prepare runs again for each round and has to
  // find the same steps.
  const last = presses.pop();
  return {
    name: screen,
    async prepare(app) {
      await app.open(last ? path : '/');
      for (const name of presses) await pressByName(app, name);
      return () => (last ? pressByName(app, last) : app.open(path));
    },
  };
}

/**
 * parseArgs knows only strings and booleans, so numbers stay text here and are converted where
 * they are used.
 */
const OPTIONS = {
  team: { type: 'string' },
  answers: { type: 'string' },
  member: { type: 'string' },
  sheet: { type: 'string' },
  sheets: { type: 'boolean', default: false },
  moves: { type: 'boolean', default: false },
  dev: { type: 'boolean', default: false },
  width: { type: 'string', default: '390' },
  height: { type: 'string', default: '844' },
  text: { type: 'string', default: '100' },
  mode: { type: 'string' },
  wait: { type: 'string', default: '500' },
} as const;

function readArguments(args: string[]) {
  try {
    // Throws on an unknown option or a missing value. Only the first sentence of its message is
    // shown, above the usage.
    return parseArgs({ args, allowPositionals: true, options: OPTIONS });
  } catch (error) {
    return exitWith(`${(error as Error).message.split('. ')[0]}\n\n${USAGE}`);
  }
}

export async function look(args: string[]) {
  const { values: options, positionals } = readArguments(args);
  const isKnown = !options.member || options.member === 'guest' || MEMBERS.has(options.member);
  const demoScreens = options.team ? findDemoScreens(options.team) : [];
  if (options.team && demoScreens.length === 0) exitWith(`There are no screens in src/teams/${options.team}.`);
  const answers = options.answers as keyof typeof ANSWERS | undefined;
  if ((positionals.length === 0 && !options.team) || !isKnown || (answers && !ANSWERS[answers])) exitWith(USAGE);
  const browser = await launchBrowser((await findBrowser()) ?? exitWith(NO_BROWSER));
  const modes = options.mode ? [options.mode as 'light' | 'dark'] : (['light', 'dark'] as const);
  mkdirSync(FOLDER, { recursive: true });

  // The service either passes on to a running bundler or serves the folder of a finished build.
  const appSource = options.dev ? { appUrl: await findRunningBundler() } : { folder: await buildApp() };

  async function openApp(member = 'ada') {
    // A service of its own, so that nobody else's world changes.
    const service = await startService(appSource);
    const viewport = { width: Number(options.width), height: Number(options.height) };
    const context = await browser.newContext({ ...PHONE, viewport, deviceScaleFactor: 2 });
    // Functions given to page.evaluate travel as source text and may contain calls to a __name
    // helper that tsx adds. The page has none, so this one gives back the function it is handed.
    await context.addInitScript('globalThis.__name = (given) => given');
    const app = new App(await context.newPage(), service.url);
    // The --member option wins over the member that a screen asks for. For guest the lookup finds
    // no id, so nobody is signed in.
    const memberId = MEMBERS.get(options.member ?? member);
    if (memberId) await app.signIn(memberId);
    return app;
  }

  async function takePictures(app: App, screen: string): Promise<string[]> {
    const { page } = app;
    const { path: start, presses } = stepsOf(screen);
    const settle = async () => {
      // A page that never falls silent runs into the timeout, which is ignored, so that a picture
      // is taken all the same.
      await page.waitForLoadState('networkidle').catch(() => {});
      await page.waitForTimeout(Number(options.wait));
    };
    await page.goto(app.url + start);
    await page.addStyleTag({ content: LIKE_PHONES });
    if (options.text !== '100') await page.addStyleTag({ content: `html { font-size: ${options.text}% }` });
    for (const name of presses) {
      await settle();
      // A press that fails is noted as a problem, and the picture then shows how far the steps
      // came.
      await pressByName(app, name).catch(() => app.problems.push(`${screen}: nothing to press is named "${name}"`));
    }
    // Makes a file name of the steps: "/rent > Pay rent" becomes rent-Pay-rent, and / alone, which
    // leaves nothing, becomes start.
    const name = screen.replace(/[^a-z0-9]+/gi, '-').replace(/^-|-$/g, '') || 'start';
    const paths: string[] = [];
    for (const colorScheme of modes) {
      await page.emulateMedia({ colorScheme });
      await settle();
      const path = join(FOLDER, `${name}.${colorScheme}.png`);
      await page.screenshot({ path });
      await app.checkScreen(`${screen} (${colorScheme})`);
      console.log(path);
      paths.push(path);
    }
    return paths;
  }

  let app: App | undefined;
  const pictures: string[] = [];
  for (const screen of options.moves ? [] : positionals) {
    if (screen.endsWith('.png')) {
      pictures.push(screen);
      continue;
    }
    // Opened only for the first real screen, so a call with nothing but .png files starts no
    // service. Later screens reuse the app, along with whatever earlier presses changed in its
    // world.
    app ??= await openApp();
    pictures.push(...(await takePictures(app, screen)));
  }
  if (options.moves) {
    await findMovingControls([...positionals.map(openingOfSteps), ...demoScreens.map(openingOf)], openApp);
  } else if (options.team) {
    const settings = {
      modes,
      folder: FOLDER,
      textSize: options.text,
      wait: Number(options.wait),
      answers,
      hasSheets: options.sheets,
    };
    pictures.push(...(await lookAtScreens(demoScreens, openApp, settings)));
    // A team's pictures always get a sheet. Without --sheet, payments/autopay with the answers
    // slow is named payments-autopay-slow.
    options.sheet ??= [options.team.replace('/', '-'), answers].filter(Boolean).join('-');
  }
  if (options.sheet) console.log((await makeContactSheets(browser, pictures, join(FOLDER, options.sheet))).join('\n'));
  // Holds only what the screens named one by one ran into; lookAtScreens prints its own problems.
  for (const problem of new Set(app?.problems)) console.log(`! ${problem}`);
  await browser.close();
  process.exit();
}
