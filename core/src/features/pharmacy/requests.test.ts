import { walletApi } from '@core/features/wallet/requests';
import { createAppStore } from '../store/create-store';
import type { ThunkExtra } from '../store/thunk-extra';
import { pharmacyApi } from './requests';
import { readSilverMigration } from './use-hsa-fsa';

const { endpoints } = pharmacyApi;

const storeWith = (fetcher: object) => createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);

test('ids from a link stay one segment of the path', async () => {
  const get = jest.fn(async (_: { url: string; params: object }) => ({ data: {} }));
  const timezone = 'America/New_York';
  const { dispatch } = storeWith({ get });
  await dispatch(endpoints.getPharmacyTransactionById.initiate({ transactionId: 'a/../b?c=d', timezone }));
  await dispatch(endpoints.getPharmacyTransactions.initiate({ allClaimStatuses: true, timezone }));
  await dispatch(endpoints.getPharmacyTransactions.initiate({ allClaimStatuses: false, timezone }));
  expect(get.mock.calls.map(([{ url, params }]) => [url, params])).toEqual([
    ['/pharmacy/transactions/a%2F..%2Fb%3Fc%3Dd', { timezone }],
    ['/pharmacy/transactions', { allClaimStatuses: 'true', timezone }],
    ['/pharmacy/transactions', { timezone }],
  ]);
});

test.each([
  ['is taken from its items', undefined, 3048],
  ['holds', 250, 250],
])('the eligible total of a purchase %s', async (_, hsaFsaTransferableAmountCents, expected) => {
  const item = (id: string, amountCents: number, transferableAmountCents?: number) => ({
    id,
    name: id,
    imageUrl: null,
    amountCents,
    transferableAmountCents,
  });
  const purchase = {
    id: 'one',
    transactionTime: '2026-12-27T15:00:00Z',
    transactionAmountCents: 4567,
    hsaFsaTransferableAmountCents,
    originalPaymentCardId: 1,
    location: 'Walgreens',
    transferableItems: [item('pain-relief', 1899), item('first-aid', 2000, 1149)],
  };
  const { dispatch } = storeWith({ get: async () => ({ data: purchase }) });
  const { data } = await dispatch(endpoints.getPharmacyTransactionById.initiate({ transactionId: 'one' }));
  expect(data?.hsaFsaTransferableAmountCents).toBe(expected);
});

test('the latest purchases come first, whatever the service’s order', async () => {
  const purchase = { transactionAmountCents: 4567, originalPaymentCardId: 1, location: 'Walgreens' };
  const pharmacyTransactions = ['2026-12-01', '2026-12-24', '2026-11-30'].map((day) => ({
    ...purchase,
    id: day,
    transactionTime: `${day}T15:00:00Z`,
  }));
  const { dispatch } = storeWith({ get: async () => ({ data: { pharmacyTransactions } }) });
  const { data } = await dispatch(endpoints.getPharmacyTransactions.initiate(undefined));
  expect(data?.pharmacyTransactions.map(({ id }) => id)).toEqual(['2026-12-24', '2026-12-01', '2026-11-30']);
});

test('a purchase that turns out to be claimed on another device is listed so, too', async () => {
  const purchase = {
    id: 'one',
    transactionTime: '2026-12-27T15:00:00Z',
    transactionAmountCents: 4567,
    originalPaymentCardId: 1,
    location: 'Walgreens',
  };
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/one') ? { ...purchase, claimStatus: 'CLAIM_SUBMITTED' } : { pharmacyTransactions: [purchase] },
  });
  const { dispatch, getState } = storeWith({ get });
  await dispatch(endpoints.getPharmacyTransactions.initiate({ allClaimStatuses: true }));
  await dispatch(endpoints.getPharmacyTransactionById.initiate({ transactionId: 'one' }));
  const { data } = endpoints.getPharmacyTransactions.select({ allClaimStatuses: true })(getState() as never);
  expect(data?.pharmacyTransactions).toMatchObject([{ id: 'one', claimStatus: 'CLAIM_SUBMITTED' }]);
});

test('consent shows at once, and a refusal takes back only that', async () => {
  const consent = {
    autoClaimSubmissionConsentProvided: true,
    traditionalAutoClaimConsent: { consentProvided: true },
    instantAutoClaimConsent: { consentProvided: false },
  };
  let refuse = () => {};
  const post = () =>
    new Promise((_, reject) => {
      refuse = () => reject({ response: { status: 500, data: {} } });
    });
  const store = storeWith({ get: async () => ({ data: consent }), post });
  const shown = () => endpoints.getAutoClaimSubmissionConsent.select()(store.getState() as never).data;
  await store.dispatch(endpoints.getAutoClaimSubmissionConsent.initiate());

  const change = store.dispatch(
    endpoints.createAutoClaimSubmissionConsent.initiate({ type: 'instant', hsaFsaCardId: 77 }),
  );
  expect(shown()).toEqual({ ...consent, instantAutoClaimConsent: { consentProvided: true, hsaFsaCardId: 77 } });
  refuse();
  await change;
  expect(shown()).toEqual(consent);
  store.dispatch(pharmacyApi.util.resetApiState());
});

test('consent that was just given stays, though a read from before it comes in meanwhile', async () => {
  const consentOf = (consentProvided: boolean) => ({ instantAutoClaimConsent: { consentProvided } });
  const answers: ((isGiven: boolean) => void)[] = [];
  const get = () =>
    new Promise((resolve) => {
      answers.push((isGiven) => resolve({ data: consentOf(isGiven) }));
    });
  let accept = () => {};
  const post = () =>
    new Promise((resolve) => {
      accept = () => resolve({});
    });
  const store = storeWith({ get, post, delete: async () => ({}) });
  const shown = () => endpoints.getAutoClaimSubmissionConsent.select()(store.getState() as never).data;
  const reading = store.dispatch(endpoints.getAutoClaimSubmissionConsent.initiate());
  answers[0]?.(false);
  await reading;

  // The other consent ends first, and is read again.
  await store.dispatch(endpoints.revokeAutoClaimSubmissionConsent.initiate({ type: 'traditional' }));
  const change = store.dispatch(endpoints.createAutoClaimSubmissionConsent.initiate({ type: 'instant' }));
  answers[1]?.(false);
  await new Promise((resolve) => setTimeout(resolve));
  accept();
  await change;
  expect(shown()).toEqual(consentOf(true));
  store.dispatch(pharmacyApi.util.resetApiState());
});

test('consent is read again once a card has left the wallet', async () => {
  const get = jest.fn(async () => ({ data: {} }));
  const store = storeWith({ get, delete: async () => ({}) });
  await store.dispatch(endpoints.getAutoClaimSubmissionConsent.initiate());
  await store.dispatch(walletApi.endpoints.removeCard.initiate({ id: 77 }));
  expect(get).toHaveBeenCalledTimes(2);
  store.dispatch(pharmacyApi.util.resetApiState());
});

test.each([
  [{ status: 'PENDING_FIELDS', missingFields: ['zip'] }, true],
  [{ status: 'PENDING_FIELDS', missingFields: [] }, false],
  [{ status: 'DONE', missingFields: ['zip'] }, false],
])('pending fields %j are acted upon: %s', (silverMigration, isActedUpon) => {
  expect(readSilverMigration({ response: { data: { silverMigration } } }) !== undefined).toBe(isActedUpon);
});
