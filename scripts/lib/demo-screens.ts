import Module from 'node:module';
import type { JSHandle, Page } from 'playwright-core';
import type { AnyRouteEntry } from '../../core/src/services/navigation/route-entry.ts';
import type { AskService } from '../../core/src/services/navigation/route-params.ts';
import { DEMO_MEMBERS } from '../../local-service/subsystems/start/members.ts';
import { type DemoEntry, loadDemoParams } from '../jest/demo-params.ts';
import { findSourceFiles, loadSourceFile } from '../jest/source-files.ts';

// Some route lists ask which system they run on, and only the browser's side of that loads here.
const BROWSER_SIDE: Record<string, string> = {
  'react-native': 'react-native-web',
  '@platform/device': '../../platform/device/index.web.ts',
};
const loader = Module as unknown as { _load: (request: string, ...rest: unknown[]) => unknown };
const load = loader._load;
loader._load = (request, ...rest) =>
  Object.hasOwn(BROWSER_SIDE, request) ? require(BROWSER_SIDE[request] ?? '') : load(request, ...rest);

/** Features that have nothing to show the default demo member, with one for whom they do. */
const MEMBERS: [feature: RegExp, member: string][] = [
  [/^(bill-pay|virtual-account)/, 'dev'],
  [/^mortgage(-autopay|-pay)?$/, 'cora'],
  [/^autopay$/, 'ben'],
  [/^failed-payments$/, 'cora'],
  [/^invoices$/, 'dev'],
  [/^status-match$/, 'cora'],
];

export interface DemoScreen extends Partial<DemoEntry> {
  name: string;
  /** The short name of a demo member who has data for the screen. */
  member: string;
}

/** The screens of a team, of one feature as `payments/autopay`, or of `all`, with their demo parameters. */
export function findDemoScreens(where: string): DemoScreen[] {
  const [team = '', feature = ''] = where === 'all' ? [] : where.split('/');
  const inFolder = new RegExp(`^src/teams/${team || '[^/]+'}/features/${feature && `${feature}/`}(.+/)?routes\\.ts$`);
  const demoParams = loadDemoParams();
  return findSourceFiles(inFolder)
    .filter((file) => !file.endsWith('/home-tabs/routes.ts'))
    .flatMap((file) => {
      const entries = Object.values(loadSourceFile(file)).filter(Array.isArray).flat() as AnyRouteEntry[];
      const folder = file.split('/')[4] ?? '';
      const member = MEMBERS.find(([features]) => features.test(folder))?.[1] ?? 'ada';
      return entries.map(({ name }) => ({ name, member, ...demoParams[name] }));
    });
}

export async function signIn(url: string, member: string): Promise<{ idToken: string; accessToken: string }> {
  const { email, password } = DEMO_MEMBERS.find(({ key }) => key === member) ?? {};
  const response = await fetch(`${url}/-/api/public/auth/pwd`, {
    method: 'PUT',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ loginId: email, password, iframe: false }),
  });
  return response.json();
}

/** The parameters to open a screen with. For some, the member first searches or books something. */
export async function getParams(url: string, { params, member }: DemoScreen): Promise<object | undefined> {
  if (typeof params !== 'function') return params;
  const { accessToken } = await signIn(url, member);
  const ask: AskService = async (method, path, body) => {
    const response = await fetch(url + (path.startsWith('/-/') ? path : `/-/api${path}`), {
      method,
      headers: { authorization: `Bearer ${accessToken}`, 'content-type': 'application/json' },
      body: body && JSON.stringify(body),
    });
    const text = await response.text();
    if (!response.ok) throw new Error(`${method} ${path} was refused: ${text}`);
    return text && JSON.parse(text);
  };
  return params(ask, url);
}

interface Navigation {
  resetRoot: (state: object) => void;
  navigate: (name: string, params?: object) => void;
  getRootState: () => { routes: { name: string }[] };
}

interface Sheet {
  open: () => void;
  close: () => void;
  snapToIndex: (index: number) => void;
}

interface Fiber {
  stateNode: { current: Fiber };
  memoizedProps?: {
    ref?: { current?: Partial<Navigation & Sheet> };
    store?: { getState?: () => unknown };
    /** Of a context. */
    value?: { isFocused?: () => boolean };
  };
  child: Fiber | null;
  sibling: Fiber | null;
}

/** Runs in the page: hands out the running app's navigator and store, to which nothing else leads from outside. */
export function exposeApp() {
  const root = document.getElementById('root') as unknown as Record<string, Fiber>;
  const container = Object.keys(root).find((key) => key.startsWith('__reactContainer'));
  const waiting = container ? [(root[container] as Fiber).stateNode.current] : [];
  for (let fiber = waiting.pop(); fiber; fiber = waiting.pop()) {
    const { ref, store } = fiber.memoizedProps ?? {};
    if (store?.getState) Object.assign(window, { appStore: store });
    // The store's provider stands around the navigator.
    if (ref?.current?.resetRoot) {
      Object.assign(window, { appNavigation: ref.current });
      return;
    }
    if (fiber.sibling) waiting.push(fiber.sibling);
    if (fiber.child) waiting.push(fiber.child);
  }
  throw new Error('The page has no navigator.');
}

const navigationOf = (page: Page) => page.evaluateHandle('window.appNavigation') as Promise<JSHandle<Navigation>>;

/** Opens a screen over the home tabs as the running app itself would, so with parameters that no address can carry. */
export async function openScreen(page: Page, name: string, params?: object) {
  if (!(await page.evaluate('Boolean(window.appNavigation)'))) await page.evaluate(exposeApp);
  const routes = [{ name: 'HomeTabs' }, { name, params }];
  await (await navigationOf(page)).evaluate((navigation, state) => navigation.resetRoot(state), { index: 1, routes });
}

/** The screen on top, by its name. */
export const currentScreen = async (page: Page) =>
  (await navigationOf(page)).evaluate((navigation) => navigation.getRootState().routes.at(-1)?.name);

/** Runs in the page: hands out the sheets of the screen on top, whatever a member does to get to them, and counts them. */
function exposeSheets(): number {
  const root = document.getElementById('root') as unknown as Record<string, Fiber>;
  const container = Object.keys(root).find((key) => key.startsWith('__reactContainer')) ?? '';
  const sheets = new Set<unknown>();
  const waiting = [(root[container] as Fiber).stateNode.current];
  for (let fiber = waiting.pop(); fiber; fiber = waiting.pop()) {
    if (fiber.sibling) waiting.push(fiber.sibling);
    const { ref, value } = fiber.memoizedProps ?? {};
    if (ref?.current?.snapToIndex) sheets.add(ref.current);
    const isCovered = value?.isFocused?.() === false;
    if (fiber.child && !isCovered) waiting.push(fiber.child);
  }
  Object.assign(window, { appSheets: [...sheets] });
  return sheets.size;
}

/** Opens the sheets of the screen on top one after the other. */
export async function forEachSheet(page: Page, look: (index: number) => Promise<void>) {
  const count = await page.evaluate(exposeSheets);
  for (let index = 0; index < count; index++) {
    const sheet = (await page.evaluateHandle(`window.appSheets[${index}]`)) as JSHandle<Sheet>;
    await sheet.evaluate((it) => it.open());
    await look(index);
    await sheet.evaluate((it) => it.close());
  }
}
