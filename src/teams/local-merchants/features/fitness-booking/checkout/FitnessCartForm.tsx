import { selectFitnessCartEntry, updateFitnessCart } from '@core/features/fitness/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import type { FitnessCheckoutFormValues } from './form-values';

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
    dispatch(updateFitnessCart({ zelkClassId, payment: { creditId, usesPoints, usesZelkCash } }));
  }, [dispatch, zelkClassId, creditId, usesPoints, usesZelkCash]);
  return null;
}
