// The payment fields of a ride form. Each writes what its method pays as soon as an amount changes.

import { PayWith } from '@app/shared/wallet/PayWith';
import type { CardChoiceState } from '@app/shared/wallet/use-card-choice';
import { PointsPaymentSelector } from '@app/teams/platform/features/checkout-core/parts/PointsPaymentSelector';
import { ZelkCashSwitch } from '@app/teams/platform/features/checkout-core/parts/ZelkCashSwitch';
import { useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { asPoints, convertCentsToDollar, formatCents, ZERO_CENTS, ZERO_POINTS } from '@core/services/format/money';
import { useEffect, useState } from 'react';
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

/** Lets the member pay any part of the ride with points. */
export function PointsPaymentForm({ name = 'points' }: { name?: 'points' }) {
  const { paymentBreakdown, pointsUseCase, availablePoints = ZERO_POINTS } = usePaymentBreakdownContext();
  const { availableBalances, appliedAmounts, amounts, setAmount, getMaxForMethod } = paymentBreakdown;
  const write = useFieldWriter(name);
  const [selection, setSelection] = useState(NO_POINTS);
  const [isSettled, setIsSettled] = useState(true);
  /** Bumped to start the selector over. */
  const [round, setRound] = useState(0);

  const mostCents = getMaxForMethod('points');
  const usesAll = mostCents === availableBalances.points;
  const price = useGetConversionRateQuery(
    { useCase: pointsUseCase, dollarAmount: convertCentsToDollar(mostCents) },
    { skip: mostCents === 0 || usesAll },
  );
  const mostPoints = usesAll ? availablePoints : asPoints(price.data?.pointsAmount ?? 0);
  const maximum = mostCents > 0 && mostPoints > 0 ? { points: mostPoints, valueCents: mostCents } : NO_POINTS;

  function choose(chosen: PointsSelection) {
    setSelection(chosen);
    setAmount('points', chosen.valueCents);
  }
  // A cheaper car, or more Zelk Cash, leaves less for points than was chosen.
  const isTooMuch = appliedAmounts.points < amounts.points;
  useEffect(() => {
    if (!isTooMuch) return;
    choose(NO_POINTS);
    setRound((last) => last + 1);
  }, [isTooMuch]);
  useEffect(
    () => write({ points: selection.points, amountCents: selection.valueCents, isSettled }),
    [selection.points, selection.valueCents, isSettled],
  );

  return (
    <PointsPaymentSelector
      key={round}
      useCase={pointsUseCase}
      maximum={maximum}
      onSlidingComplete={choose}
      onSettledChange={setIsSettled}
    />
  );
}

export function ZelkCashPaymentForm({ name = 'zelkCash' }: { name?: 'zelkCash' }) {
  const { paymentBreakdown, cash, cashUseCase } = usePaymentBreakdownContext();
  const { availableBalances, appliedAmounts, setAmount, getMaxForMethod } = paymentBreakdown;
  const { field } = useController<MemberRideFormValues, 'zelkCash.isSelected'>({ name: `${name}.isSelected` });
  const write = useFieldWriter(name);
  const amountCents = appliedAmounts.zelkCash;
  const isSelected = field.value;

  useEffect(() => {
    setAmount('zelkCash', isSelected ? availableBalances.zelkCash : ZERO_CENTS);
  }, [isSelected, availableBalances.zelkCash]);
  useEffect(() => write({ isSelected, amountCents }), [isSelected, amountCents]);

  return (
    <ZelkCashSwitch
      cash={cash}
      useCase={cashUseCase}
      available={cash.eligibleCash}
      applied={amountCents}
      isOn={isSelected}
      isDisabled={getMaxForMethod('zelkCash') === 0}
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
export function CardSelectorForm({ payWith }: Pick<CardChoiceState, 'payWith'>) {
  const { ready, paymentBreakdown } = usePaymentBreakdownContext();
  const { totalRemainingCents: cents } = paymentBreakdown;
  const charge = cents > 0 ? payWith.selected && `${formatCents(cents)} charged to this card` : 'Nothing left to pay';
  return <PayWith {...payWith} note={ready ? charge : undefined} />;
}
