import { FitnessPaymentMethod } from '@core/features/fitness/enums';
import type { LoyaltyCreditInstance } from '@core/features/loyalty-credits/types';
import { asCents } from '@core/services/format/money';
import { getBookingRequestPayload } from './booking-request';
import {
  createInitialValues,
  type FitnessCheckoutFormValues,
  getCreditFormData,
  getOutOfPocketAmount,
  getPaymentThatApplies,
  isCardRequired,
  validateFitnessCheckout,
} from './form-values';

const TEN_DOLLAR_TYPE = 'c5b367b8-5488-43e5-ba9b-934944e6cb1c';
const credit = (redemptionDetail?: string, typeId = 'other', redemptionType = 2): LoyaltyCreditInstance => ({
  id: 'c',
  redemptionDetail,
  typeDetails: { id: typeId, redemptionType },
});

test.each([
  ['12.5', 'other', 3000, 1250, 1250],
  ['12.5', 'other', 900, 1250, 900],
  ['0', TEN_DOLLAR_TYPE, 3000, 1000, 1000],
  [undefined, TEN_DOLLAR_TYPE, 3000, 1000, 1000],
  ['ten', 'other', 3000, 0, 0],
])('a partial credit of %s, type %s, toward %i cents', (detail, type, price, valueInCents, applied) => {
  expect(getCreditFormData('c', [credit(detail, type)], asCents(price))).toEqual({
    instanceId: 'c',
    isFullCredit: false,
    valueInCents,
    amountAppliedInCents: applied,
  });
});

test('a partial credit of a new type takes off what its title says', () => {
  const typeDetails = { id: 'new', redemptionType: 2, description: '$15 off a class' };
  const { amountAppliedInCents } = getCreditFormData('c', [{ id: 'c', typeDetails }], asCents(3400));
  expect(amountAppliedInCents).toBe(1500);
});

type Change = (values: FitnessCheckoutFormValues) => void;
const CARD = { id: 7, uuid: 'u', issuer: 'thirdparty' } as Parameters<typeof createInitialValues>[1];
const velloraSeat: Change = (values) => {
  values.cart = { spot: { id: 4, velloraSpot: true } };
};
const points: Change = (values) => {
  values.points = { ...values.points, isSelected: true };
};
const partialCredit: Change = (values) => {
  values.credit = getCreditFormData('c', [credit('10')], asCents(3000));
};
const worthlessCredit: Change = (values) => {
  values.credit = getCreditFormData('c', [credit(undefined, 'other')], asCents(3000));
};
const fullCredit: Change = (values) => {
  values.credit = getCreditFormData('c', [credit(undefined, 'other', 1)], asCents(3000));
};
const zelkCash: Change = (values) => {
  values.zelkCash = { isSelected: true, valueInCents: asCents(500), amountAppliedInCents: asCents(500) };
};

function valuesWith(changes: Change[], card = CARD) {
  const values = createInitialValues({ priceInPoints: 3000 }, card);
  for (const change of changes) change(values);
  return values;
}

const cardData = { cardId: '7', isZelkCard: false };
const cash = { zelkCashSpendData: { amountInCents: 500 } };

test.each([
  ['a card', [], 3000, true, 'CREDIT_CARD', cardData],
  ['a card and Zelk Cash', [zelkCash], 3000, true, 'CREDIT_CARD', { ...cardData, ...cash }],
  [
    'a partial credit',
    [partialCredit, zelkCash],
    2000,
    true,
    'CC_FITNESS_CREDIT_DISCOUNT',
    { instanceId: 'c', ...cardData, ...cash },
  ],
  ['a credit that takes nothing off, which stays the member’s', [worthlessCredit], 3000, true, 'CREDIT_CARD', cardData],
  ['a full credit', [fullCredit, zelkCash], 0, false, 'CREDIT', { instanceId: 'c', ...cardData }],
  ['points', [points, zelkCash], 0, false, 'POINTS', undefined],
  ['a member-day seat with points ticked', [velloraSeat, points, zelkCash], 0, true, 'VELLORA_SEAT', cardData],
] as const)('pays with %s', (_, changes, outOfPocket, needsCard, method, paymentMethodData) => {
  const values = valuesWith([...changes]);
  expect(getOutOfPocketAmount(asCents(3000), values)).toBe(outOfPocket);
  expect(isCardRequired(values)).toBe(needsCard);
  const request = getBookingRequestPayload('a', values);
  expect(request.paymentMethod).toBe(FitnessPaymentMethod[method]);
  expect(request.paymentMethodData).toEqual(paymentMethodData);

  const withoutCard = validateFitnessCheckout({ ...values, card: createInitialValues({}).card });
  expect(withoutCard).toEqual({
    booking: { acceptedTerms: 'Accept terms to book' },
    ...(needsCard && { card: { cardId: 'Select payment method to book' } }),
  });
});

test('a free member-day seat takes neither the points nor the credit that were chosen for another class', () => {
  const limits = { price: asCents(3000), priceInPoints: 3000, availablePoints: 9000, credits: [credit('10')] };
  for (const choice of [points, partialCredit]) {
    const chosen = valuesWith([velloraSeat, choice]);
    expect(getPaymentThatApplies(chosen, limits)).toEqual({
      points: createInitialValues(limits).points,
      credit: createInitialValues(limits).credit,
    });
  }
});

test('a request carries the seat, the add-ons and the decoded class id', () => {
  const values = valuesWith([]);
  expect(getBookingRequestPayload('barrys%3D1', values)).not.toHaveProperty('seatId');
  values.cart = { spot: { id: 4, label: '4', velloraSpot: false }, addOns: [{ id: 's', quantity: 1, name: 'Shake' }] };
  expect(getBookingRequestPayload('barrys%3D1', values)).toMatchObject({
    zelkClassId: 'barrys=1',
    seatId: 4,
    addOns: [{ id: 's', quantity: 1 }],
  });
  expect(getBookingRequestPayload('barrys=50%', values).zelkClassId).toBe('barrys=50%');
});
