import { asCents } from '@core/services/format/money';
import { timeService } from '@core/services/time/time-service';
import { buildAutopayRequest, buildLenderPayment } from './rules';

const terms = { amountCents: asCents(900_00), accountId: 'chosen', useZelkCash: false, useCredit: false };

test.each([
  [{ isBankAccount: true, defaultBankAccountId: 'default' }, { bankAccountId: 'chosen' }],
  [
    { isBankAccount: false, defaultBankAccountId: 'default' },
    { creditCardId: 'chosen', bankAccountId: 'default' },
  ],
  [{ isBankAccount: false, defaultBankAccountId: '' }, { creditCardId: 'chosen' }],
])('a payment with %j names its accounts', (method, accounts) => {
  expect(buildLenderPayment({ ...terms, ...method }, 'loan')).toStrictEqual({
    loanId: 'loan',
    amountCents: 900_00,
    useZelkCash: false,
    useCredit: false,
    ...accounts,
  });
});

test('autopay starts on the Eastern day, and names Zelk Cash only for a card that uses it', () => {
  jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-01-31T23:30:00-08:00'));
  const autopay = { amountCents: 900_00, cardUuid: 'card', day: 5, loanId: 'loan', unitUuid: 'unit' };
  expect(buildAutopayRequest({ ...autopay, useZelkCash: false })).toMatchObject({
    effectiveDate: '2027-02-01',
    useZelkCash: false,
  });
  expect(buildAutopayRequest(autopay)).not.toHaveProperty('useZelkCash');
});
