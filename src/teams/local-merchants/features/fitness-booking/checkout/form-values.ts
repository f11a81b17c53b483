import type { FitnessCartEntry } from '@core/features/fitness/types';
import { getCreditAmount } from '@core/features/loyalty-credits/rules';
import type { LoyaltyCreditInstance } from '@core/features/loyalty-credits/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import {
  asCents,
  asDollars,
  asPoints,
  type Cents,
  convertDollarsToCentsTyped,
  formatCents,
  type Points,
  ZERO_CENTS,
} from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';

/** The form holds what the member chose. `useNormalizePaymentFormState` works out how much of it applies now. */
export interface FitnessCheckoutFormValues {
  credit: {
    /** Empty without a credit. */
    instanceId: string;
    /** The credit pays for the whole class. */
    isFullCredit: boolean;
    /** Of a partial credit. */
    valueInCents: Cents | null;
    amountAppliedInCents: Cents;
  };
  card: {
    /** The wallet's id; 0 without a card. */
    cardId: number;
    cardUuid: string;
    isZelkCard: boolean;
  };
  zelkCash: { isSelected: boolean; valueInCents: Cents; amountAppliedInCents: Cents };
  /** Points always pay for the whole class. */
  points: { isSelected: boolean; valueInPoints: Points };
  /** A copy of the class's cart entry. */
  cart: FitnessCartEntry;
  booking: { acceptedTerms: boolean };
}

/** What pays beside the card. */
export type KeptPayment = { creditId: string; usesPoints: boolean; usesZelkCash: boolean };

export const INITIAL_CREDIT_FORM_VALUES: FitnessCheckoutFormValues['credit'] = {
  instanceId: '',
  isFullCredit: false,
  valueInCents: null,
  amountAppliedInCents: ZERO_CENTS,
};

export const INITIAL_ZELK_CASH_FORM_VALUES: FitnessCheckoutFormValues['zelkCash'] = {
  isSelected: false,
  valueInCents: ZERO_CENTS,
  amountAppliedInCents: ZERO_CENTS,
};

export const getInitialPointsValues = (priceInPoints: number): FitnessCheckoutFormValues['points'] => ({
  isSelected: false,
  valueInPoints: asPoints(priceInPoints),
});

export const getInitialCardValues = (card?: WalletCreditCard): FitnessCheckoutFormValues['card'] => ({
  cardId: card?.id ?? 0,
  cardUuid: card?.uuid ?? '',
  isZelkCard: card?.issuer !== 'thirdparty',
});

export const createInitialValues = (
  { priceInPoints = 0 }: { priceInPoints?: number },
  defaultCard?: WalletCreditCard,
  { creditId = '', usesPoints = false, usesZelkCash = false }: Partial<KeptPayment> = {},
): FitnessCheckoutFormValues => ({
  credit: { ...INITIAL_CREDIT_FORM_VALUES, instanceId: creditId },
  card: getInitialCardValues(defaultCard),
  zelkCash: { ...INITIAL_ZELK_CASH_FORM_VALUES, isSelected: usesZelkCash },
  points: { ...getInitialPointsValues(priceInPoints), isSelected: usesPoints },
  cart: {},
  booking: { acceptedTerms: false },
});

const WHOLE_CLASS = 1;

/** The value of a partial credit whose record states none, by credit type. Others name it in their description. */
const CREDIT_TYPE_AMOUNTS: ReadonlyMap<string | undefined, Cents> = new Map([
  ['c5b367b8-5488-43e5-ba9b-934944e6cb1c', asCents(1000)],
  ['9d14fdcd-4479-4776-9ddf-324dd5d92c28', asCents(2500)],
  ['1d644022-1464-423c-8072-abf3b1ec7b4a', asCents(3000)],
  ['bbbca428-f939-48da-9c35-d836bd5e6c4a', asCents(4000)],
  ['9d011899-3591-4cf4-8419-0f47a13b5d08', asCents(2000)],
]);

function partialCreditValue(credit: LoyaltyCreditInstance): Cents {
  const { redemptionDetail, typeDetails } = credit;
  const dollars = Number(redemptionDetail);
  if (dollars) return convertDollarsToCentsTyped(asDollars(dollars));
  return CREDIT_TYPE_AMOUNTS.get(typeDetails?.id) ?? convertDollarsToCentsTyped(asDollars(getCreditAmount(credit)));
}

/** `amountToApply` is what a credit for a whole class pays, and the most that a partial one does. */
export function getCreditFormData(
  instanceId: string,
  credits: readonly LoyaltyCreditInstance[],
  amountToApply: Cents,
): FitnessCheckoutFormValues['credit'] {
  const credit = instanceId && credits.find(({ id }) => id === instanceId);
  if (!credit) return INITIAL_CREDIT_FORM_VALUES;
  if (credit.typeDetails?.redemptionType === WHOLE_CLASS) {
    return { instanceId, isFullCredit: true, valueInCents: null, amountAppliedInCents: amountToApply };
  }
  const valueInCents = partialCreditValue(credit);
  const amountAppliedInCents = asCents(Math.min(valueInCents, amountToApply));
  return { instanceId, isFullCredit: false, valueInCents, amountAppliedInCents };
}

type Values = FitnessCheckoutFormValues;

const isVelloraSeat = ({ cart }: Pick<Values, 'cart'>) => Boolean(cart.spot?.velloraSpot);

interface PaymentLimits {
  price: Cents;
  priceInPoints: number;
  availablePoints: number;
  credits: readonly LoyaltyCreditInstance[];
}

/**
 * The points or the credit that pay for this class; points come first, and a free seat needs neither. What doesn't apply
 * now stays chosen, and pays again once it does.
 */
export function getPaymentThatApplies(
  chosen: Pick<Values, 'cart' | 'points' | 'credit'>,
  { price, priceInPoints, availablePoints, credits }: PaymentLimits,
): Pick<Values, 'points' | 'credit'> {
  const isFree = isVelloraSeat(chosen);
  const canUsePoints = !isFree && priceInPoints > 0 && priceInPoints <= availablePoints;
  const isSelected = chosen.points.isSelected && canUsePoints;
  return {
    points: { isSelected, valueInPoints: asPoints(priceInPoints) },
    credit: getCreditFormData(isFree || isSelected ? '' : chosen.credit.instanceId, credits, price),
  };
}

/** What the card and Zelk Cash pay together. */
export function getOutOfPocketAmount(price: Cents, values: Pick<Values, 'cart' | 'points' | 'credit'>): Cents {
  const { points, credit } = values;
  if (isVelloraSeat(values) || points.isSelected || credit.isFullCredit) return ZERO_CENTS;
  return asCents(Math.max(0, price - credit.amountAppliedInCents));
}

/** "$34.00", which tells two attempts to book the same class apart. */
export function describePayment(price: Cents, values: Pick<Values, 'cart' | 'points' | 'credit'>): string {
  if (isVelloraSeat(values)) return 'free spot';
  if (values.points.isSelected) return `${formatNumber(values.points.valueInPoints)} points`;
  if (values.credit.isFullCredit) return 'class credit';
  return formatCents(getOutOfPocketAmount(price, values));
}

/** A free member-day seat needs one too: the studio charges it for a missed class. */
export function isCardRequired(values: Pick<Values, 'cart' | 'points' | 'credit'>): boolean {
  const { points, credit } = values;
  if (credit.isFullCredit && credit.instanceId) return false;
  return isVelloraSeat(values) || !points.isSelected;
}

export interface FitnessCheckoutErrors {
  booking?: { acceptedTerms: string };
  card?: { cardId: string };
  credit?: { instanceId: string };
}

/** Empty when the booking may be sent. */
export function validateFitnessCheckout(values: Values): FitnessCheckoutErrors {
  const { booking, card, credit } = values;
  const errors: FitnessCheckoutErrors = {};
  if (!booking.acceptedTerms) errors.booking = { acceptedTerms: 'Accept terms to book' };
  if (isCardRequired(values) && card.cardId === 0) errors.card = { cardId: 'Select payment method to book' };
  if (credit.amountAppliedInCents > 0 && !credit.instanceId) {
    errors.credit = { instanceId: 'Credit instance required' };
  }
  return errors;
}
