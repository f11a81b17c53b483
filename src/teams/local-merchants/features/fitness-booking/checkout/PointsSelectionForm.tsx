import { PointsPaymentOption } from '@app/shared/wallet/PointsPaymentOption';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { asPoints } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useFormContext } from 'react-hook-form';
import type { FitnessCheckoutFormValues } from './form-values';

interface Props {
  /** The form's group of points. */
  name: 'points';
  /** What pays for the class now. */
  payment: Pick<FitnessCheckoutFormValues, 'points' | 'credit'>;
}

/** Pays for the whole class with points. */
export function PointsSelectionForm({ name, payment }: Props) {
  const { isSelected, valueInPoints } = payment.points;
  const { amountAppliedInCents, isFullCredit } = payment.credit;
  const { setValue } = useFormContext<FitnessCheckoutFormValues>();
  const balance = useAvailablePoints();
  const isShort = (balance ?? asPoints(0)) < valueInPoints;
  const hasPartialCredit = amountAppliedInCents > 0 && !isFullCredit;

  function describe() {
    if (balance === undefined) return 'Your points aren’t available yet';
    if (isShort) return `You have ${formatNumber(balance)}, which isn’t enough for this class`;
    return hasPartialCredit ? 'Remove the credit to pay with points' : `You have ${formatNumber(balance)}`;
  }

  return (
    <PointsPaymentOption
      isSelected={isSelected}
      onSelect={(isChosen) => setValue(`${name}.isSelected`, isChosen)}
      priceInPoints={valueInPoints}
      disabled={hasPartialCredit || isShort}
      note={describe()}
    />
  );
}
