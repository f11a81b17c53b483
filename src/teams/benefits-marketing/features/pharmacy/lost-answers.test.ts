/*
 * Checks that unlinking, authorizations and consents survive a lost response: the change goes
 * unanswered, and a read of what the service holds decides whether it counts as done. Each case
 * runs through a real store with a fake fetcher, so the endpoints' own logic is under test. Two
 * more tests cover a store account that is already gone and an unlinked account that can't be read
 * again.
 */
import { pharmacyApi } from '@core/features/pharmacy/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { knotReceiptApi } from './receipts/requests';
import { partnerPharmacyApi } from './requests';

const { unlinkTpaUser, createAutoClaimSubmissionConsent, revokeAutoClaimSubmissionConsent } = pharmacyApi.endpoints;
const { giveHipaaAuthorization, withdrawHipaaAuthorization } = partnerPharmacyApi.endpoints;
const { unlinkAccount } = knotReceiptApi.endpoints;

const store = { id: 'store', name: 'Greengrocer', status: 'linked', accountId: 'account' };
const otherStore = { ...store, id: 'other', accountId: 'other' };
/** To claim the purchases of one card at once. */
const consent = (hsaFsaCardId: number) => ({ instantAutoClaimConsent: { consentProvided: true, hsaFsaCardId } });
const noConsent = { autoClaimSubmissionConsentProvided: false };
const type = 'instant';
/**
 * Serves as a held state as well as an error: in the table it means that the service answers 404
 * because no account is left.
 */
const notFound = { isAxiosError: true, response: { status: 404, data: {} } };

// The member would be told that the change failed, and the next press may undo it or be refused for good.
test.each<[change: string, action: () => unknown, before: unknown, after: unknown]>([
  ['unlinking an account', () => unlinkTpaUser.initiate({ userId: 'ada' }), { tpaName: 'Maple' }, null],
  ['unlinking the last account', () => unlinkTpaUser.initiate({ userId: 'ada' }), { tpaName: 'Maple' }, notFound],
  ['an authorization', () => giveHipaaAuthorization.initiate(), { isAuthorized: false }, { isAuthorized: true }],
  ['its withdrawal', () => withdrawHipaaAuthorization.initiate(), { isAuthorized: true }, { isAuthorized: false }],
  ['unlinking a store', () => unlinkAccount.initiate({ accountId: 'account' }), [store], [{ ...store, accountId: '' }]],
  [
    'unlinking a store whose record can’t be read',
    () => unlinkAccount.initiate({ accountId: 'account' }),
    [otherStore, { ...store, name: undefined }],
    [otherStore],
  ],
  ['a consent', () => createAutoClaimSubmissionConsent.initiate({ type, hsaFsaCardId: 7 }), noConsent, consent(7)],
  [
    'one for a new card',
    () => createAutoClaimSubmissionConsent.initiate({ type, hsaFsaCardId: 7 }),
    consent(3),
    consent(7),
  ],
  ['the end of a consent', () => revokeAutoClaimSubmissionConsent.initiate({ type }), consent(7), noConsent],
])('after a lost response to %s, what the service holds decides', async (_, action, before, after) => {
  // Each case runs twice: with `before` still held the change didn't happen and has to fail, with
  // `after` held it has to succeed. For a new card, a consent for card 3 therefore doesn't pass as
  // one for card 7.
  for (const held of [before, after]) {
    const change = () => Promise.reject({ isAxiosError: true, code: 'ERR_NETWORK' });
    // The read has to reject for `notFound`, as a real 404 would; other states come back as data.
    const get = () => (held === notFound ? Promise.reject(held) : Promise.resolve({ data: held }));
    const fetcher = { get, post: change, delete: change };
    const { dispatch } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
    const { error } = (await dispatch(action() as never)) as { error?: unknown };
    // Compares by identity, so `before` and `after` have to be different objects in each row.
    expect(error === undefined).toBe(held === after);
  }
});

test('a store that was unlinked on another device is unlinked here as well', async () => {
  // A 404 to the unlinking itself means there is nothing left to unlink, so it counts as done.
  const fetcher = { post: () => Promise.reject(notFound) };
  const { dispatch } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  // There is no `expect`: `unwrap` throws on a failure, and that would fail the test.
  await dispatch(unlinkAccount.initiate({ accountId: 'account' })).unwrap();
});

test('an unlinked account is gone while it can’t be read again', async () => {
  const get = jest.fn().mockResolvedValueOnce({ data: { tpaName: 'Maple' } });
  // The first read fills the cache and each later one fails, so the account can't disappear
  // through a fresh answer.
  get.mockRejectedValue({ isAxiosError: true, code: 'ERR_NETWORK' });
  const fetcher = { get, delete: async () => ({ data: {} }) };
  const { dispatch, getState } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { getOnboardedUser } = pharmacyApi.endpoints;
  const readAccount = () => getOnboardedUser.select({ userId: 'ada' })(getState() as never).data;
  await dispatch(getOnboardedUser.initiate({ userId: 'ada' }));
  expect(readAccount()).toMatchObject({ tpaName: 'Maple' });
  await dispatch(unlinkTpaUser.initiate({ userId: 'ada' }));
  // Null rather than the old account: the cached entry has to be emptied by the unlinking itself.
  expect(readAccount()).toBeNull();
});
