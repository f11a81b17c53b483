import { selectFitnessCartEntry } from '@core/features/fitness/state';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useEffect, useEffectEvent } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { PAYMENT_DRAFT } from './booking-submission';
import type { FitnessCheckoutFormValues, KeptPayment } from './form-values';

/** Copies what the member has chosen for the class into the form, and keeps there how they pay while they look elsewhere. */
export function FitnessCartForm({ name, zelkClassId }: { name: 'cart'; zelkClassId: string }) {
  const { setValue } = useFormContext<FitnessCheckoutFormValues>();
  const entry = useSelector(selectFitnessCartEntry(zelkClassId));
  useEffect(() => {
    setValue(name, { spot: entry?.spot, addOns: entry?.addOns, bookingStatus: entry?.bookingStatus });
  }, [entry, name, setValue]);
  const [creditId, usesPoints, usesZelkCash] = useWatch<
    FitnessCheckoutFormValues,
    ['credit.instanceId', 'points.isSelected', 'zelkCash.isSelected']
  >({ name: ['credit.instanceId', 'points.isSelected', 'zelkCash.isSelected'] });
  const { choose } = useKeptChoice<Partial<KeptPayment>>(PAYMENT_DRAFT, {});
  const keep = useEffectEvent(() => choose({ creditId, usesPoints, usesZelkCash }));
  useEffect(() => keep(), [creditId, usesPoints, usesZelkCash]);
  return null;
}
