/*
 * Builds the body of a rent payment: the fields common to all methods first, then the ones that
 * the chosen method needs.
 */
import type { RentPaymentArguments, RentPaymentRequest } from './types';

const CARDLESS = 'CARDLESS';

/** Dollars to whole cents and back; 10.006 pays 10.01. */
const roundToCents = (dollars: number) => Math.round(dollars * 100) / 100;

function methodFields(payment: RentPaymentArguments): Partial<RentPaymentRequest> {
  const { paymentMethodType, accountId, creditCardId, issuer, venmoFundingSource } = payment;
  switch (paymentMethodType) {
    case 'BANK_ACCOUNT':
      return { accountId, isDirectAch: payment.isDirectAch };
    case 'THIRD_PARTY_CARD':
      return { creditCardId };
    case 'ZELK_MASTERCARD_V2':
      return { creditCardId, creditCardIssuer: CARDLESS, accountId, useZelkCash: payment.zelkCashEnabled };
    case 'VENMO':
      return venmoFundingSource ? { venmoFundingSource } : {};
    // Also taken when no method type is given. It sends whichever ids are set, so both can go out
    // together.
    default:
      return {
        ...(accountId ? { accountId } : {}),
        ...(creditCardId ? { creditCardId } : {}),
        ...(issuer === 'cardless' ? { creditCardIssuer: CARDLESS } : {}),
      };
  }
}

export function buildRentPaymentRequest(payment: RentPaymentArguments): RentPaymentRequest {
  // Points are sent only while `payWithPoints` is on, so an amount left over in the arguments does
  // no harm once the switch is off. `useRentCredit` is either false or absent, never true: leaving
  // it out is how the credit stays in play.
  const { desiredUnitUuid, payWithPoints, payWithPointsAmount, seonFingerprint, forcePaymentInitiation } = payment;
  return {
    amount: roundToCents(payment.amount),
    requestId: payment.requestId,
    ...(desiredUnitUuid ? { desiredUnitUuid } : {}),
    ...(payWithPoints ? { pointAmount: payWithPointsAmount } : {}),
    ...(seonFingerprint ? { seonFingerprint } : {}),
    ...(forcePaymentInitiation ? { forcePaymentInitiation } : {}),
    ...(payment.isRentCreditLeftOut ? { useRentCredit: false } : {}),
    ...methodFields(payment),
  };
}
