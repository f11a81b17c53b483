import { PointsPaymentOption } from '@app/shared/wallet/PointsPaymentOption';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { asPoints } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useController, useWatch } from 'react-hook-form';
import type { FitnessCheckoutFormValues } from './form-values';

interface Props {
  /** The form's group of points. */
  name: 'points';
  /** A credit pays a part of the class. */
  hasPartialCredit: boolean;
}

/** Pays for the whole class with points. */
export function PointsSelectionForm({ name, hasPartialCredit }: Props) {
  const balance = useAvailablePoints();
  const priceInPoints = useWatch<FitnessCheckoutFormValues, 'points.valueInPoints'>({ name: `${name}.valueInPoints` });
  const { field } = useController<FitnessCheckoutFormValues, 'points.isSelected'>({ name: `${name}.isSelected` });
  const isShort = (balance ?? asPoints(0)) < priceInPoints;

  function describe() {
    if (balance === undefined) return 'Your points aren’t available yet';
    if (isShort) return `You have ${formatNumber(balance)}, which isn’t enough for this class`;
    return hasPartialCredit ? 'Remove the credit to pay with points' : `You have ${formatNumber(balance)}`;
  }

  return (
    <PointsPaymentOption
      isSelected={field.value && (balance === undefined || !isShort)}
      onSelect={field.onChange}
      priceInPoints={priceInPoints}
      disabled={hasPartialCredit || isShort}
      note={describe()}
    />
  );
}
