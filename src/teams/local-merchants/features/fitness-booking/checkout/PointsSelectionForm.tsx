import { PointsPaymentOption } from '@app/shared/wallet/PointsPaymentOption';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { asPoints } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useEffect } from 'react';
import { useController, useWatch } from 'react-hook-form';
import type { FitnessCheckoutFormValues } from './form-values';

/** Pays for the whole class with points. `name` is the form's group of them. */
export function PointsSelectionForm({ name }: { name: 'points' }) {
  const balance = useAvailablePoints();
  const credit = useWatch<FitnessCheckoutFormValues, 'credit'>({ name: 'credit' });
  const priceInPoints = useWatch<FitnessCheckoutFormValues, 'points.valueInPoints'>({ name: `${name}.valueInPoints` });
  const { field } = useController<FitnessCheckoutFormValues, 'points.isSelected'>({ name: `${name}.isSelected` });
  const hasPartialCredit = credit.amountAppliedInCents > 0 && !credit.isFullCredit;
  const isShort = (balance ?? asPoints(0)) < priceInPoints;
  // Points that were spent elsewhere give way to the card.
  const isSpent = balance !== undefined && isShort && field.value;
  useEffect(() => {
    if (isSpent) field.onChange(false);
  }, [isSpent]);

  function describe() {
    if (balance === undefined) return undefined;
    if (isShort) return `You have ${formatNumber(balance)}, which isn’t enough for this class`;
    return hasPartialCredit ? 'Remove the credit to pay with points' : `You have ${formatNumber(balance)}`;
  }

  return (
    <PointsPaymentOption
      isSelected={field.value}
      onSelect={field.onChange}
      priceInPoints={priceInPoints}
      disabled={hasPartialCredit || isShort}
      note={describe()}
    />
  );
}
