import { getInitials, mapFormFieldsToRequest } from './rules';

test.each([
  [undefined, undefined],
  ['   ', undefined],
  [' sam ', 'S'],
  ['ana maria  lee', 'AL'],
])('the initials of %p are %p', (name, initials) => {
  expect(getInitials(name)).toBe(initials);
});

test.each([
  ['750-799', 750, 799],
  ['800+', 800, null],
  [undefined, null, null],
])('the credit score range %p is sent as %p to %p', (estimatedCreditScoreRange, min, max) => {
  const answers = {
    estimatedPurchasePriceDollars: 450_000,
    residenceType: 'PRIMARY',
    journeyState: 'TOURING',
    employmentStatus: 'EMPLOYED',
    borrowerIncomeDollars: 90_000,
  };
  expect(mapFormFieldsToRequest({ ...answers, zipAndState: ['11201', 'NY'], estimatedCreditScoreRange })).toEqual({
    ...answers,
    zipCode: '11201',
    state: 'NY',
    estimatedPropertyPrice: 450_000,
    estimatedCreditScoreMin: min,
    estimatedCreditScoreMax: max,
  });
});
