// The payment fields of a ride form.

import { PayWith } from '@app/shared/wallet/PayWith';
import type { CardChoiceState } from '@app/shared/wallet/use-card-choice';
import { PointsPaymentSelector } from '@app/teams/platform/features/checkout-core/parts/PointsPaymentSelector';
import { ZelkCashSwitch } from '@app/teams/platform/features/checkout-core/parts/ZelkCashSwitch';
import { useMostPoints } from '@app/teams/platform/features/checkout-core/use-most-points';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { asPoints, formatCents } from '@core/services/format/money';
import { useEffect } from 'react';
import { useController, useFormContext } from 'react-hook-form';
import type { MemberRideFormValues } from '../forms/values';
import { usePaymentBreakdownContext } from './payment-breakdown';
import { toCardCharge } from './rules';

/** Lets the member pay any part of the ride with points. */
export function PointsPaymentForm({ name = 'points' }: { name?: 'points' }) {
  const { paymentBreakdown, pointsUseCase } = usePaymentBreakdownContext();
  const { setValue } = useFormContext<MemberRideFormValues>();
  const { field } = useController<MemberRideFormValues, 'points'>({ name });
  const { points, amountCents } = field.value;
  const most = useMostPoints({
    useCase: pointsUseCase,
    payableCents: paymentBreakdown.getRemainingForMethod('points'),
  });
  return (
    <PointsPaymentSelector
      {...most}
      useCase={pointsUseCase}
      value={{ points: asPoints(points), valueCents: amountCents }}
      onSlidingComplete={(chosen) => {
        setValue(`${name}.points`, chosen.points);
        setValue(`${name}.amountCents`, chosen.valueCents);
      }}
      onSettledChange={(isSettled) => setValue(`${name}.isSettled`, isSettled, { shouldValidate: true })}
    />
  );
}

export function ZelkCashPaymentForm({ name = 'zelkCash' }: { name?: 'zelkCash' }) {
  const { paymentBreakdown, cash, cashUseCase } = usePaymentBreakdownContext();
  const { appliedAmounts, getMaxForMethod } = paymentBreakdown;
  const { field } = useController<MemberRideFormValues, 'zelkCash.isSelected'>({ name: `${name}.isSelected` });
  return (
    <ZelkCashSwitch
      cash={cash}
      useCase={cashUseCase}
      available={cash.eligibleCash}
      applied={appliedAmounts.zelkCash}
      isOn={field.value}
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
  const { setValue } = useFormContext<MemberRideFormValues>();
  useEffect(
    () => setValue(name, toCardCharge({ ready, totalRemainingCents }, selectedCard), { shouldValidate: true }),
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
