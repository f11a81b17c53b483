/*
 * Builds the legal and fee wording that goes with a payment, from the payment form, the residence
 * and the credit fee in the Redux store. The text for the pay button comes in two steps: a hook
 * reads the store while rendering and hands back a function, which can then be called with a
 * button label outside the hook rules. The two fee notices share one percentage and give undefined
 * when there is no percentage fee to state.
 */
import { externalLinks } from '@core/features/legal-documents/external-links';
import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import { selectCreditFee } from '@core/features/payment/state';
import { selectIsColorado, selectPropertyUnit } from '@core/features/residence/selectors';
import { useSelector } from 'react-redux';
import { FeeTypeV2 } from './fee-groups';

const { Legal } = externalLinks;

/** Whoever shows the text puts the terms of the chosen card offer in its place. */
export const ISSUER_UPSELL_TERMS = 'ISSUER_UPSELL_TERMS';

/**
 * The indentation goes after each line break, so the first text gets none: `lines(8, 'a', 'b')` is
 * "a", a line break, eight spaces and "b".
 */
const lines = (indentation: number, ...texts: string[]) => texts.join(`\n${' '.repeat(indentation)}`);

const authorization = (verb: string) =>
  lines(
    20,
    `By pressing "${verb}" above, you hereby provide your electronic signature and authorize`,
    'Zelk to initiate an electronic fund transfer in the amount and as otherwise',
    'described above. The terms of such payment are set forth in the [Zelk Services Terms',
    `of Use](${Legal.ZelkServicesTermsOfUse}) which you hereby agree to.`,
  );

const CARD_CHARGE = lines(
  20,
  'Submitting this payment will charge your Zelk Mastercard. After submitting, your',
  'payment cannot be canceled.',
);

const RENT_CREDIT = `The Rent Credit is subject to the [Residential Payment Credit Offer Terms](${Legal.CreditTermsConditions}).`;

export const getColoradoDisclaimer = () =>
  'To cover the cost of processing a credit or charge card transaction, and pursuant to section 5-2-212, Colorado ' +
  'Revised Statutes, a seller or lessor may impose a processing surcharge in an amount not to exceed the merchant ' +
  'discount fee that the seller or lessor incurs in processing the sales or lease transaction. A seller or lessor ' +
  'shall not impose a processing surcharge on payments made by use of cash, a check, or a debit card or redemption of ' +
  'a gift card.';

/** What the member agrees to by paying, as Markdown, for the label of the button that pays. */
export function useLegalDisclaimer(hasRentCredit = false) {
  const { paymentMethodType, selectedUpsell } = useSelector(selectOneTimePaymentForm);
  // Colorado alone does not switch the text below. Until the unit's data is there, the wording
  // still follows the payment method.
  const hasHome = Boolean(useSelector(selectPropertyUnit).data);
  const isColorado = useSelector(selectIsColorado);

  return (payButtonLabel = ''): string => {
    // The order decides which text wins. A selected upsell hides even the Colorado text, and the
    // Colorado text replaces both the card charge and the authorization.
    if (selectedUpsell) return ISSUER_UPSELL_TERMS;
    if (hasHome && isColorado) return getColoradoDisclaimer();
    if (paymentMethodType === 'ZELK_MASTERCARD') return CARD_CHARGE;
    // The label itself is not quoted. "Pay $1,200.00" becomes "Pay", so the amount stays out of
    // the sentence, and any other label, the empty default included, becomes "Pay now".
    const agreement = authorization(payButtonLabel.startsWith('Pay $') ? 'Pay' : 'Pay now');
    if (paymentMethodType === 'BANK_ACCOUNT') return agreement;
    if (paymentMethodType === 'THIRD_PARTY_CARD') return `${agreement} ${hasRentCredit ? RENT_CREDIT : ''}`;
    return '';
  };
}

/** What credit cards cost at this property, in percent; nothing when it is free or a fixed fee. */
function useCreditPercentage(): number | undefined {
  const fee = useSelector(selectCreditFee);
  // A fixed fee gives false and a free one gives 0, and `||` turns both into undefined, so callers
  // need a single falsy check. A PERCENTAGE fee of 3 comes back as 3.
  return (fee?.chargeType === FeeTypeV2.percent && fee.feeValue) || undefined;
}

export function useColoradoDisclaimer(): string | undefined {
  const percentage = useCreditPercentage();
  const isColorado = useSelector(selectIsColorado);
  // Both conditions have to hold, so a fixed or free credit fee gives no surcharge notice even in
  // Colorado.
  if (!isColorado || !percentage) return undefined;
  return `Your property manager imposes a surcharge of ${percentage}% on the transaction amount on credit card products, which is not greater than their cost of acceptance. Your property manager does not surcharge debit cards or prepaid cards.`;
}

export function useCardFeeDisclaimer(): string | undefined {
  const percentage = useCreditPercentage();
  // Read before the early return, because hooks must run in the same order on every render. With
  // `||` an empty name falls back as well as a missing one.
  const name = useSelector(selectPropertyUnit).data?.propertyManagerName || 'your property';
  if (!percentage) return undefined;
  // The name appears twice and gets its capital just at the start: "your property" opens the
  // sentence as "Your property" and stays in lower case later on.
  return lines(
    8,
    `${name.charAt(0).toUpperCase()}${name.slice(1)} imposes a transaction fee of`,
    `${percentage}% on the transaction amount on credit card products, which is not`,
    `greater than ${name}’s cost of acceptance.`,
  );
}
