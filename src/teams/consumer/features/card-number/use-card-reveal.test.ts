import { retryFailed } from '@platform/connectivity/failed-requests';
import { ZelkVgsModule } from '@platform/secure-reveal';
import { act, renderHook } from '@testing-library/react';
import { useCardReveal } from './use-card-reveal';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));
jest.mock('@app/teams/platform/features/session/session-manager', () => ({
  sessionManager: { getValidAccessToken: async () => ({ accessToken: 'token', success: true }) },
}));

test('a virtual card that couldn’t be shown on the member’s return shows once the connection is back', async () => {
  jest.spyOn(ZelkVgsModule, 'initShow').mockImplementation();
  jest.spyOn(ZelkVgsModule, 'cleanupCardLabels').mockImplementation();
  const reveal = jest.spyOn(ZelkVgsModule, 'revealData').mockRejectedValueOnce(new Error('Network request failed'));
  reveal.mockResolvedValue();
  const { result } = renderHook(() => useCardReveal('one'));
  await act(async () => {});
  expect(result.current.status).toBe('failed');
  await act(async () => retryFailed());
  expect(result.current.status).toBe('shown');
});
