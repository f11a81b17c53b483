/** @jest-environment node */
import type { AutoClaimConsent } from '@core/features/pharmacy/types';
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { spendInsightsOf } from '../activity/insights.ts';
import { booksOf } from '../books/balances.ts';
import { ADA_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { fileClaim, runAutomaticClaims } from './claims.ts';
import { recordsOf, transactionsOf } from './records.ts';
import { pharmacyRoutes } from './routes.ts';

let now: Date;
let caller: { world: World; memberId: string };

beforeEach(() => {
  now = new Date('2026-12-26T20:00:00.000Z');
  caller = { world: new World(() => now), memberId: ADA_ID };
  accountsOf(caller.world, ADA_ID).wallet.creditCards.push({
    id: 77,
    uuid: 'health-card',
    brand: 'VISA',
    cardNumberLastFour: '4242',
    cardNumber: 'tok_77',
    issuer: 'thirdparty',
    thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD',
  });
});

const openPurchases = () => transactionsOf(caller).filter(({ claimStatus }) => !claimStatus);

function order(requestId: string, isInstant = true) {
  const purchase = openPurchases()[0] ?? transactionsOf(caller)[0];
  if (!purchase) throw new Error('There is no purchase to claim');
  return {
    pharmacyTransactionId: purchase.id,
    creditCardId: isInstant ? 77 : 2102,
    instant: isInstant,
    ...(isInstant && {
      requestedRefundCardId: purchase.originalPaymentCardId,
      selectedTransferableItemIds: purchase.transferableItems.map(({ id }) => id),
    }),
    requestId,
    timezone: 'America/New_York',
  };
}

test('an instant claim moves the money once, whoever asks again', () => {
  const { entries } = booksOf(caller.world, ADA_ID);
  const before = entries.length;
  const first = order('first');
  fileClaim(caller, first);
  fileClaim(caller, first);
  expect(() => fileClaim(caller, { ...first, requestId: 'second' })).toThrow('already been submitted');
  expect(entries.slice(before).map(({ spent, received }) => [spent.card, received.card])).toEqual([
    [{ id: 77, cents: 30_48 }, undefined],
    [undefined, { id: 2102, cents: 27_98 }],
  ]);
  expect(recordsOf(caller).account?.balanceCents).toBe(1284_50 - 30_48);
  const { merchants } = spendInsightsOf(caller.world, ADA_ID, { months: 1, includeHousing: false });
  expect(merchants.map(({ merchantName }) => merchantName).join()).not.toContain('claim');
});

test('a traditional claim moves on by itself', () => {
  const { purchaseId } = fileClaim(caller, order('slow', false));
  const statuses = [0, 30, 120, 21 * 24 * 3600].map((seconds) => {
    now = new Date(Date.parse('2026-12-26T20:00:00.000Z') + seconds * 1000);
    return transactionsOf(caller).find(({ id }) => id === purchaseId)?.claimStatus;
  });
  expect(statuses).toEqual(['CLAIM_SUBMITTED', 'CLAIM_IN_REVIEW', 'CLAIM_APPROVED', 'CLAIM_PAID']);
});

test('automatic claims take what was bought since the consent, once it has posted', () => {
  const open = openPurchases().length;
  const records = recordsOf(caller);
  records.instantConsent = { givenAt: now.toISOString(), cardUuid: 'health-card' };
  records.nextPurchaseAt = now.toISOString();
  runAutomaticClaims(caller.world);
  expect(openPurchases()).toHaveLength(open + 1);
  now = new Date(now.getTime() + 60_000);
  runAutomaticClaims(caller.world);
  expect(openPurchases()).toHaveLength(open);
  expect(records.claims.at(-1)).toMatchObject({ isAutomatic: true, isInstant: true, amountCents: 20_48 });
});

test('an account that is linked again has its balance and its plan’s start', () => {
  const former = recordsOf(caller).account;
  const ask = (method: string, body?: object) => {
    const route = pharmacyRoutes.find((known) => known.method === method && known.path.endsWith('/users/:userId'));
    return route?.handle({ ...caller, now: () => now, params: { userId: ADA_ID }, body } as unknown as Exchange<never>);
  };
  const profile = { last4DigitsOfSSN: '4821', dateOfBirth: '1991-04-12', email: 'ada@zelk.test', zipCode: '11201' };
  const link = (insuranceType: string) => ask('POST', { tpaId: 'maple-benefits', insuranceType, profile });
  ask('DELETE');
  link('hsa');
  expect(recordsOf(caller).account).not.toEqual(former);
  ask('DELETE');
  link('fsa');
  expect(recordsOf(caller).account).toEqual(former);
});

test('consent to instant claims ends with its card, also when the card is linked again', () => {
  const { wallet } = accountsOf(caller.world, ADA_ID);
  const ask = (method: string, body?: object) => {
    const route = pharmacyRoutes.find((known) => known.method === method && known.path.endsWith('/claim/consent'));
    return route?.handle({ ...caller, now: () => now, body } as Exchange<never>) as AutoClaimConsent;
  };
  const isOn = () => ask('GET').instantAutoClaimConsent?.consentProvided;
  ask('POST', { type: 'instant', hsaFsaCardId: 77 });
  expect(isOn()).toBe(true);
  const card = wallet.creditCards.pop();
  expect(isOn()).toBe(false);
  if (card) wallet.creditCards.push({ ...card, uuid: 'linked-again' });
  expect(isOn()).toBe(false);
});
