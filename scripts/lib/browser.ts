import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'msedge'];
const ENDINGS = process.platform === 'win32' ? ['.exe'] : [''];
const USUAL_PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
];

export const NO_BROWSER = `No browser was found. The journeys need Chrome or Chromium: install one, or name it, as in
  CHROME_PATH=/path/to/chrome npm test`;

function onPath(): string | undefined {
  const folders: string[] = (process.env.PATH ?? '').split(delimiter);
  return NAMES.flatMap((name) =>
    ENDINGS.flatMap((ending) => folders.map((folder) => join(folder, name + ending))),
  ).find(existsSync);
}

function runs(path: string): boolean {
  try {
    execFileSync(path, ['--version', '--no-sandbox'], { stdio: 'ignore', timeout: 20_000 });
    return true;
  } catch {
    return false;
  }
}

/** Linux only: a browser that comes as a package, with the system libraries that a bare machine lacks. */
async function fromPackage(): Promise<string | undefined> {
  if (process.platform !== 'linux') return undefined;
  // The package unpacks its libraries only where it believes to need them.
  process.env.AWS_LAMBDA_JS_RUNTIME = 'nodejs24.x';
  const { default: packed } = await import('@sparticuz/chromium');
  const path = await packed.executablePath();
  return runs(path) ? path : undefined;
}

/** The browser that tests drive: by setting, on the PATH, in its usual place, or in a package. */
export async function findBrowser(): Promise<string | undefined> {
  const set = process.env.CHROME_PATH;
  if (set) return existsSync(set) ? set : undefined;
  return onPath() ?? USUAL_PLACES.find(existsSync) ?? (await fromPackage());
}

export async function launchBrowser(path: string): Promise<Browser> {
  return chromium.launch({
    executablePath: path,
    args: [
      '--no-sandbox',
      '--disable-gpu',
      '--disable-quic',
      '--disable-dev-shm-usage',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      '--no-first-run',
      '--font-render-hinting=none',
    ],
  });
}
