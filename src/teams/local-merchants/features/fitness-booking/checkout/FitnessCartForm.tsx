import { selectFitnessCartEntry } from '@core/features/fitness/state';
import { useEffect } from 'react';
import { useFormContext } from 'react-hook-form';
import { useSelector } from 'react-redux';
import type { FitnessCheckoutFormValues } from './form-values';

/** Copies what the member has chosen for the class into the form. */
export function FitnessCartForm({ name, zelkClassId }: { name: 'cart'; zelkClassId: string }) {
  const { setValue } = useFormContext<FitnessCheckoutFormValues>();
  const entry = useSelector(selectFitnessCartEntry(zelkClassId));
  useEffect(() => {
    setValue(name, { spot: entry?.spot, addOns: entry?.addOns, bookingStatus: entry?.bookingStatus });
  }, [entry, name, setValue]);
  return null;
}
