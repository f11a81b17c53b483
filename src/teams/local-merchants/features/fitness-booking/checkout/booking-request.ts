import { FitnessPaymentMethod } from '@core/features/fitness/enums';
import type { FitnessBookingRequest } from '@core/features/fitness/requests';
import { decodeUriPart } from '@core/services/utilities/decode-uri';
import type { FitnessCheckoutFormValues } from './form-values';

type Payment = Pick<FitnessBookingRequest, 'paymentMethod' | 'paymentMethodData'>;

function getPayment({ cart, points, credit, card, zelkCash }: FitnessCheckoutFormValues): Payment {
  const hasCard = card.cardId > 0;
  const cardId = hasCard ? { cardId: String(card.cardId) } : {};
  const cardData = { ...cardId, isZelkCard: card.isZelkCard };
  const { instanceId, isFullCredit } = credit;

  if (cart.spot?.velloraSpot) {
    return { paymentMethod: FitnessPaymentMethod.VELLORA_SEAT, ...(hasCard && { paymentMethodData: cardData }) };
  }
  if (points.isSelected) return { paymentMethod: FitnessPaymentMethod.POINTS };
  if (instanceId && isFullCredit) {
    const paymentMethodData = { instanceId, ...(hasCard && cardData) };
    return { paymentMethod: FitnessPaymentMethod.CREDIT, paymentMethodData };
  }
  const cashCents = zelkCash.amountAppliedInCents;
  const cash = cashCents > 0 ? { zelkCashSpendData: { amountInCents: cashCents } } : {};
  // One that takes nothing off stays the member's.
  if (credit.amountAppliedInCents > 0) {
    const paymentMethodData = { instanceId, ...cardData, ...cash };
    return { paymentMethod: FitnessPaymentMethod.CC_FITNESS_CREDIT_DISCOUNT, paymentMethodData };
  }
  return { paymentMethod: FitnessPaymentMethod.CREDIT_CARD, paymentMethodData: { ...cardData, ...cash } };
}

/** `routeClassId` may be URL-encoded. */
export function getBookingRequestPayload(
  routeClassId: string,
  values: FitnessCheckoutFormValues,
): FitnessBookingRequest {
  const { spot, addOns = [] } = values.cart;
  return {
    zelkClassId: decodeUriPart(routeClassId),
    ...getPayment(values),
    ...(spot?.id !== undefined && spot.id !== '' && { seatId: spot.id }),
    ...(addOns.length > 0 && { addOns: addOns.map(({ id, quantity }) => ({ id, quantity })) }),
  };
}
