import { asCents, asPoints } from '@core/services/format/money';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { FormProvider, useForm, useFormContext } from 'react-hook-form';
import { createInitialValues, type FitnessCheckoutFormValues } from './form-values';
import { useNormalizePaymentFormState } from './use-normalize-payment';

function Form({ children }: { children: ReactNode }) {
  const form = useForm({ defaultValues: createInitialValues({ priceInPoints: 3000 }) });
  return <FormProvider {...form}>{children}</FormProvider>;
}

function openForm() {
  const { result } = renderHook(
    () => {
      useNormalizePaymentFormState(asCents(3400), 3000);
      return useFormContext<FitnessCheckoutFormValues>();
    },
    { wrapper: Form },
  );
  const { setValue, getValues } = result.current;
  return { getValues, choose: (change: (set: typeof setValue) => void) => act(async () => change(setValue)) };
}

const credit = (instanceId: string, isFullCredit: boolean) => ({
  instanceId,
  isFullCredit,
  valueInCents: isFullCredit ? null : asCents(1000),
  amountAppliedInCents: asCents(1000),
});
const CASH = { isSelected: true, valueInCents: asCents(500), amountAppliedInCents: asCents(500) };

test('points end the credit and Zelk Cash, and any credit ends points', async () => {
  const { getValues, choose } = openForm();
  await choose((set) => {
    set('credit', credit('partial', false));
    set('zelkCash', CASH);
  });
  await choose((set) => set('points.isSelected', true));
  expect(getValues()).toMatchObject({ credit: { instanceId: '' }, zelkCash: { isSelected: false } });

  await choose((set) => set('credit', credit('partial', false)));
  await choose((set) => set('zelkCash', CASH));
  expect(getValues()).toMatchObject({
    points: { isSelected: false, valueInPoints: asPoints(3000) },
    zelkCash: { isSelected: true },
  });
});

test('a credit for a whole class pays all of it and ends Zelk Cash', async () => {
  const { getValues, choose } = openForm();
  await choose((set) => set('zelkCash', CASH));
  await choose((set) => set('credit', credit('full', true)));
  expect(getValues()).toMatchObject({ credit: { amountAppliedInCents: 3400 }, zelkCash: { isSelected: false } });
});

test('what points or a credit took the place of pays again once they are taken off', async () => {
  const { getValues, choose } = openForm();
  const chosen = () => [getValues('credit.instanceId'), getValues('zelkCash.isSelected')];
  await choose((set) => set('zelkCash', CASH));
  await choose((set) => set('points.isSelected', true));
  await choose((set) => set('points.isSelected', false));
  expect(chosen()).toEqual(['', true]);

  await choose((set) => set('credit', credit('full', true)));
  await choose((set) => set('points.isSelected', true));
  expect(chosen()).toEqual(['', false]);
  await choose((set) => set('points.isSelected', false));
  expect(chosen()).toEqual(['full', false]);
  await choose((set) => set('credit', credit('', false)));
  expect(chosen()).toEqual(['', true]);

  // A credit that takes the place of points is the member's own choice, and so is taking it off.
  await choose((set) => set('credit', credit('full', true)));
  await choose((set) => set('points.isSelected', true));
  await choose((set) => set('credit', credit('full', true)));
  await choose((set) => set('credit', credit('', false)));
  expect(chosen()).toEqual(['', true]);

  // A partial credit leaves room for Zelk Cash.
  await choose((set) => set('credit', credit('full', true)));
  await choose((set) => set('credit', credit('partial', false)));
  expect(chosen()).toEqual(['partial', true]);
  await choose((set) => set('credit', credit('', false)));

  await choose((set) => set('zelkCash.isSelected', false));
  await choose((set) => set('points.isSelected', true));
  await choose((set) => set('points.isSelected', false));
  expect(chosen()).toEqual(['', false]);
});
