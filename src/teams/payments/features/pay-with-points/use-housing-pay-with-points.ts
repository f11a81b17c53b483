import { convertPointsToDollars, useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import type { PointsConversion } from '@core/features/loyalty/types';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { pointsApplied } from '@core/features/payment-checkout/actions';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { asDollars, asPoints, convertCentsToDollar } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { createLatestAnswer } from '@core/services/submission/latest-answer';
import { showToast } from '@kit/toasts/show-toast';
import { useEffect, useEffectEvent, useState } from 'react';
import { MIN_POINTS, pointsError } from './rules';

const { RENT_CREDIT: useCase } = ConvertPointsUseCase;
const NO_VALUE = { error: '', cashValue: 0, hasFailed: false };
const FAILED = 'We couldn’t work out what they’re worth. Please try again.';

/** What an amount of rent costs in points, and what points are worth in rent. Amounts of 0 ask for nothing. */
export function useRentCreditConversion(dollarAmount = 0, pointAmount = 0) {
  const toPoints = useGetConversionRateQuery({ useCase, dollarAmount }, { skip: dollarAmount <= 0 });
  const toDollars = useGetConversionRateQuery({ useCase, pointAmount }, { skip: pointAmount <= 0 });
  const failed = [toPoints, toDollars].find(({ isError }) => isError);
  return {
    isFetching: toPoints.isFetching || toDollars.isFetching,
    /** Asks again. Undefined unless a request has failed. */
    retry: failed?.refetch,
    error: failed?.error,
    pointsAmount: toPoints.currentData?.pointsAmount ?? 0,
    pointsValue: toDollars.currentData?.pointsValue ?? 0,
  };
}

/** Points typed or slid for a payment. The answer to the newest number counts. */
export function useCustomPoints(paymentAmount: number) {
  const dispatch = useAppDispatch();
  const availablePoints = useAvailablePoints() ?? 0;
  const [convert] = useState(() =>
    createLatestAnswer<number, PointsConversion>(async (pointAmount) =>
      pointAmount === 0 ? { pointsValue: 0 } : dispatch(convertPointsToDollars({ pointAmount, useCase })).unwrap(),
    ),
  );
  const [state, setState] = useState(NO_VALUE);

  return {
    ...state,
    availablePoints,
    /** Resolves to what the points are worth and what is wrong with them; to nothing when there is no newer answer. */
    async handleConvert(points: number) {
      const settled = await convert(points).catch((failure: unknown) => ({ failure }));
      if (!settled) return undefined;
      if ('failure' in settled) {
        const failed = { error: getErrorMessage(settled.failure, FAILED), cashValue: 0, hasFailed: true };
        setState(failed);
        return failed;
      }
      const cashValue = settled.answer.pointsValue ?? 0;
      const error = pointsError({ points, availablePoints, cashValue, paymentAmount });
      const next = { cashValue, error, hasFailed: false };
      setState(next);
      return next;
    },
  };
}

/** Points for the payment that is being put together: `choose` applies them once they are worth something and allowed. */
export function useHousingPayWithPoints() {
  const dispatch = useAppDispatch();
  const form = usePaymentForm();
  const { handleConvert, ...custom } = useCustomPoints(convertCentsToDollar(form.paymentAmountInCents));
  const apply = (points: number, cashValue: number) =>
    dispatch(pointsApplied({ points: asPoints(points), cashValue: asDollars(cashValue) }));

  return {
    points: form.payWithPoints,
    pointsValueInCents: form.payWithPointsAmountInCents,
    availablePoints: custom.availablePoints,
    error: custom.error,
    /** Resolves to whether the payment has them now; to nothing when a newer choice has taken their place. */
    async choose(points: number): Promise<boolean | undefined> {
      const chosen = await handleConvert(points);
      if (chosen && !chosen.error) apply(points, chosen.cashValue);
      return chosen && !chosen.error;
    },
    remove: () => apply(0, 0),
  };
}

/**
 * Points that were spent elsewhere since the review opened can't pay here: the payment takes what is left, and the member
 * is told. While it runs, the balance goes down because of the payment itself.
 */
export function useLimitToAvailablePoints(isPaying: boolean) {
  const availablePoints = useAvailablePoints();
  const { points, choose, remove } = useHousingPayWithPoints();
  const isOver = !isPaying && availablePoints !== undefined && points > availablePoints;
  const lower = useEffectEvent(async (left: number) => {
    if (left < MIN_POINTS || (await choose(left)) === false) remove();
    showToast({ type: 'warning', title: `You have ${formatNumber(left)} points left, so we’ve updated this payment.` });
  });
  useEffect(() => {
    if (isOver) void lower(availablePoints);
  }, [isOver, availablePoints]);
}
