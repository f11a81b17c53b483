import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import PartnerSettingsScreen from './PartnerSettingsScreen';

const mockPartner = { id: 'p', lpid: '1', shortName: 'Lumen' };
jest.mock('../parts/PartnerLoader', () => ({
  PartnerLoader: ({ children }: { children: (partner: object) => ReactNode }) => children(mockPartner),
}));
jest.mock('@core/features/transfer-partners/use-partners', () => ({
  useTransferPartnerMembership: () => ({ status: 'name-mismatch', membership: { isRegistered: true } }),
}));

test('after a change of name, automatic transfers can be turned off and not on again', async () => {
  let enabledLpIds = ['1'];
  const fetcher = {
    get: async () => ({ data: { enabledLpIds } }),
    delete: async () => {
      enabledLpIds = [];
      return { data: {} };
    },
  };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { PartnerSettingsScreen }, { params: { recordId: 'p' } });
  const isOn = () => screen.getByRole('switch').getAttribute('aria-checked');
  await screen.findByRole('switch');
  expect(isOn()).toBe('true');
  fireEvent.click(screen.getByRole('switch'));
  await waitFor(() => expect(isOn()).toBe('false'));
  expect(screen.getByRole('switch').getAttribute('aria-disabled')).toBe('true');
});
