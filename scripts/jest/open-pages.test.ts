/** @jest-environment node */
import { ServiceForTests } from '@app/teams/platform/features/session/service-for-tests';
import type { HousingInvoice } from '@core/features/invoices/types';
import type { UnknownAction } from '@reduxjs/toolkit';
import { AxiosError, type AxiosInstance } from 'axios';
import { findSourceFiles, loadSourceFile } from './source-files';

jest.mock('react-native-mmkv', () => {
  const { createMockMMKV } = require('react-native-mmkv/lib/createMMKV/createMockMMKV');
  return { createMMKV: () => createMockMMKV() };
});

interface Endpoint {
  initiate(argument: unknown, options?: object): UnknownAction;
  select(argument: unknown): (state: unknown) => { data?: unknown };
}

type Answer = Promise<{ error?: unknown }>;

const SUBMISSION = 'src/teams/payments/features/housing-checkout/submission';
const ZELK_CARD = { cardId: 'c0a1c2d3-0000-4000-8000-000000002101' };
const ADA = '5d0c6c1e-6f0b-4a53-9f5e-2f6a0a7d4b01';
const CHECKING = {
  id: 3101,
  accountId: 'b0a1c2d3-0000-4000-8000-000000003101',
  name: 'Checking',
  achAccount: '4321',
  verificationStatus: 'VERIFIED',
};
const PARTNER = '0062';

/** What pages that stay open show, each with its argument. */
const SHOWN: Record<string, unknown> = {
  ...Object.fromEntries(
    [
      'loyaltyUser getWallet getCredits getCreditCategories getGiftCardCredit getCards getZelkCashRedemptions',
      'getAllLoyaltyMemberships getDirectEarnDetails getStatusMatchEligibility getEscrowAwardOptions',
      'getLedgerHistory getZelkCards getCardAccountAttributes getPharmacyTransactions getAutoClaimSubmissionConsent',
      'getTrips getBookingsRequest getFlightBookings getAirlineCredits getDvraUpgradeOffer getAffiliateAccount',
    ].flatMap((names) => names.split(' ').map((name) => [name, undefined])),
  ),
  getPaymentHistory: {},
  getInvoices: { status: ['open', 'processing'], type: ['housing'] },
  getTransferDetails: { lpId: PARTNER, amount: 2000 },
  getTierUpgrade: { lpId: PARTNER },
  getAwardPricing: 'member',
  getZelkCard: ZELK_CARD,
  getCardAccount: ZELK_CARD,
  getCardTransactions: ZELK_CARD,
  getCardScheduledPayments: ZELK_CARD,
  getAuthorizedUsers: ZELK_CARD,
  getBenefitCredits: ZELK_CARD,
  getBalanceTransferSummary: ZELK_CARD,
};

/** Has the first attempt of each read after a change fail. Gives the way to stop until the next change. */
function loseReadsAfterChanges({ interceptors }: AxiosInstance) {
  let hasChanged = false;
  const lost = new Set<string>();
  interceptors.response.use((response) => {
    if (response.config.method === 'get') return response;
    lost.clear();
    hasChanged = true;
    return response;
  });
  interceptors.request.use((config) => {
    const read = JSON.stringify([config.url, config.params]);
    if (!hasChanged || config.method !== 'get' || lost.has(read)) return config;
    lost.add(read);
    throw new AxiosError('Lost', 'ERR_NETWORK', config);
  });
  return () => {
    hasChanged = false;
  };
}

let service: ServiceForTests;
beforeAll(async () => {
  service = await ServiceForTests.start();
}, 60_000);
afterAll(() => service.stop());

test('open pages read again whatever a change affects, also if that fails at first', async () => {
  // What changes at the end of a month isn't stale.
  await service.stopClock(new Date());
  const app = loadSourceFile(`${SUBMISSION}/testing/headless-app.ts`).startHeadlessApp();
  await app.signIn();
  findSourceFiles(/requests\.ts$/, ['core', 'src', 'travel-core']).forEach(loadSourceFile);
  const { getQueryServices } = loadSourceFile('core/src/features/store/registry.ts');
  const { dispatch, getState } = loadSourceFile('core/src/features/store/current-store.ts').getStore();
  const { refreshBalances } = loadSourceFile(`${SUBMISSION}/rent-submission.ts`);

  const { httpClient } = loadSourceFile('src/teams/platform/features/network/http-client.ts');
  const loseNoMore = loseReadsAfterChanges(httpClient);

  const services = [...getQueryServices()];
  const endpoints: Record<string, Endpoint> = Object.assign({}, ...services.map((api) => api.endpoints));
  const run = (name: string, argument: unknown, options?: object): Answer =>
    dispatch(endpoints[name]?.initiate(argument, options));
  const dataOf = (name: string) => endpoints[name]?.select(SHOWN[name])(getState()).data;
  const readShown = (options?: object) =>
    Promise.all(Object.entries(SHOWN).map(([name, argument]) => run(name, argument, options)));
  const settle = () => Promise.all(services.flatMap((api) => dispatch(api.util.getRunningQueriesThunk())));

  /** What a page would go on showing although the service says otherwise. */
  async function findStale() {
    await settle();
    loseNoMore();
    const names = Object.keys(SHOWN);
    const before = names.map((name) => JSON.stringify(dataOf(name)));
    await readShown({ subscribe: false, forceRefetch: true });
    return names.filter((name, index) => JSON.stringify(dataOf(name)) !== before[index]);
  }

  const opened = await readShown();
  expect(Object.keys(SHOWN).filter((_, index) => opened[index]?.error)).toEqual([]);

  const order = () => ({ headers: { 'Idempotency-Key': `${Math.random()}` } });
  const transfer = {
    lpId: PARTNER,
    partnerType: 'POINTS_DOT_COM',
    amount: 2000,
    token: null,
    configID: 0,
    activateStatusMatch: false,
    extraDeviceInfo: { activateStatusMatch: false, deviceTokens: [] },
  };
  const changes: [string, () => Answer][] = [
    ['a rent payment', async () => app.press(await app.review(500, CHECKING))],
    [
      'its cancellation',
      async () => {
        const { payments } = dataOf('getPaymentHistory') as { payments: { id: string }[] };
        return app.cancelPayment(payments[0]?.id).finally(refreshBalances);
      },
    ],
    [
      'an invoice for a returned payment',
      async () => {
        const body = JSON.stringify({ memberId: ADA });
        const headers = { 'content-type': 'application/json' };
        await fetch(`${service.origin}/-/partner/bank/returns`, { method: 'POST', headers, body });
        refreshBalances();
        await settle();
        const [invoice] = (dataOf('getInvoices') as { invoices: HousingInvoice[] }).invoices;
        const payment = { invoiceId: invoice?.id, amountCents: invoice?.amountRemainingCents };
        return run('payInvoice', { ...payment, bankAccountId: CHECKING.accountId, ...order() });
      },
    ],
    ['a Zelk Cash benefit', () => run('redeemZelkCashBenefit', { backendItemId: 'GRUB_HUB', ...order() })],
    ['points to a partner', () => run('pointsExchange', { ...transfer, ...order() })],
    [
      'card autopay',
      () =>
        run('saveCardAutopay', {
          ...ZELK_CARD,
          amountType: 'STATEMENT_BALANCE',
          bankAccountId: String(CHECKING.id),
          daysBeforeDue: 0,
          idempotencyKey: 'a',
        }),
    ],
    ['a frozen card', () => run('freezeCard', ZELK_CARD)],
    ['a removed bank account', () => run('removeBankAccount', { id: 3103 })],
  ];
  const stale: Record<string, string[]> = {};
  for (const [change, make] of changes) {
    expect([change, (await make()).error]).toEqual([change, undefined]);
    const names = await findStale();
    if (names.length > 0) stale[change] = names;
  }
  // The timers of cached answers would keep the process alive for a minute.
  for (const api of services) dispatch(api.util.resetApiState());
  expect(stale).toEqual({});
}, 60_000);
