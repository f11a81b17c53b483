/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { activityOf } from '../books/activity.ts';
import { balancesOf } from '../books/balances.ts';
import { payOverTimeRoutes } from '../pay-over-time/routes.ts';
import { LISTINGS, type Listing, toResidentUnit } from '../residence/buildings.ts';
import { homeOf } from '../residence/homes.ts';
import { connectHome, disconnectHome } from '../residence/switch-home.ts';
import { ADA_ID } from '../start/members.ts';
import { findUpload } from '../uploads/storage.ts';
import { factsOf } from '../wallet/records.ts';
import { venmoBalanceCents } from '../wallet/venmo-funds.ts';
import { payRent } from './pay.ts';
import { scannedCheckRoutes } from './scanned-check-routes.ts';
import { cancel } from './settle.ts';
import { allRentAccounts } from './world.ts';

const ROUTES = [...payOverTimeRoutes, ...scannedCheckRoutes];
const now = () => new Date('2026-12-27T15:00:00.000Z');
const other = toResidentUnit(LISTINGS.find(({ apartment }) => apartment.name === '3A') as Listing);

let world: World;
beforeEach(() => {
  world = new World(now);
});

function post<Answer>(path: string, body: object): Promise<Answer> {
  const route = ROUTES.find((known) => known.path === path);
  const exchange = { world, now, memberId: ADA_ID, params: {}, headers: { host: 'localhost' }, body };
  return Promise.resolve(route?.handle(exchange as never)) as Promise<Answer>;
}

async function photographCheck(amountCents: number) {
  const { sessionToken } = await post<{ sessionToken: string }>('/check-processing/mobile/session', { amountCents });
  for (const side of ['front', 'back']) {
    const urls = await post<{ signedUrl: string }>('/check-processing/mobile/upload-url', { sessionToken, side });
    const upload = findUpload(world, new URL(urls.signedUrl).pathname.split('/').at(-1) ?? '');
    if (upload) upload.file = new Blob([side], { type: 'image/svg+xml' });
  }
  return () => post('/check-processing/mobile/submit', { sessionToken });
}

async function splitWithLivble(paymentAmountCents: number) {
  const { id: unitId, leaseId, residentId } = homeOf(world, ADA_ID) ?? {};
  await post('/user/ssn-challenge', { ssn: '6789' });
  const lease = { unitId, leaseId, residentId };
  const session = await post<{ token: string; livbleSessionId: string }>('/bnpl/livble/onboard', {
    ...lease,
    paymentAmountCents,
  });
  const partner = await post<{ settlement_id: string }>('/livble/settlements', { token: session.token });
  const { livbleSessionId } = session;
  return () => post('/bnpl/livble/split-rent', { livbleSessionId, settlementId: partner.settlement_id });
}

const paidFor = (unitUuid = '') =>
  allRentAccounts(world)
    .filter((known) => (known.unitUuid ?? homeOf(world, ADA_ID)?.uuid) === unitUuid)
    .flatMap(({ account }) => account.payments)
    .filter(({ status }) => status === 'PENDING')
    .map(({ amountCents }) => amountCents);

test.each([
  ['a photographed check', photographCheck],
  ['a Livble plan', splitWithLivble],
])('%s pays for the home that it was made out for, though another is selected', async (_, prepare) => {
  const reviewed = homeOf(world, ADA_ID);
  const submit = await prepare(1425_00);
  connectHome(world, ADA_ID, other);
  await submit();
  expect([paidFor(reviewed?.uuid), paidFor(other.uuid)]).toEqual([[1425_00], []]);
  expect(homeOf(world, ADA_ID)?.uuid).toBe(other.uuid);
});

test('a Livble plan stays with the home whose rent it paid, until it is paid off', async () => {
  const unitId = homeOf(world, ADA_ID)?.id;
  await (await splitWithLivble(1425_00))();
  connectHome(world, ADA_ID, other);
  expect(await post('/bnpl/livble/account', {})).toMatchObject({ livbleServicingDetails: { unitId } });
  jest.spyOn(world, 'now').mockReturnValue(new Date('2027-01-30T15:00:00.000Z'));
  expect(await post('/bnpl/livble/account', {})).toMatchObject({ livbleTenantStatus: 'IDLE' });
});

test('Livble splits the rent of one home after that of another', async () => {
  await (await splitWithLivble(1425_00))();
  connectHome(world, ADA_ID, other);
  await (await splitWithLivble(1000_00))();
  expect(paidFor(other.uuid)).toEqual([1000_00]);
});

test('a check for a home that was removed is refused', async () => {
  const submit = await photographCheck(1425_00);
  disconnectHome(world, ADA_ID, homeOf(world, ADA_ID)?.uuid ?? '');
  await expect(submit()).rejects.toThrow('isn’t connected');
});

test('Venmo pays from what the member reviewed, and its balance is the same at every home', () => {
  factsOf({ world, memberId: ADA_ID }).venmo = { username: 'ada', venmoUserId: 'ada', primaryFIType: 'BALANCE' };
  let turn = 0;
  const pay = (amount: number, venmoFundingSource: string) => {
    turn += 1;
    return payRent({ world, memberId: ADA_ID, now }, { amount, venmoFundingSource, requestId: `request-${turn}` });
  };
  const fromBalance = pay(150, 'VENMO_BALANCE');
  connectHome(world, ADA_ID, other);
  expect(venmoBalanceCents({ world, memberId: ADA_ID })).toBe(62_50);
  expect(() => pay(100, 'VENMO_BALANCE')).toThrow('no longer covers');
  expect(() => pay(50, 'VENMO_ACH')).toThrow('now covers');
  pay(100, 'VENMO_ACH');
  expect(venmoBalanceCents({ world, memberId: ADA_ID })).toBe(62_50);
  const amounts = activityOf(world, ADA_ID, ['POINTS']).map(({ transactionAmount }) => transactionAmount);
  expect(amounts.slice(0, 2)).toEqual([100, 150]);

  const { points, pendingPoints } = balancesOf(world, ADA_ID);
  cancel(world, ADA_ID, fromBalance);
  expect(venmoBalanceCents({ world, memberId: ADA_ID })).toBe(212_50);
  expect(balancesOf(world, ADA_ID)).toMatchObject({ points, pendingPoints: pendingPoints - 250 });
});
