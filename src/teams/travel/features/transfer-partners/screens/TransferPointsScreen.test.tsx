/*
 * Goes from the partner's page to the transfer form and checks which amount the form opens with.
 * The partner and a linked membership are mocked, while the balance and the step between amounts
 * come from a stubbed fetcher. Each case then picks another amount, goes back and opens the form
 * again.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, fireEvent, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import TransferPartnerScreen from './TransferPartnerScreen';
import TransferPointsScreen from './TransferPointsScreen';

const mockPartner = { id: 'p', lpid: '1', name: 'Lumen', shortName: 'Lumen', content: [], description: '' };
// Calls its children at once, so no partner content has to load. Jest lets the factory use
// `mockPartner` because the name starts with 'mock'.
jest.mock('../parts/PartnerLoader', () => ({
  PartnerLoader: ({ children }: { children: (partner: object) => ReactNode }) => children(mockPartner),
}));
jest.mock('@core/features/transfer-partners/use-partners', () => ({
  ...jest.requireActual('@core/features/transfer-partners/use-partners'),
  useTransferPartnerMembership: () => ({ status: 'linked', membership: { memberId: '7', isRegistered: true } }),
}));

test.each([
  ['what the flight takes, which led to the partner', 31_500, '32,000'],
  ['the least amount', undefined, '1,000'],
])('a transfer starts with %s', async (_what, points, amount) => {
  // With steps of 1,000, 31,500 is rounded up to 32,000, since 31,000 wouldn't cover the flight.
  // The balance of 50,000 leaves room for that.
  const get = async ({ url }: { url: string }) => ({
    data: url.includes('/loyalty') ? { availablePoints: 50_000, pointTransferIncrement: 1000 } : {},
  });
  const store = createAppStore({ fetcher: { get, post: get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const screens = { TransferPartner: TransferPartnerScreen, TransferPoints: TransferPointsScreen };
  renderScreen(store, screens, { params: { recordId: 'p', points } });
  // Has to start on the partner's page, where the 'Transfer points' button opens the form.
  const readAmount = async () => {
    fireEvent.click(await screen.findByRole('button', { name: 'Transfer points' }));
    return (await screen.findByLabelText<HTMLInputElement>('Points to transfer')).value;
  };
  expect(await readAmount()).toBe(amount);

  // Whoever goes back to compare partners finds what they chose.
  fireEvent.click(screen.getByRole('button', { name: '10,000' }));
  act(() => navigationRef.goBack());
  expect(await readAmount()).toBe('10,000');
});
