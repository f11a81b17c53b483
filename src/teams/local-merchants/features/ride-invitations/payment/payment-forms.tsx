// The payment fields of a ride form. Each writes what its method pays as soon as an amount changes.

import { CardPaymentOption } from '@app/teams/local-merchants/features/fitness-booking/checkout/CardPaymentOption';
import { formatCurrencyFromCents } from '@core/features/checkout/rules';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useZelkCashIneligibilityMessage } from '@core/features/zelk-cash/messages';
import { asPoints, convertCentsToDollar } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useGetConversionRateQuery } from '@core/services-query/loyalty/conversion';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { useEffect } from 'react';
import { useController, useFormContext } from 'react-hook-form';
import type { MemberRideFormValues } from '../forms/values';
import { usePaymentBreakdownContext } from './payment-breakdown';
import { toCardCharge } from './rules';

type FieldName = keyof MemberRideFormValues;

/** Writes without touching the field, so that no message shows before the member has done anything. */
function useFieldWriter(name: FieldName) {
  const { setValue } = useFormContext<MemberRideFormValues>();
  return (value: unknown) => setValue(name, value as never, { shouldValidate: true });
}

export function PointsPaymentForm({ name = 'points' }: { name?: 'points' }) {
  const { paymentBreakdown, pointsUseCase, availablePoints = asPoints(0) } = usePaymentBreakdownContext();
  const { availableBalances, appliedAmounts, setAmount, getMaxForMethod } = paymentBreakdown;
  const { field } = useController<MemberRideFormValues, 'points.isSelected'>({ name: `${name}.isSelected` });
  const write = useFieldWriter(name);
  const amountCents = appliedAmounts.points;
  const isSelected = field.value;
  const { data } = useGetConversionRateQuery(
    { useCase: pointsUseCase, dollarAmount: convertCentsToDollar(amountCents) },
    { skip: amountCents === 0 },
  );
  // 0 until these very cents are priced; the form can't be sent before.
  const points = amountCents > 0 ? (data?.pointsAmount ?? 0) : 0;

  useEffect(() => {
    setAmount('points', isSelected ? availableBalances.points : (0 as never));
  }, [isSelected, availableBalances.points]);
  useEffect(() => write({ isSelected, points, amountCents }), [isSelected, points, amountCents]);

  function describe() {
    if (isSelected && points > 0) {
      return `${formatNumber(asPoints(points))} points cover ${formatCurrencyFromCents(amountCents)}`;
    }
    return `${formatNumber(availablePoints)} available`;
  }
  return (
    <SwitchRow
      icon="zelk-points-regular"
      title="Zelk Points"
      note={describe()}
      isOn={isSelected}
      isDisabled={!isSelected && getMaxForMethod('points') === 0}
      onChange={field.onChange}
    />
  );
}

export function ZelkCashPaymentForm({ name = 'zelkCash' }: { name?: 'zelkCash' }) {
  const { paymentBreakdown, cash, cashUseCase } = usePaymentBreakdownContext();
  const { availableBalances, appliedAmounts, setAmount, getMaxForMethod } = paymentBreakdown;
  const { field } = useController<MemberRideFormValues, 'zelkCash.isSelected'>({ name: `${name}.isSelected` });
  const write = useFieldWriter(name);
  const { message } = useZelkCashIneligibilityMessage({ code: cash.ineligibilityReason, useCase: cashUseCase });
  const amountCents = appliedAmounts.zelkCash;
  const isSelected = field.value;

  useEffect(() => {
    setAmount('zelkCash', isSelected ? availableBalances.zelkCash : (0 as never));
  }, [isSelected, availableBalances.zelkCash]);
  useEffect(() => write({ isSelected, amountCents }), [isSelected, amountCents]);

  function describe() {
    if (isSelected && amountCents > 0) return `${formatCurrencyFromCents(amountCents)} of your Zelk Cash`;
    if (cash.isLoading) return 'Checking your balance…';
    return cash.eligibleCash > 0 ? `${formatCurrencyFromCents(cash.eligibleCash)} available` : message;
  }
  return (
    <SwitchRow
      icon="money-regular"
      title="Zelk Cash"
      note={describe()}
      isOn={isSelected}
      isDisabled={!isSelected && getMaxForMethod('zelkCash') === 0}
      onChange={field.onChange}
    />
  );
}

interface CardPaymentFormProps {
  name?: 'card';
  selectedCard?: WalletCreditCard | null;
}

/** Keeps the charge of the card at what the other methods leave. Draws nothing. */
export function CardPaymentForm({ name = 'card', selectedCard }: CardPaymentFormProps) {
  const { ready, paymentBreakdown } = usePaymentBreakdownContext();
  const { totalRemainingCents } = paymentBreakdown;
  const write = useFieldWriter(name);
  useEffect(
    () => write(toCardCharge({ ready, totalRemainingCents }, selectedCard)),
    [name, ready, totalRemainingCents, selectedCard?.uuid, selectedCard?.isZelkCard],
  );
  return null;
}

/** The card that pays what is left. */
export function CardSelectorForm({ name = 'selectedCard' }: { name?: 'selectedCard' }) {
  const { field } = useController<MemberRideFormValues, 'selectedCard'>({ name });
  const { ready, paymentBreakdown } = usePaymentBreakdownContext();
  const { totalRemainingCents: cents } = paymentBreakdown;
  const charge = cents > 0 ? `${formatCurrencyFromCents(cents)} charged to this card` : 'Nothing left to pay';
  return (
    <CardPaymentOption cardId={field.value?.id ?? 0} note={ready ? charge : undefined} onChoose={field.onChange} />
  );
}
