import { selectFitnessCartEntry } from '@core/features/fitness/state';
import { saveFormDraft } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { PAYMENT_DRAFT } from './booking-submission';
import type { FitnessCheckoutFormValues, KeptPayment } from './form-values';

/** Copies what the member has chosen for the class into the form, and keeps there how they pay while they look elsewhere. */
export function FitnessCartForm({ name, zelkClassId }: { name: 'cart'; zelkClassId: string }) {
  const dispatch = useAppDispatch();
  const { setValue } = useFormContext<FitnessCheckoutFormValues>();
  const entry = useSelector(selectFitnessCartEntry(zelkClassId));
  useEffect(() => {
    setValue(name, { spot: entry?.spot, addOns: entry?.addOns, bookingStatus: entry?.bookingStatus });
  }, [entry, name, setValue]);
  const [creditId, usesPoints, usesZelkCash] = useWatch<
    FitnessCheckoutFormValues,
    ['credit.instanceId', 'points.isSelected', 'zelkCash.isSelected']
  >({ name: ['credit.instanceId', 'points.isSelected', 'zelkCash.isSelected'] });
  useEffect(() => {
    const values: KeptPayment = { creditId, usesPoints, usesZelkCash };
    dispatch(saveFormDraft({ formKey: PAYMENT_DRAFT, values }));
  }, [dispatch, creditId, usesPoints, usesZelkCash]);
  return null;
}
