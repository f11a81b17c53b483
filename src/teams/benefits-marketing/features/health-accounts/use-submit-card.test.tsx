/*
 * Drives `useSubmitHsaFsaCard` with the vault, wallet, consent request and toasts mocked, while
 * finding an added card and wording a refusal run for real. The `link` helper performs one
 * submission and boils it down to the toasts, the reason, the consents and whether `onLinked` was
 * called. What the wallet holds is scripted through the order of the `mockRefetch` answers, so the
 * tests depend on how often and when the hook reads it.
 */
import { CARD_NOT_ADDED } from '@app/shared/card-entry/card-errors';
import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { handleError } from '@core/services/errors/handle-error';
import { showToast } from '@kit/toasts/show-toast';
import type { VaultCollector } from '@platform/card-vault/types';
import { act, renderHook } from '@testing-library/react';
import { useSubmitHsaFsaCard } from './use-submit-card';

const mockCreateConsent = jest.fn();
const mockRefetch = jest.fn();
jest.mock('@core/features/pharmacy/requests', () => ({
  useCreateAutoClaimSubmissionConsentMutation: () => [mockCreateConsent],
}));
jest.mock('@core/features/wallet/WalletProvider', () => ({
  useWallet: () => ({ refetchZelkWallet: mockRefetch, allCreditCards: [{ id: 1 }] }),
}));
jest.mock('@app/shared/card-entry/submit-through-vault', () => ({
  submitThroughVault: jest.fn(),
}));
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));
jest.mock('@core/services/errors/handle-error', () => ({ handleError: jest.fn() }));

const card = (id: number, thirdPartyCardType = 'HSA_OR_FSA_DEBIT_CARD') => ({ id, thirdPartyCardType });

/**
 * The toast and consent mocks are cleared first, so one test can call this several times and see
 * just the latest submission. Queued `mockRefetch` answers are left alone, since the tests set
 * them up beforehand.
 */
async function link({ wantsAutomaticClaims = true, refusal = undefined as object | undefined } = {}) {
  mockCreateConsent.mockClear();
  jest.mocked(showToast).mockClear();
  jest.mocked(submitThroughVault).mockImplementation(() => (refusal ? Promise.reject(refusal) : Promise.resolve({})));
  const onLinked = jest.fn();
  const form = { isValid: true, collector: {} as VaultCollector, countryCode: 'USA', wantsAutomaticClaims, onLinked };
  const { result } = renderHook(() => useSubmitHsaFsaCard(form));
  await act(() => result.current.submitHsaFsaCard());
  const toasts = jest.mocked(showToast).mock.calls.map(([{ title }]) => title);
  const { refusal: reason } = result.current;
  // `isLinked` asks for exactly one call, so a repeated `onLinked` would fail as well.
  return { toasts, reason, isLinked: onLinked.mock.calls.length === 1, consents: mockCreateConsent.mock.calls.flat() };
}

test('only the card that was just added gets the consent, and one that gets none is told of', async () => {
  const toasts = ['Your FSA/HSA card has been added'];
  const noConsent = expect.stringMatching(/^We couldn’t turn on auto-reimbursement/);
  mockCreateConsent.mockReturnValue({ unwrap: () => Promise.resolve() });
  const before = { data: { creditCards: [card(1)] } };
  // Card 5 is new too but no health card, and card 8 comes after 7, so the first new health card,
  // 7, is the one to get the consent.
  mockRefetch.mockResolvedValue({ data: { creditCards: [card(1), card(5, 'CREDIT_CARD'), card(7), card(8)] } });
  // A one-time answer is used up before the standing one: the read before the submission sees card
  // 1 alone, the read after it sees them all.
  mockRefetch.mockResolvedValueOnce(before);
  const consents = [{ type: 'instant', hsaFsaCardId: 7 }];
  expect(await link()).toEqual({ toasts, isLinked: true, consents });
  mockRefetch.mockResolvedValueOnce(before);
  mockCreateConsent.mockReturnValueOnce({ unwrap: () => Promise.reject(new Error('Offline')) });
  const withFailure = await link();
  // The consent isn't awaited by the hook, so the test doesn't fix which of the two toasts comes
  // first.
  expect(withFailure).toEqual({ toasts: expect.arrayContaining([...toasts, noConsent]), isLinked: true, consents });
  // Any of them may be an earlier one.
  mockRefetch.mockResolvedValueOnce({});
  // With the earlier cards unknown no consent is sent. The notice is shown before the success
  // toast here, as nothing asynchronous lies between them.
  expect(await link()).toEqual({ toasts: [noConsent, ...toasts], isLinked: true, consents: [] });
  expect(await link({ wantsAutomaticClaims: false })).toEqual({ toasts, isLinked: true, consents: [] });
});

test('a card that isn’t linked leaves the form with a reason', async () => {
  // Without `error` the response has a status but no body, which is the case that
  // `describeRefusal` has to word itself.
  const refuse = (status: number, error?: object) =>
    link({ refusal: { isAxiosError: true, response: { status, data: error && { error } } } });
  // The expected text differs from this message, so a known code has to win over what the service
  // wrote.
  const known = { code: 'CARD_ALREADY_IN_WALLET', message: 'Known' };
  mockRefetch.mockResolvedValue({ data: { creditCards: [card(1)] } });
  expect(await refuse(409, known)).toMatchObject({
    toasts: ['This card is already linked in your wallet'],
    reason: 'This card is already linked in your wallet',
    isLinked: false,
  });
  expect(await refuse(502)).toMatchObject({ toasts: [CARD_NOT_ADDED], isLinked: false });
  expect(handleError).toHaveBeenCalledWith(
    expect.objectContaining({ err: expect.objectContaining({ message: 'VGS submission failed with status 502' }) }),
  );
});

test('a card that is in the wallet after a lost response is linked', async () => {
  mockRefetch.mockResolvedValueOnce({ data: { creditCards: [card(1)] } });
  // From the second read on card 7 is there, so the network error counts as a lost response and
  // the link goes on to the consent.
  mockRefetch.mockResolvedValue({ data: { creditCards: [card(1), card(7)] } });
  mockCreateConsent.mockReturnValue({ unwrap: () => Promise.resolve() });
  expect(await link({ refusal: { isAxiosError: true, code: 'ERR_NETWORK' } })).toEqual({
    toasts: ['Your FSA/HSA card has been added'],
    isLinked: true,
    consents: [{ type: 'instant', hsaFsaCardId: 7 }],
  });
});
