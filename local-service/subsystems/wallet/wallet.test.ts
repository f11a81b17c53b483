/** @jest-environment node */
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { accountAreaRoutes } from '../account/routes.ts';
import { provisioningRoutes } from '../bill-pay/virtual-account.ts';
import { ADA_ID } from '../start/members.ts';
import { bankRoutes } from './bank-routes.ts';
import { isRoutingNumber } from './banks.ts';
import { linkOtherCard } from './card-linking.ts';
import { cardRoutes } from './card-routes.ts';
import { merchantRoutes } from './merchant-routes.ts';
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

const callBank = (asked: object, method: string, path: string) => {
  const handle = bankRoutes.find((route) => route.method === method && route.path === path)?.handle;
  return handle?.(asked as never) as never;
};
const DEPOSITS_PATH = '/wallet/bank-accounts/:accountId/micro-deposits';

test('three wrong guesses at the deposits end the attempt until the account is removed and added again', () => {
  let now = Date.now();
  const asked = { world: new World(), memberId: ADA_ID, now: () => new Date(now) };
  const add = () => {
    const account = { achRouting: '220000000', achAccount: '900012340905', subtype: 'checking', nickname: 'Alder' };
    const { id } = callBank({ ...asked, body: { account } }, 'POST', '/wallet/bank-accounts');
    const added = { ...asked, params: { accountId: String(id) } };
    callBank(added, 'POST', DEPOSITS_PATH);
    now += MINUTE_MS;
    return (firstAmount: number, secondAmount: number) => {
      const exchange = { ...added, body: { firstAmount, secondAmount } };
      const { errorCode, verificationStatus } = callBank(exchange, 'POST', `${DEPOSITS_PATH}/verification`);
      return errorCode ?? verificationStatus;
    };
  };
  const confirm = add();
  const answers = [confirm(1, 2), confirm(1, 2), confirm(1, 2), confirm(9, 5)];
  expect(answers).toEqual(['INCORRECT_AMOUNTS', 'INCORRECT_AMOUNTS', 'TOO_MANY_ATTEMPTS', 'TOO_MANY_ATTEMPTS']);

  const { id } = shownWallet(asked).bankAccounts.at(-1) ?? {};
  callBank({ ...asked, params: { accountId: String(id) } }, 'DELETE', '/wallet/bank-accounts/:accountId');
  expect(add()(9, 5)).toBe('VERIFIED');
});

test('accounts at two banks may end in the same four digits', () => {
  const asked = { world: new World(), memberId: ADA_ID, now: () => new Date() };
  const add = (achRouting: string) => {
    const account = { achRouting, achAccount: '900012340905', subtype: 'checking', nickname: 'Checking' };
    callBank({ ...asked, body: { account } }, 'POST', '/wallet/bank-accounts');
  };
  add('220000000');
  expect(() => add('220000000')).toThrow();
  add('330000000');
  expect(shownWallet(asked).bankAccounts.filter(({ achAccount }) => achAccount === '0905')).toHaveLength(2);
});

test('an account becomes the default one only once it can pay', () => {
  const asked = { world: new World(), memberId: 'newcomer', now: () => new Date() };
  const add = (achRouting: string) => {
    const account = { achRouting, achAccount: '900012340905', subtype: 'checking', nickname: 'Checking' };
    callBank({ ...asked, body: { account } }, 'POST', '/wallet/bank-accounts');
    return shownWallet(asked).bankAccounts.map(({ defaultAccount }) => defaultAccount);
  };
  expect(add('220000000')).toEqual([false]);
  expect(add('330000000')).toEqual([false, true]);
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

test('a merchant that has a card on file doesn’t have the one that replaces it', () => {
  const asked = { world: new World(), memberId: ADA_ID };
  const call = (path: string, body: object, params = {}) =>
    merchantRoutes.find((route) => route.path === path)?.handle({ ...asked, body, params } as never) as never;
  const readStatus = (cardId: string) =>
    (call('/knot/fetch/merchant-list', { cardId }) as { id: number; status: string }[]).find(({ id }) => id === 13)
      ?.status;
  const { uuid = '' } = shownWallet(asked).creditCards.find(({ isZelkCard }) => isZelkCard) ?? {};
  const { sessionId } = call('/knot/session', { cardId: uuid, merchantId: 13 }) as { sessionId: string };
  call('/card-switching/sessions/:sessionId', { status: 'linked' }, { sessionId });
  expect([uuid, 'replacement'].map(readStatus)).toEqual(['linked', 'unlinked']);
});
