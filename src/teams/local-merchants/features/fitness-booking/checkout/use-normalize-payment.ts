import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { useFitnessPlxMultiplier, useFitnessPointsPromo } from '@core/features/fitness/earning';
import { calculateAmountApplied } from '@core/features/fitness/payment-breakdown';
import { isSoulCycle } from '@core/features/fitness/rules';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { useLoyaltyCredits } from '@core/features/loyalty-credits/use-loyalty-credits';
import { findCashProblem } from '@core/features/zelk-cash/messages';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { useWatch } from 'react-hook-form';
import { getClassPriceCents } from '../class-price';
import { CLASS_PURCHASE } from './booking-submission';
import {
  type FitnessCheckoutFormValues,
  getInitialCardValues,
  getOutOfPocketAmount,
  getPaymentThatApplies,
  isCardRequired,
} from './form-values';

/** What applies now of the ways to pay that the member chose, at the class's present price. */
export function useNormalizePaymentFormState(fitnessClass: FitnessClassRecord) {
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
  const applied = getPaymentThatApplies(chosen, {
    price,
    priceInPoints,
    credits,
    // Until the balance is known, the choice stands.
    availablePoints: useAvailablePoints() ?? Number.POSITIVE_INFINITY,
  });
  const values = { ...chosen, ...applied, card: getInitialCardValues(card) };

  const outOfPocket = getOutOfPocketAmount(price, values);
  const cash = useZelkCash({ amount: outOfPocket, useCase: ZelkCashUseCase.FITNESS, creditCardId: card?.id });
  const { appliedAmounts, totalRemaining } = calculateAmountApplied(
    outOfPocket,
    { zelkCash: cash.eligibleCash },
    { zelkCash: outOfPocket },
    chosen.zelkCash.isSelected ? ['zelkCash'] : [],
  );

  const isChosenCreditUnknown = retryCredits !== undefined && chosen.credit.instanceId !== '' && outOfPocket > 0;
  const multiplier = useFitnessPlxMultiplier(brand, card, useFitnessPointsPromo());

  return {
    price,
    payWith,
    credits,
    isWaitingForCredits: useBriefWait(areCreditsLoading),
    retryCredits,
    isChosenCreditUnknown,
    cash,
    /** Why nobody can say what the card has to pay. */
    paymentProblem: isChosenCreditUnknown
      ? 'We couldn’t check your credits. Try again above, or turn them off.'
      : findCashProblem({ isOn: chosen.zelkCash.isSelected, dueCents: outOfPocket, cash }),
    /** What the card pays. */
    cardAmount: totalRemaining,
    pointsEarned: Math.floor((totalRemaining * multiplier) / 100),
    /** Whether an amount may still change. */
    isSettling:
      (chosen.credit.instanceId !== '' && areCreditsLoading) ||
      (chosen.zelkCash.isSelected && cash.isFetching) ||
      (isCardRequired(values) && payWith.isLoading),
    values: { ...values, zelkCash: { ...chosen.zelkCash, amountAppliedInCents: appliedAmounts.zelkCash } },
  };
}
