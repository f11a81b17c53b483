import { renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createAppStore } from '../store/create-store';
import type { ThunkExtra } from '../store/thunk-extra';
import { useDirectSSOLinking } from './use-direct-sso-linking';

test('a code is sent once, even after a failure, and only for a direct partner', async () => {
  const post = jest
    .fn()
    .mockRejectedValueOnce(new Error('Expired'))
    .mockResolvedValue({ data: { isRegistered: true } });
  const store = createAppStore({ fetcher: { post }, handleError: jest.fn() } as unknown as ThunkExtra);
  const link = { lpid: '5040', redirectUri: 'https://zelk.example/back', partnerType: 'ZELK', code: 'a', state: 's' };
  const { result, rerender } = renderHook(useDirectSSOLinking, {
    initialProps: { ...link, partnerType: 'POINTS_DOT_COM', code: 'platform' },
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });

  rerender(link);
  await waitFor(() => expect(result.current.error).toBe('Expired'));
  rerender({ ...link, state: 'other' });
  rerender({ ...link, code: 'b' });
  await waitFor(() => expect(result.current).toMatchObject({ isSuccess: true, error: null }));
  expect(post.mock.calls.map(([{ body }]) => body.code)).toEqual(['a', 'b']);
});
