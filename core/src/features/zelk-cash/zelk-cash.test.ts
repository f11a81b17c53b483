import { asCents } from '@core/services/format/money';
import { getNormalizedZelkCashUseCase, ZelkCashUseCase } from './use-cases';
import { isAmountMissing, zelkCashQuestion } from './use-zelk-cash';

const { BALANCE, DINING, RENT, GENERIC, GROCERY_DELIVERY, FITNESS_EXPERIENCE } = ZelkCashUseCase;
const due = asCents(1000);

test.each([
  ['the balance needs neither card nor amount', { useCase: BALANCE }, false, { useCase: GENERIC }],
  [
    'dinner',
    { useCase: DINING, creditCardId: 7, amount: due },
    false,
    { amountCents: 1000, useCase: DINING, creditCardId: 7 },
  ],
  ['dinner that costs nothing', { useCase: DINING, creditCardId: 7 }, true, undefined],
  ['dinner without a card', { useCase: DINING, creditCardId: 0, amount: due }, true, undefined],
  [
    'rent before its amount is known',
    { useCase: RENT, creditCardId: 7 },
    true,
    { amountCents: 0, useCase: RENT, creditCardId: 7 },
  ],
  ['rent without the program’s card', { useCase: RENT, creditCardId: 7, amount: due }, false, undefined],
  ['no use case', { creditCardId: 7, amount: due }, true, undefined],
])('%s', (_, input, hasZelkCardV2, question) => expect(zelkCashQuestion(input, hasZelkCardV2)).toEqual(question));

test.each([
  ['an amount', { zelkCashBalanceCents: 500, eligibleToUseAmountCents: 0 }, false],
  ['a reason', { zelkCashBalanceCents: 500, ineligibilityReason: 'NOT_ELIGIBLE' }, false],
  ['an empty balance', { zelkCashBalanceCents: 0 }, false],
  ['a balance alone', { zelkCashBalanceCents: 500 }, true],
])('%s says how much can be used, or leaves it open', (_, answer, isMissing) =>
  expect(isAmountMissing(answer)).toBe(isMissing),
);

test('use cases in texts', () => {
  expect([GROCERY_DELIVERY, FITNESS_EXPERIENCE].map(getNormalizedZelkCashUseCase)).toEqual([
    'home delivery',
    'fitness experience',
  ]);
});
