import { asPoints, type Cents } from '@core/services/format/money';
import { useEffect, useRef } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import {
  type FitnessCheckoutFormValues,
  getInitialPointsValues,
  INITIAL_CREDIT_FORM_VALUES,
  INITIAL_ZELK_CASH_FORM_VALUES,
} from './form-values';

/** Keeps the ways to pay consistent: the one chosen last ends those that don't go with it. */
export function useNormalizePaymentFormState(fullCreditAmount: Cents, priceInPoints: number): void {
  const { setValue } = useFormContext<FitnessCheckoutFormValues>();
  const [isPointsSelected, instanceId, isFullCredit] = useWatch<
    FitnessCheckoutFormValues,
    ['points.isSelected', 'credit.instanceId', 'credit.isFullCredit']
  >({ name: ['points.isSelected', 'credit.instanceId', 'credit.isFullCredit'] });
  const last = useRef({ isPointsSelected: false, instanceId: '', isFullCredit: false });

  useEffect(() => {
    const before = last.current;
    last.current = { isPointsSelected, instanceId, isFullCredit };
    if (isPointsSelected && !before.isPointsSelected) {
      setValue('credit', INITIAL_CREDIT_FORM_VALUES);
      setValue('zelkCash', INITIAL_ZELK_CASH_FORM_VALUES);
    }
    if (instanceId && instanceId !== before.instanceId) setValue('points', getInitialPointsValues(priceInPoints));
    if (isFullCredit && !before.isFullCredit) {
      setValue('points', getInitialPointsValues(priceInPoints));
      setValue('zelkCash', INITIAL_ZELK_CASH_FORM_VALUES);
      setValue('credit.amountAppliedInCents', fullCreditAmount);
    }
  }, [isPointsSelected, instanceId, isFullCredit, fullCreditAmount, priceInPoints, setValue]);

  // The price may change while the checkout is open.
  useEffect(() => setValue('points.valueInPoints', asPoints(priceInPoints)), [priceInPoints, setValue]);
}
