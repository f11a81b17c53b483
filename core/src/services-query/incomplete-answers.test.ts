import { escrowApi } from '@core/features/awards/requests';
import { diningApi } from '@core/features/dining/requests';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { paymentApi } from '@core/features/payment/requests';
import { spaApi } from '@core/features/spa/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { transferPartnersApi } from '@core/features/transfer-partners/requests';

async function read(query: unknown, data: unknown) {
  const store = createAppStore({ fetcher: { get: async () => ({ data }) }, handleError() {} } as unknown as ThunkExtra);
  return (await store.dispatch(query as never)) as { data?: unknown };
}

test.each([
  ['open', 'open'],
  ['OPEN', 'open'],
  ['IN_REVIEW', 'open'],
  [undefined, 'open'],
  ['COMPLETED', 'completed'],
])('a check in the state %s counts as %s', async (checkState, expected) => {
  const checkAmounts = { subtotalAmountCents: 1, requiredTotalAmountCents: 1 };
  const check = { id: 'c', checkState, checkAmounts, dueAmountCents: 1, taxAmountCents: 0, items: [] };
  const query = diningApi.endpoints.getCheckDetails.initiate({ orderId: 'o', checkId: 'c' });
  expect(await read(query, { check })).toMatchObject({ data: { check: { checkState: expected } } });
});

test('a wallet item’s fee needs no rule, and no rule is left out, which would read as no fee', async () => {
  const rule = { paymentMethod: 'ACH', chargeType: 'TIERED', feeValue: 2 };
  const stated = { cardId: 7, netFeeAmount: 3 };
  const query = () => paymentApi.endpoints.getRentFeeSchedule.initiate({ chargeAmount: 100 });
  const answer = { feeSchedule: [rule], walletFeeSchedule: [stated, { cardId: 8, feeValue: 3 }] };
  expect(await read(query(), answer)).toMatchObject({ data: answer });
  const unreadable = { ...answer, walletFeeSchedule: [{ cardId: 7, feeValue: 'ask us' }] };
  expect(await read(query(), unreadable)).toMatchObject({ error: { code: 'INVALID_RESPONSE' } });
});

test.each([
  [{}, true],
  [{ minimumAmount: 50 }, true],
  [{ charges: [{ amount: 50 }] }, false],
])('the ledger %j can be read: %s', async (ledger, isReadable) => {
  const { type } = (await read(tenantLedgerGet(), ledger)) as { type?: string };
  expect(type).toBe(tenantLedgerGet[isReadable ? 'fulfilled' : 'rejected'].type);
});

test('a member without awards has none', async () => {
  const lists = { accounts: [], userChoices: [], campaignOffers: [], awardHistory: [] };
  expect((await read(escrowApi.endpoints.getEscrowAccounts.initiate(), {})).data).toEqual(lists);
});

// Taken for none, the member would pay again.
test.each([
  ['points transfer', transferPartnersApi.endpoints.findTransfer],
  ['spa treatment', spaApi.endpoints.findSpaAppointments],
])('a looked-up %s that can’t be read fails the look-up', async (_, { initiate }) => {
  expect(await read(initiate({ idempotencyKey: 'lost' }), [{ id: 'made' }])).toMatchObject({ isError: true });
  expect(await read(initiate({ idempotencyKey: 'lost' }), [])).toMatchObject({ data: [] });
});
