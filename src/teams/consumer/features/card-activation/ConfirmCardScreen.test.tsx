/*
 * Renders the activation screen with a real store and a fake fetcher. One set of tests checks what
 * a link shows for an active, an inactive and a missing card, and the last follows a refused
 * security code until it is corrected. The vault submission is mocked to fail with status 400,
 * which the activation hook takes for a wrong code.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { createVaultCollector } from '@platform/card-vault';
import { fillField } from '@platform/card-vault/collector';
import { act, fireEvent, screen } from '@testing-library/react';
import ConfirmCardScreen from './screens/ConfirmCardScreen';

/**
 * The screen and the tests share this collector, so fillField changes the very field on display.
 * Its name has to begin with "mock", because Jest lifts jest.mock above the declarations and lets
 * a factory refer to outside variables with that prefix.
 */
const mockCollector = createVaultCollector('vault', 'sandbox');
jest.mock('@app/shared/card-entry/use-vgs-collector', () => ({
  useVgsCollector: () => ({ collector: mockCollector }),
}));
jest.mock('@app/shared/card-entry/submit-through-vault', () => ({
  submitThroughVault: () => Promise.reject({ isAxiosError: true, response: { status: 400, data: {} } }),
}));
jest.mock('@app/teams/platform/features/security/fingerprint', () => ({ getSeonFingerprint: async () => '' }));

/**
 * It has no isActivated, which the screen treats like false; the row for the active card adds it.
 */
const card = { cardId: 'card', accountId: 'account', cardStatus: 'ACTIVE' };

test.each([
  ['is active', 'Your card is active', async () => ({ data: { ...card, isActivated: true } })],
  ['isn’t active yet', 'Hold your new card against the back of your phone.', async () => ({ data: card })],
  ['is gone', 'We couldn’t find this card', () => Promise.reject({ isAxiosError: true, response: { status: 404 } })],
])('a link for a card that %s opens “%s”', async (_, text, get) => {
  renderScreen(
    createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra),
    { ConfirmCard: ConfirmCardScreen },
    { params: { cardId: 'card' } },
  );
  await screen.findByText(text);
});

test('a refused code is called wrong once, until the member corrects it', async () => {
  const fetcher = { get: async () => ({ data: card }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  // Without tokens the hook would ask the member to sign in and send no code.
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  renderScreen(store, { ConfirmCard: ConfirmCardScreen }, { params: { cardId: 'card' } });
  fireEvent.click(await screen.findByText('Enter CVC instead'));
  await screen.findByTestId('vault-cvc');
  act(() => fillField(mockCollector, 'cvc', '123'));
  fireEvent.click(screen.getByRole('button', { name: 'Activate card' }));
  await screen.findByText('Invalid CVC. Please try again.');
  // '12' is incomplete, so the form drops the message. '124' is complete again, and the old
  // message must not return with it.
  act(() => fillField(mockCollector, 'cvc', '12'));
  act(() => fillField(mockCollector, 'cvc', '124'));
  expect(screen.queryByText('Invalid CVC. Please try again.')).toBeNull();
});
