import { renderScreen } from '@app/navigation/test-support';
import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act } from '@testing-library/react';
import SecuritySettings from './screens/SecuritySettings';

test('the devices load along with the passkeys above them, not after them', async () => {
  const get = jest.spyOn(coreFetcher, 'get').mockReturnValue(new Promise(() => {}) as never);
  const store = createAppStore({ fetcher: coreFetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { SecuritySettings: <SecuritySettings /> });
  await act(async () => {});
  expect(get.mock.calls.map(([{ url }]) => url).join()).toMatch(/webauthn.*sessions/);
});
