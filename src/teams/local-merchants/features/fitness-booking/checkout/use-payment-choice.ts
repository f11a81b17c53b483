import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { useFitnessPlxMultiplier, useFitnessPointsPromo } from '@core/features/fitness/earning';
import { usePaymentBreakdown } from '@core/features/fitness/payment-breakdown';
import { isSoulCycle } from '@core/features/fitness/rules';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { useLoyaltyCredits } from '@core/features/loyalty-credits/use-loyalty-credits';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { ZERO_CENTS } from '@core/services/format/money';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { useEffect } from 'react';
import { useWatch } from 'react-hook-form';
import { getClassPriceCents } from '../class-price';
import { CLASS_PURCHASE } from './booking-submission';
import {
  type FitnessCheckoutFormValues,
  getCreditFormData,
  getInitialCardValues,
  getOutOfPocketAmount,
  isCardRequired,
} from './form-values';

/** What the member has chosen, with the amounts that each way to pay covers at the class's present price. */
export function usePaymentChoice(fitnessClass: FitnessClassRecord) {
  const { brand, zelkLocationId: locationId, priceInPoints = 0 } = fitnessClass;
  const price = getClassPriceCents(fitnessClass);
  const chosen = useWatch<FitnessCheckoutFormValues>() as FitnessCheckoutFormValues;
  const { card, payWith } = useCardChoice(isSoulCycle(brand) ? 'soul-cycle' : 'fitness', {
    purchaseId: CLASS_PURCHASE,
  });
  const {
    credits: allCredits,
    isLoading: areCreditsLoading,
    retry: retryCredits,
  } = useLoyaltyCredits({
    isAuthenticated: true,
    category: CreditCategory.Fitness,
    brand,
    locationId,
  });
  const credits = allCredits.filter(({ isEligible }) => isEligible);
  const availablePoints = useAvailablePoints() ?? Number.POSITIVE_INFINITY;
  // They stay chosen for other classes where the studio takes none, or the member has too few for this one.
  const canUsePoints = priceInPoints > 0 && priceInPoints <= availablePoints;
  const values = {
    ...chosen,
    points: { ...chosen.points, isSelected: chosen.points.isSelected && canUsePoints },
    card: getInitialCardValues(card),
    credit: getCreditFormData(chosen.credit.instanceId, credits, price),
  };

  const outOfPocket = getOutOfPocketAmount(price, values);
  const cash = useZelkCash({ amount: outOfPocket, useCase: ZelkCashUseCase.FITNESS, creditCardId: card?.id });
  const { appliedAmounts, totalRemainingCents, setAmount } = usePaymentBreakdown(outOfPocket, {
    zelkCash: cash.eligibleCash,
  });
  const askedCash = chosen.zelkCash.isSelected ? price : ZERO_CENTS;
  useEffect(() => setAmount('zelkCash', askedCash), [askedCash]);

  const multiplier = useFitnessPlxMultiplier(brand, card, useFitnessPointsPromo());

  return {
    price,
    payWith,
    credits,
    isWaitingForCredits: useBriefWait(areCreditsLoading),
    retryCredits,
    cash,
    /** What the card pays. */
    cardAmount: totalRemainingCents,
    pointsEarned: Math.floor((totalRemainingCents * multiplier) / 100),
    /** Whether an amount may still change. */
    isSettling:
      (chosen.credit.instanceId !== '' && areCreditsLoading) ||
      (chosen.zelkCash.isSelected && cash.isFetching) ||
      (isCardRequired(values) && payWith.isLoading),
    values: { ...values, zelkCash: { ...chosen.zelkCash, amountAppliedInCents: appliedAmounts.zelkCash } },
  };
}
