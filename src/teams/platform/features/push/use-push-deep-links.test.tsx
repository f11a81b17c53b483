import { BRAZE_DEEP_LINK } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { openSystemLink } from '@platform/links';
import { pushService } from '@platform/push';
import { renderHook, waitFor } from '@testing-library/react';
import { usePushDeepLinks } from './use-push-deep-links';

jest.mock('@platform/links', () => ({ openSystemLink: jest.fn(async () => {}) }));
jest.mock('@core/services/navigation/short-links', () => ({
  checkIfZelkShortlink: (url: string) => url.includes('/l/'),
  getLongUrlFromFirebase: async () => ({ url: 'https://zelk.example/wallet' }),
}));
jest.mock('@platform/push', () => ({ pushService: { onOpened: jest.fn() } }));

const LINK = 'zelkrewards://rent';
const opened = () => jest.mocked(openSystemLink).mock.calls.flat();

function start() {
  let press: (payload: { url?: string }) => void = () => {};
  jest.mocked(pushService.onOpened).mockImplementation((listener) => {
    press = listener;
    return () => {};
  });
  const { rerender } = renderHook(({ ready }) => usePushDeepLinks(ready), { initialProps: { ready: false } });
  return { press: (url?: string) => press({ url }), becomeReady: () => rerender({ ready: true }) };
}

beforeEach(() => {
  zelkStorage.clearAll();
  jest.clearAllMocks();
});

test('a link waits until the app can go there, if need be for the next start, and opens once', () => {
  start().press(LINK);
  expect(opened()).toEqual([]);
  start().becomeReady();
  expect(opened()).toEqual([LINK]);
  start().becomeReady();
  expect(opened()).toEqual([LINK]);
});

test('a link that comes long after the start opens at once and leaves nothing behind', () => {
  const { press, becomeReady } = start();
  becomeReady();
  press();
  expect(opened()).toEqual([]);
  press(LINK);
  expect(opened()).toEqual([LINK]);
  expect(zelkStorage.getString(BRAZE_DEEP_LINK)).toBeUndefined();
});

test('a web address of the program opens in the app, not in the browser, unless only the website has the page', async () => {
  const { press, becomeReady } = start();
  becomeReady();
  press('https://zelk.example/rent?from=push');
  press('https://zelk.example/terms/rent');
  expect(opened()).toEqual(['zelkrewards://rent?from=push', 'https://zelk.example/terms/rent']);
  press('https://link.zelk.example/l/abc');
  await waitFor(() => expect(opened().at(-1)).toBe('zelkrewards://wallet'));
});
