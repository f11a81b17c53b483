// The payment fields of a ride form.

import { PayWith } from '@app/shared/wallet/PayWith';
import type { CardChoiceState } from '@app/shared/wallet/use-card-choice';
import { PointsPaymentSelector } from '@app/teams/platform/features/checkout-core/parts/PointsPaymentSelector';
import { ZelkCashSwitch } from '@app/teams/platform/features/checkout-core/parts/ZelkCashSwitch';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { formatCents } from '@core/services/format/money';
import { useEffect } from 'react';
import { useFormContext } from 'react-hook-form';
import type { MemberRideFormValues } from '../forms/values';
import { usePaymentBreakdownContext } from './payment-breakdown';
import { toCardCharge } from './rules';

/** Lets the member pay any part of the ride with points. */
export function PointsPaymentForm() {
  const { points, pointsUseCase, choosePoints, setArePointsSettled } = usePaymentBreakdownContext();
  return (
    <PointsPaymentSelector
      {...points.most}
      useCase={pointsUseCase}
      value={points.applied}
      onSlidingComplete={choosePoints}
      onSettledChange={setArePointsSettled}
    />
  );
}

export function ZelkCashPaymentForm() {
  const { paymentBreakdown, cash, cashUseCase, isCashOn, setIsCashOn } = usePaymentBreakdownContext();
  const { appliedAmounts, getMaxForMethod } = paymentBreakdown;
  return (
    <ZelkCashSwitch
      cash={cash}
      useCase={cashUseCase}
      available={cash.eligibleCash}
      applied={appliedAmounts.zelkCash}
      isOn={isCashOn}
      isDisabled={getMaxForMethod('zelkCash') === 0}
      onChange={setIsCashOn}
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
