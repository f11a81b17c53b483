import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { toastMiddleware } from '@core/features/ui/toasts';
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

const showToast = jest.fn();

async function openSettings(fetcher: object) {
  const extra = { fetcher, handleError: () => {} } as unknown as ThunkExtra;
  const store = createAppStore(extra, {}, { middleware: [toastMiddleware(showToast)] });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { PartnerSettingsScreen }, { params: { recordId: 'p' } });
  await screen.findByRole('switch');
}

const isOn = () => screen.getByRole('switch').getAttribute('aria-checked');

test('after a change of name, automatic transfers can be turned off and not on again', async () => {
  let enabledLpIds = ['1'];
  await openSettings({
    get: async () => ({ data: { enabledLpIds } }),
    delete: async () => {
      enabledLpIds = [];
      return { data: {} };
    },
  });
  expect(isOn()).toBe('true');
  fireEvent.click(screen.getByRole('switch'));
  await waitFor(() => expect(isOn()).toBe('false'));
  expect(screen.getByRole('switch').getAttribute('aria-disabled')).toBe('true');
});

const lost = () => Promise.reject({ code: 'ERR_NETWORK', message: 'Network Error' });

test('a change whose response is lost isn’t called a failure', async () => {
  const get = jest.fn<Promise<object>, []>(async () => ({ data: { enabledLpIds: ['1'] } }));
  await openSettings({ get, delete: lost });
  get.mockImplementation(lost);
  fireEvent.click(screen.getByRole('switch'));
  const title = expect.stringContaining('may have changed');
  await waitFor(() => expect(showToast).toHaveBeenCalledWith(expect.objectContaining({ title })));
  expect(isOn()).toBe('true');
});
