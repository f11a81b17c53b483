import { webcrypto } from 'node:crypto';
import { TextEncoder } from 'node:util';
import { createPaymentStore, providersFor } from '@app/teams/payments/parts/test-support';
import { openAuthLink } from '@core/services/links/open-link';
import { openSystemLink } from '@platform/links';
import { act, renderHook } from '@testing-library/react';
import { useServicerSignIn } from './use-servicer-sign-in';

Object.assign(globalThis, { TextEncoder });
Object.defineProperty(globalThis, 'crypto', { value: webcrypto });

jest.mock('@core/services/links/open-link', () => ({
  ...jest.requireActual('@core/services/links/open-link'),
  openAuthLink: jest.fn(async () => ({ type: 'cancel' })),
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: { isFocused: () => false } }),
}));

test('a borrower who goes back to the app and finishes at the servicer after all is connected', async () => {
  const post = jest.fn(async (_: { url: string }) => ({ data: { access_token: 'a', curity_id: 'c' } }));
  const store = createPaymentStore({ home: {}, answers: {}, post });
  const { result } = renderHook(useServicerSignIn, { wrapper: providersFor(store) });
  await act(() => result.current.signIn());
  const [page = '', end] = jest.mocked(openAuthLink).mock.lastCall ?? [];
  const state = new URLSearchParams(page.split('?')[1]).get('state');

  await act(() => openSystemLink(`${end}?code=1&state=of-another-page`));
  expect(post).not.toHaveBeenCalled();
  await act(() => openSystemLink(`${end}?code=2&state=${state}`));
  expect(post.mock.calls.map(([{ url }]) => url)).toEqual(['/mortgage/oauth/token', '/mortgage/oauth/revoke']);
});
