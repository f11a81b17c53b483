import { escrowApi } from '@core/features/awards/requests';
import { diningApi } from '@core/features/dining/requests';
import { restaurantRewardsApi } from '@core/features/dining/restaurant-rewards';
import { SplitType } from '@core/features/dining/types';
import { experiencesApi } from '@core/features/experiences/requests';
import { fitnessApi } from '@core/features/fitness/requests';
import { equinoxApi } from '@core/features/gym/requests';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { paymentApi } from '@core/features/payment/requests';
import { ridesApi } from '@core/features/rides/requests';
import { spaApi } from '@core/features/spa/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { transferPartnersApi } from '@core/features/transfer-partners/requests';

/** `answer`: the body of every response, by the request's address where it is a function. */
async function read(query: unknown, answer: unknown) {
  const get = async ({ url }: { url: string }) => ({ data: typeof answer === 'function' ? answer(url) : answer });
  const write = async () => ({ data: '' });
  const fetcher = { get, post: write, put: write, delete: write };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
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

test('a visit has a name and its check, though the service only tells where it is', async () => {
  const visit = { id: 'v', reservationId: 'r', merchantId: 'lina', status: 'ONGOING' };
  const answer = (url: string) =>
    url === '/pos/visits' ? { visits: [{ visit }] } : { id: 'lina', name: 'Osteria Lina' };
  const query = diningApi.endpoints.getDiningVisits.initiate();
  expect(await read(query, answer)).toMatchObject({
    data: { visits: [{ visit: { ...visit, merchantName: 'Osteria Lina' }, checks: [] }] },
  });
});

const HANDLE = { bookingId: 'b', bookingToken: 't' };
const OCCURRENCE = { occurrenceId: 'o', startsAt: '2027-01-01T20:00:00Z' };

test.each([
  ['a ride', { status: 'accepted' }, ridesApi.endpoints.getLyftConciergeRideByIdPublic, { rideId: 'r' }],
  [
    'a booked ride',
    { bookings: [{ ...HANDLE, bookingType: 'scheduled', paymentStatus: 'PAID', lyftRideStatus: 'scheduled' }] },
    ridesApi.endpoints.getLyftConciergeUserBookings,
    undefined,
  ],
  [
    'an experience',
    { id: 'e', title: 'Jazz', merchant: {}, occurrences: [{ ...OCCURRENCE, ticketOptions: [] }] },
    experiencesApi.endpoints.getExperience,
    { experienceId: 'e' },
  ],
  ['a sold-out experience', { id: 'e', title: 'Jazz' }, experiencesApi.endpoints.getExperience, { experienceId: 'e' }],
])('%s needs no more than %j', async (_, answer, { initiate }, argument) => {
  expect(await read(initiate(argument as never), answer)).toMatchObject({ data: answer });
});

test('a ticket is shown without the title of its experience', async () => {
  const ticket = { id: 't', experienceId: 'e', startsAt: '2027-01-01T20:00:00Z', confirmationCode: 'JAZZ-7' };
  const query = experiencesApi.endpoints.getExperienceBookings.initiate();
  expect(await read(query, [ticket])).toMatchObject({ data: [{ ...ticket, title: 'Your experience' }] });
});

const headers = {};

test.each([
  ['a class', fitnessApi.endpoints.bookFitnessClass, { booking: {}, headers }],
  ['a changed seat', fitnessApi.endpoints.changeFitnessSeat, { bookingId: 'b', seatId: 7, headers }],
  ['a canceled class', fitnessApi.endpoints.cancelFitnessBooking, { bookingId: 'b', headers }],
  ['a gym membership', equinoxApi.endpoints.createMember, { idempotencyKey: 'k' }],
  ['a spa treatment', spaApi.endpoints.createSpaAppointment, { idempotencyKey: 'k' }],
])('%s is accepted without a body', async (_, { initiate }, argument) => {
  expect(await read(initiate(argument as never), '')).not.toHaveProperty('error');
});

test('a changed split is read again, because its answer has no body', async () => {
  const split = { splitType: SplitType.EVEN_SPLIT, numberOfSharesRemaining: 3, splitPaymentsMade: [] };
  const body = { splitType: SplitType.EVEN_SPLIT, numberOfShares: 3 };
  const change = diningApi.endpoints.setSplitPayment.initiate({ orderId: 'o', checkId: 'c', body });
  expect(await read(change, split)).toMatchObject({ data: split });
});

test.each([
  ['LOYALTY_ACCOUNT_NOT_LINKED', { data: { account: 'NOT_LINKED', rewards: [] } }],
  ['MERCHANT_LOYALTY_PLATFORM_NOT_FOUND', { data: { account: 'NOT_OFFERED', rewards: [] } }],
  ['TIMEOUT', { error: { code: 'TIMEOUT' } }],
])('restaurant rewards refused with %s', async (code, expected) => {
  const query = restaurantRewardsApi.endpoints.getRestaurantRewards.initiate({ merchantId: 'lina' });
  const refuse = () => {
    throw { code };
  };
  expect(await read(query, refuse)).toMatchObject(expected);
});

test('a fixed restaurant reward has no balance, and an open one is redeemed by it', async () => {
  const fixed = { walletCode: 'fixed', rewardName: '$10 off', rewardType: 'FIXED_AMOUNT' };
  const open = { walletCode: 'open', rewardName: 'Dining dollars', rewardType: 'OPEN_AMOUNT' };
  const query = restaurantRewardsApi.endpoints.getRestaurantRewards.initiate({ merchantId: 'lina' });
  expect(await read(query, { rewards: [fixed, open] })).toMatchObject({
    data: { account: 'LINKED', rewards: [fixed] },
  });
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
