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
  const { setValue, getValues } = useFormContext<FitnessCheckoutFormValues>();
  const [isPointsSelected, instanceId, isFullCredit] = useWatch<
    FitnessCheckoutFormValues,
    ['points.isSelected', 'credit.instanceId', 'credit.isFullCredit']
  >({ name: ['points.isSelected', 'credit.instanceId', 'credit.isFullCredit'] });
  const last = useRef({ isPointsSelected: false, instanceId: '', isFullCredit: false });
  /** What points, or a credit for the whole class, took the place of. It comes back when they are taken off again. */
  const ended = useRef<Partial<Pick<FitnessCheckoutFormValues, 'credit' | 'zelkCash'>>>({});

  useEffect(() => {
    function endZelkCash() {
      const zelkCash = getValues('zelkCash');
      if (zelkCash.isSelected) ended.current.zelkCash = zelkCash;
      setValue('zelkCash', INITIAL_ZELK_CASH_FORM_VALUES);
    }
    const before = last.current;
    last.current = { isPointsSelected, instanceId, isFullCredit };
    if (isPointsSelected && !before.isPointsSelected) {
      ended.current.credit = getValues('credit');
      setValue('credit', INITIAL_CREDIT_FORM_VALUES);
      endZelkCash();
    }
    if (instanceId && instanceId !== before.instanceId) {
      ended.current.credit = undefined;
      setValue('points', getInitialPointsValues(priceInPoints));
    }
    if (isFullCredit && !before.isFullCredit) {
      setValue('points', getInitialPointsValues(priceInPoints));
      endZelkCash();
      setValue('credit.amountAppliedInCents', fullCreditAmount);
    }
    if ((before.isPointsSelected || before.isFullCredit) && !isPointsSelected && !isFullCredit) {
      const { credit, zelkCash } = ended.current;
      ended.current = {};
      if (credit) setValue('credit', credit);
      if (zelkCash) setValue('zelkCash', zelkCash);
    }
  }, [isPointsSelected, instanceId, isFullCredit, fullCreditAmount, priceInPoints, setValue, getValues]);

  // The price may change while the checkout is open.
  useEffect(() => setValue('points.valueInPoints', asPoints(priceInPoints)), [priceInPoints, setValue]);
}
