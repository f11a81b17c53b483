import { ServiceForTests } from '@app/teams/platform/features/session/service-for-tests';
import type { ComponentType } from 'react';
import { AppRegistry } from 'react-native';
import { act, create, type ReactTestInstance, type ReactTestRenderer } from 'react-test-renderer';
import { type DemoScreen, findDemoScreens, getParams, signIn } from '../../lib/demo-screens';
import { connectByNode } from './network';

// Nothing has a size in Jest.
jest.mock('../../../design-system/sheets/core/measure', () => ({
  useMeasuredHeight: () => ({ ref: { current: null }, onLayout() {} }),
}));

const MINUTE = 60_000;
const pause = (ms: number) => act(() => new Promise((resolve) => setTimeout(resolve, ms)));

const intervals = jest.spyOn(globalThis, 'setInterval');

let service: ServiceForTests;
let app: ReactTestRenderer;
const drawn = () => textsOf(app.toJSON());

function textsOf(node: unknown): string {
  if (typeof node === 'string') return node;
  if (Array.isArray(node)) return node.map(textsOf).join(' ');
  return textsOf((node as { children?: unknown } | null)?.children ?? []);
}

interface Drawn {
  type: string;
  children: (Drawn | string)[] | null;
}

/** Browsers show a text wherever it stands; a phone stops at one that stands in no text element. */
const hasLooseText = ({ type, children }: Drawn): boolean =>
  (children ?? []).some((child) => (typeof child === 'string' ? !type.includes('Text') : hasLooseText(child)));

// It loads the whole app, which takes a busy machine its time.
beforeAll(async () => {
  service = await ServiceForTests.start();
  connectByNode();
  const register = jest.spyOn(AppRegistry, 'registerComponent');
  require('../../../index');
  const Root = register.mock.calls.at(-1)?.[1]() as ComponentType;
  await act(async () => {
    app = create(<Root />);
  });
  for (let tries = 0; tries < 50 && !drawn().includes('Wallet'); tries++) await pause(100);
}, 8 * MINUTE);

afterAll(async () => {
  await act(async () => app.unmount());
  // The trusted clock synchronizes for as long as the app lives, which would be beyond this file's environment.
  for (const { value } of intervals.mock.results) clearInterval(value);
  await service.stop();
});

const around = (element?: ReactTestInstance | null): unknown[] =>
  element ? [element.type, ...around(element.parent)] : [];

/** A mistake in a file that only phones load does not show in a browser; here it does. */
test('the entry starts the app and draws the home tabs', () => {
  const { WalletProvider } = require('@core/features/wallet/WalletProvider');
  const { PortalHost } = require('@platform/portal');
  const { ScreenContainer } = require('react-native-screens');
  expect(drawn()).toContain('Wallet');
  // Nothing else takes a tab off the screen when another one is opened.
  expect(app.root.findAllByType(ScreenContainer)).not.toEqual([]);
  // The host draws what sheets hold, and that reads the member's wallet.
  expect(around(app.root.findAllByType(PortalHost)[0])).toContain(WalletProvider);
});

test(
  'every screen opens for a member who has data for it',
  async () => {
    const { completeLogin } = require('@app/teams/platform/features/auth/complete-login');
    const { builtScreens } = require('@app/navigation/screens');
    const { getStore } = require('@core/features/store/current-store');
    const { reloadQueries } = require('@core/features/store/reload-queries');
    const { navigationRef } = require('@core/services/navigation/navigation-ref');

    const tabs = ['NeighborhoodHome', 'TravelHome', 'RentHome', 'WalletHome'];
    const built = (builtScreens as { name: string }[]).map(({ name }) => name);
    const demoScreens = new Map(findDemoScreens('all').map((screen) => [screen.name, screen]));
    const screens = [...tabs, ...built].map((name): DemoScreen => demoScreens.get(name) ?? { name, member: 'ada' });
    const broken: string[] = [];
    let signedIn = '';
    for (const screen of screens.sort((one, other) => one.member.localeCompare(other.member))) {
      const { name, member, shows = '' } = screen;
      const params = await getParams(service.origin, screen);
      if (member !== signedIn) {
        const tokens = await signIn(service.origin, member);
        act(() => completeLogin(tokens));
        await pause(500);
        signedIn = member;
      } else if (typeof screen.params === 'function') {
        // The app may have loaded its lists before the screen's booking was made.
        await act(() => reloadQueries(getStore()));
      }
      const home = { name: 'HomeTabs', params: tabs.includes(name) ? { screen: name, params } : undefined };
      const routes = tabs.includes(name) ? [home] : [home, { name, params }];
      act(() => navigationRef.resetRoot({ index: routes.length - 1, routes }));
      await pause(150);
      for (let tries = 0; tries < 100 && !drawn().includes(shows); tries++) await pause(100);
      if (!drawn().includes(shows)) broken.push(`${name} doesn't show "${shows}": ${drawn().slice(-300)}`);
      const elements = [app.toJSON()].flat() as unknown as Drawn[];
      if (drawn().includes('Something went wrong.') || elements.some(hasLooseText)) broken.push(name);
    }
    expect(broken).toEqual([]);
  },
  20 * MINUTE,
);
