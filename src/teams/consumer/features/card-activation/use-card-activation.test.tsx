/*
 * Runs the activation hook without its screen, against a real store, and follows the way by
 * security code. The vault submission is a mock whose outcome the tests choose, and get plays the
 * card's record. Together they check that a lost answer is settled by the record, and that success
 * shows at once even if the record can't be read again.
 */
import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { createVaultCollector } from '@platform/card-vault';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useCardActivation } from './use-card-activation';

// The factory gives a bare jest.fn, and the tests decide whether the submission resolves or
// rejects.
jest.mock('@app/shared/card-entry/submit-through-vault', () => ({ submitThroughVault: jest.fn() }));
jest.mock('@app/teams/platform/features/security/fingerprint', () => ({ getSeonFingerprint: async () => '' }));
// The other selectors stay real for the code that uses them. Only useAuth is replaced, because no
// tokens are put in the store, and submitSecurityCode would stop at the sign-in check.
jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));

const { getZelkCard } = zelkCardServicingApi.endpoints;
const card = { cardId: 'card', accountId: 'account', cardStatus: 'ACTIVE' };

/**
 * Goes through one whole try and returns the step it ended on and the card as the store then shows
 * it. The get function serves the first read as well as the later ones.
 */
async function activateByCode(get: () => Promise<object>) {
  const store = createAppStore({ fetcher: { get, post: async () => ({}) }, handleError() {} } as unknown as ThunkExtra);
  // Puts the card in the cache first: the hook marks an existing entry as active and wouldn't
  // create one.
  await store.dispatch(getZelkCard.initiate({ cardId: 'card' }));
  const { result } = renderHook(() => useCardActivation('card'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  act(() => result.current.enterSecurityCode());
  await act(() => result.current.submitSecurityCode(createVaultCollector('vault', 'sandbox')));
  return { step: result.current.step, shown: getZelkCard.select({ cardId: 'card' })(store.getState()).data };
}

test.each([
  [true, 'activated'],
  [false, 'cvv-input'],
])('after a lost answer, a card whose record says %s leads to "%s"', async (isActivated, step) => {
  // The row with false ends in the hook's error handler, which writes a warning to the console.
  jest.spyOn(console, 'warn').mockImplementation();
  // A plain Error has no HTTP status, so it stands for an answer that was lost on the way.
  jest.mocked(submitThroughVault).mockRejectedValue(new Error('Network Error'));
  const { step: shownStep } = await activateByCode(async () => ({ data: { ...card, isActivated } }));
  expect(shownStep).toBe(step);
});

test('an activated card is shown as active although it can’t be read again', async () => {
  jest.mocked(submitThroughVault).mockResolvedValue(undefined as never);
  const get = jest.fn().mockRejectedValue(new Error('Network Error'));
  // The first read succeeds and the later ones fail, so an isActivated of true can come only from
  // the hook's own change to the cache.
  get.mockResolvedValueOnce({ data: { ...card, isActivated: false } });
  expect(await activateByCode(get)).toMatchObject({ step: 'activated', shown: { isActivated: true } });
});
