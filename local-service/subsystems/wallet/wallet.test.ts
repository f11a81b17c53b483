/** @jest-environment node */
import type { Exchange, Route } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { accountAreaRoutes } from '../account/routes.ts';
import { provisioningRoutes } from '../bill-pay/virtual-account.ts';
import { ADA_ID } from '../start/members.ts';
import { bankRoutes } from './bank-routes.ts';
import { isRoutingNumber } from './banks.ts';
import { linkOtherCard } from './card-linking.ts';
import { cardRoutes } from './card-routes.ts';
import { shownWallet } from './records.ts';
import { fillIn } from './vault-routes.ts';

test('the vault puts values where their placeholders stand', () => {
  const values = { cvv: '123', expiration: { expirationMonth: '08', expirationYear: '2031' } };
  expect(fillIn({ cards: [{ id: 1, cvv: '{{cvv}}' }], expiration: '{{expiration}}', zip: '{{zip}}' }, values)).toEqual({
    cards: [{ id: 1, cvv: '123' }],
    expirationMonth: '08',
    expirationYear: '2031',
    zip: '',
  });
});

test('routing numbers carry a check digit', () => {
  expect(['110000000', '123456789', '12345'].map(isRoutingNumber)).toEqual([true, false, false]);
});

test('three wrong guesses at the deposits end the attempt, whatever comes then', () => {
  const world = new World();
  const asked = { world, memberId: ADA_ID, now: () => new Date(), params: { accountId: '3103' } };
  const path = '/wallet/bank-accounts/:accountId/micro-deposits/verification';
  const confirm = bankRoutes.find((route) => route.path === path)?.handle as (exchange: object) => unknown;
  const answers = [
    [1, 2],
    [1, 2],
    [1, 2],
    [77, 88],
  ].map(([firstAmount, secondAmount]) => confirm({ ...asked, body: { firstAmount, secondAmount } }));
  expect(answers.map((answer) => (answer as { errorCode?: string }).errorCode)).toEqual([
    'INCORRECT_AMOUNTS',
    'INCORRECT_AMOUNTS',
    'TOO_MANY_ATTEMPTS',
    'TOO_MANY_ATTEMPTS',
  ]);
  const savings = shownWallet(asked).bankAccounts.find(({ id }) => id === 3103);
  expect(savings).toMatchObject({ verificationStatus: 'PENDING_MICRODEPOSIT_ACH' });
});

test('cards are suggested only while the member lets the service look for them', () => {
  const asked = { world: new World(), memberId: ADA_ID, params: { feature: 'INSTANT_LINK' } };
  const call = (method: string) => {
    const isAsked = (route: Route) => route.path === '/feature/:feature/subscription' && route.method === method;
    void accountAreaRoutes.find(isAsked)?.handle(asked as never);
    return shownWallet(asked).preFetchedCreditCards.length;
  };
  const before = shownWallet(asked).preFetchedCreditCards.length;
  expect([call('DELETE'), call('POST')]).toEqual([0, before]);
  expect(before).toBeGreaterThan(0);
});

test('a card is confirmed with the ZIP code that it was added with', () => {
  const asked = { world: new World(), memberId: ADA_ID, now: () => new Date() };
  const path = '/virtual-account/verification/card';
  const confirm = provisioningRoutes.find((route) => route.path === path)?.handle as (exchange: object) => unknown;
  const card = { cardNumber: '4242424242424242', expirationMonth: '12', expirationYear: '2030', cvv: '123' };
  const body = { ...card, zipCode: '60601', countryCode: 'USA', enableMastercardVerification: false };
  const { cardId } = linkOtherCard({ ...asked, body } as Exchange);
  expect(() => confirm({ ...asked, body: { cardId, billingZip: '11201' } })).toThrow();
  expect(confirm({ ...asked, body: { cardId, billingZip: '60601' } })).toEqual({});
});

test('a card that is removed and added again keeps its id, which no other card gets', () => {
  const asked = { world: new World(), memberId: ADA_ID, now: () => new Date() };
  const removal = cardRoutes.find(({ path }) => path === '/wallet/cards/:cardId')?.handle as (asked: object) => void;
  const add = (cardNumber: string) => {
    const card = { cardNumber, expirationMonth: '12', expirationYear: '2030', cvv: '123', zipCode: '60601' };
    const body = { ...card, countryCode: 'USA', enableMastercardVerification: false };
    return linkOtherCard({ ...asked, body } as Exchange).cardId;
  };
  const first = add('4242424242424242');
  removal({ ...asked, params: { cardId: String(first) } });
  expect(add('4111111111111111')).not.toBe(first);
  expect(add('4242424242424242')).toBe(first);
});
