import { on } from '@core/services/events/event-bus';
import { storePage } from '@platform/store-page';
import { renderHook } from '@testing-library/react';
import { goToAppStore } from './app-store';
import { openAuthLink, openExternalLink, openLink } from './open-link';
import { useDeepLinkAutoOpen } from './use-deep-link';

const mockSystem = jest.fn();
const mockBrowser = { open: jest.fn(), openAuthSession: jest.fn() };
jest.mock('@platform/links', () => ({ openSystemLink: (url: string) => mockSystem(url) }));
jest.mock('@platform/in-app-browser', () => ({
  get inAppBrowser() {
    return mockBrowser;
  },
}));

const SITE = 'http://localhost/-/web';
const refuse = () => Promise.reject(new Error('refused'));

beforeEach(() => {
  jest.resetAllMocks();
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
});

test.each<[Parameters<typeof openLink>, 'system' | 'browser' | 'none', string]>([
  [[], 'browser', SITE],
  [[''], 'none', ''],
  [['/terms'], 'browser', `${SITE}/terms`],
  [['www.partner.example/a'], 'browser', 'https://www.partner.example/a'],
  [['https://partner.example'], 'browser', 'https://partner.example'],
  [['https://partner.example', true], 'system', 'https://partner.example'],
  [['zelkrewards://wallet'], 'system', 'zelkrewards://wallet'],
  [['tel:(212) 555-0148'], 'system', 'tel:2125550148'],
  [['sms:+1 212.555.0148?body=Hi. (Ada)'], 'system', 'sms:+12125550148?body=Hi. (Ada)'],
  [['https://partner.example?back=zelkrewards://x'], 'browser', 'https://partner.example?back=zelkrewards://x'],
])('openLink(%p) goes to: %s', async (args, way, link) => {
  await openLink(...args);
  expect(mockBrowser.open.mock.calls).toEqual(way === 'browser' ? [[link]] : []);
  expect(mockSystem.mock.calls).toEqual(way === 'system' ? [[link]] : []);
});

test('links never fail, and one that nothing opens is told', async () => {
  const tell = jest.fn();
  on('onLinkFailed', tell);
  mockBrowser.open.mockImplementation(refuse);
  mockSystem.mockImplementation(refuse);
  await openExternalLink('terms');
  expect(mockSystem).toHaveBeenLastCalledWith(`${SITE}/terms`);
  expect(tell.mock.calls).toEqual([[`${SITE}/terms`]]);
});

test.each([
  ['mailto:help%2Bnow@zelk.example?subject=Hi', 'Write to help+now@zelk.example'],
  ['tel:+17185550127', 'Call (718) 555-0127'],
])('where no program takes %s, the member reads "%s"', async (link, text) => {
  mockSystem.mockImplementation(refuse);
  const alert = jest.spyOn(window, 'alert').mockImplementation();
  await openLink(link);
  expect(alert).toHaveBeenCalledWith(expect.stringContaining(text));
});

test('a sign-in page may carry the way back to the app', async () => {
  const page = 'https://id.example/login?redirect_uri=zelkrewards://auth';
  mockBrowser.openAuthSession.mockResolvedValueOnce({ type: 'success', url: 'zelkrewards://auth?code=1' });
  expect(await openAuthLink(page, 'zelkrewards://auth')).toEqual({ type: 'success', url: 'zelkrewards://auth?code=1' });

  mockBrowser.openAuthSession.mockImplementation(refuse);
  expect(await openAuthLink(page)).toEqual({ type: 'success' });
  expect(mockSystem).toHaveBeenCalledWith(page);

  expect(await openAuthLink('zelkrewards://auth')).toEqual({ type: 'success' });
  expect(mockBrowser.openAuthSession).toHaveBeenCalledTimes(2);
});

test('without a store page the member is told what to search for', async () => {
  const alert = jest.spyOn(globalThis, 'alert').mockImplementation(() => undefined);
  jest.spyOn(storePage, 'open').mockImplementation(refuse);
  await goToAppStore();
  expect(alert).toHaveBeenCalledWith(
    "Could not open Play Store.\n\nPlease search 'Zelk Rewards' in the Play Store to update your app",
  );
});

test('a link that asks for a sheet opens it once, when the screen is ready', () => {
  const open = jest.fn();
  const { rerender } = renderHook(({ asks, ready }) => useDeepLinkAutoOpen(asks, ready, open), {
    initialProps: { asks: true, ready: false },
  });
  expect(open).not.toHaveBeenCalled();
  rerender({ asks: true, ready: true });
  rerender({ asks: true, ready: false });
  rerender({ asks: true, ready: true });
  expect(open).toHaveBeenCalledTimes(1);
  rerender({ asks: false, ready: true });
  rerender({ asks: true, ready: true });
  expect(open).toHaveBeenCalledTimes(2);
});
