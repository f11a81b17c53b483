import { attachField, createVaultCollector, fillField } from './collector';
import { describeField, formatField, isValidField, writtenField } from './field-rules';
import type { VaultFieldType } from './types';

const now = new Date('2026-12-27T12:00:00');

test.each<[VaultFieldType, string, string, boolean]>([
  ['card-number', '5555555555554444', '5555 5555 5555 4444', true],
  ['card-number', '378282246310005', '3782 822463 10005', true],
  ['card-number', '5555555555554445', '5555 5555 5555 4445', false],
  ['expiration-date', '1226', '12/26', true],
  ['expiration-date', '1126', '11/26', false],
  ['expiration-date', '4/2031', '04/31', true],
  ['expiration-date', '1/27', '01/27', true],
  ['expiration-date', '1331', '13/31', false],
  ['security-code', '12a', '12', false],
  ['zip-code', '1120', '1120', false],
  ['zip-code', '112011234', '11201-1234', true],
  ['postal-code', 'k1a 0b1', 'K1A 0B1', true],
  ['postal-code', '1010', '1010', true],
  ['security-code', '१२३', '123', true],
])('%s %s is shown as %s', (type, typed, shown, isValid) => {
  expect(formatField(type, typed)).toBe(shown);
  expect(isValidField(type, shown, now)).toBe(isValid);
});

test.each([
  ['4/2031', '04/31'],
  ['042031', '04/31'],
  ['0431', '04/31'],
  ['04319', '04/31'],
  ['0420⌫7', '04/27'],
])('the keys %s give the date %s', (keys, shown) => {
  const press = (text: string, key: string) =>
    formatField('expiration-date', key === '⌫' ? text.slice(0, -1) : text + key, text);
  expect([...keys].reduce(press, '')).toBe(shown);
});

test.each([
  ['1/28', '112/8', '11/28', 'the 2 of 12 is deleted, then 1 typed'],
  ['2/28', '022/8', '02/28', 'the 1 of 12 is deleted, then 0 typed'],
])('the month of 12/28 can be corrected: %s, then %s', (first, second, corrected) => {
  const type = 'expiration-date';
  expect(formatField(type, second, formatField(type, first, '12/28'))).toBe(corrected);
});

test.each([
  ['4111 1111 1111 1111', 'VISA'],
  ['2223 0031 2200 3222', 'MASTERCARD'],
  ['3782 822463 10005', 'AMEX'],
  ['6011 1111 1111 1117', 'DISCOVER'],
  ['3530 1113 3330 0000', undefined],
  ['4111 1111', undefined],
])('the brand of %s is %s', (text, brand) => {
  expect(describeField('card-number', text, false).cardBrand).toBe(brand);
});

test('a date is written as one text or as two fields', () => {
  expect(writtenField('expiration-date', '08/31')).toBe('08/2031');
  expect(writtenField('expiration-date', '08/31', 'month-and-year')).toEqual({
    expirationMonth: '08',
    expirationYear: '2031',
  });
});

describe('the collector', () => {
  const sent: [string, RequestInit][] = [];
  beforeEach(() => {
    sent.length = 0;
    globalThis.fetch = (async (url: string, request: RequestInit) => {
      sent.push([url, request]);
      return { ok: true, status: 200, json: async () => ({}) };
    }) as never;
  });

  test('sends placeholders, and gives no value back', async () => {
    const collector = createVaultCollector('vault', 'sandbox');
    let text = '123';
    attachField(collector, 'cvv', { read: () => text, write: (scanned) => (text = scanned), focus() {} });
    collector.setCustomHeaders({ Authorization: 'Bearer t' });
    await collector.submit('/wallet/link', 'POST', {}, { cards: [{ id: 1, cvv: '{{cvv}}' }] });
    await collector.submit('/payment/third-party-card', 'POST', { countryCode: 'USA' });

    expect(sent.map(([url, { body }]) => [url.replace(/^.*card-vault/, ''), JSON.parse(body as string)])).toEqual([
      ['/sandbox/vault/wallet/link', { cards: [{ id: 1, cvv: '{{cvv}}' }] }],
      ['/sandbox/vault/payment/third-party-card', { cvv: '{{cvv}}', countryCode: 'USA' }],
    ]);
    expect(fillField(collector, 'cvv', '456')).toBeUndefined();
    expect(Object.keys(collector)).toEqual(['setCustomHeaders', 'submit']);
    expect(text).toBe('456');
  });

  test('needs a vault', () => {
    expect(() => createVaultCollector('', 'live')).toThrow();
  });
});
