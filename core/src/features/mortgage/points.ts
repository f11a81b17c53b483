/*
 * Converts between points and dollars for an additional principal payment, checks the amounts
 * entered and picks the text of the points block. Conversions all go through `calculatePoints`,
 * which asks the service. The two thunks built on it hide a failure behind a zero, while
 * `usePointConversion` exposes it, so that a payment isn't made on a false $0. The remaining
 * functions are pure and work on numbers that the caller already holds.
 */
import { useAppDispatch } from '@core/features/store/hooks';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { asPoints, type Dollars, type Points, ZERO_DOLLARS, ZERO_POINTS } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import * as s from '@core/services/network/schema';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { baseQuery } from '@core/services-query/base-query';
import { Svc } from '@core/services-query/svc';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { sumDollars } from './amounts';

/**
 * The messages below write out 1,000 by hand, and `MIN_POINTS_DOLLARS` is the worth of this
 * number, so a change has to reach all of them.
 */
export const MIN_POINTS_AMOUNT = 1000;
/** What the minimum redemption is worth. */
const MIN_POINTS_DOLLARS = 5.5;

export const PAY_WITH_POINTS_SHEET_MESSAGES = {
  principalOnlyDisclaimer: 'Points can only be applied towards additional principal',
  principalOnlySheetTitle: 'Make a principal-only payment using points',
  principalOnlySheetBody:
    'You have the freedom and flexibility to use your earned Zelk points to help pay down your principal payment by making a principal-only payment. This will lower your loan balance and help you save on interest over time.',
} as const;

/**
 * Both sides of one conversion, whichever of them was asked about.
 */
export interface PointsConversion {
  pointsUsed: Points;
  pointsValue: Dollars;
}

/**
 * Types the value that `rejectWithValue` carries, so callers get the error's details and not a
 * bare message.
 */
const createAction = createAsyncThunk.withTypes<{ extra: ThunkExtra; rejectValue: ZelkErrorDetails }>();

export const calculatePoints = createAction(
  'payment-svc/convertPointsToCash',
  async ({ pointAmount, dollarAmount }: { pointAmount?: Points; dollarAmount?: Dollars }, api) => {
    // Zero counts as nothing to convert and is answered without a request.
    if (!pointAmount && !dollarAmount) return { pointsUsed: ZERO_POINTS, pointsValue: ZERO_DOLLARS };
    // The query function is called directly, not through an endpoint, so the endpoint name and
    // type that it expects are added by hand and the answer isn't cached.
    const { data, error } = await baseQuery(
      {
        method: 'get',
        url: '/payment/rent/points',
        auth: true,
        params: { ...(dollarAmount ? { dollarAmount } : {}), ...(pointAmount ? { pointAmount } : {}) },
        schema: s.object<PointsConversion>({ pointsUsed: s.number, pointsValue: s.number }),
        svc: Svc.Payment,
      },
      { ...api, endpoint: 'calculatePoints', type: 'query' },
      {},
    );
    // Rejecting with the details lets `unwrap` throw them and `fulfilled.match` tell success from
    // failure.
    return error ? api.rejectWithValue(error) : (data as PointsConversion);
  },
);

/** A failure reads as $0, so this is for hints only. A payment uses `usePointConversion`. */
export const convertPointsToCash = createAction(
  'convertPointsToCash',
  async ({ pointAmount }: { pointAmount?: Points }, { dispatch }): Promise<Dollars> => {
    // A dispatched thunk resolves even when it fails, so the outcome has to be tested before the
    // payload is read.
    const result = await dispatch(calculatePoints({ pointAmount }));
    return calculatePoints.fulfilled.match(result) ? result.payload.pointsValue : ZERO_DOLLARS;
  },
);

/** A failure reads as 0 points. */
export const convertCashToPoints = createAction(
  'convertCashToPoints',
  async ({ dollarAmount }: { dollarAmount?: Dollars }, { dispatch }): Promise<Points> => {
    const result = await dispatch(calculatePoints({ dollarAmount }));
    return calculatePoints.fulfilled.match(result) ? result.payload.pointsUsed : ZERO_POINTS;
  },
);

/** The cash value of the entry as it stands: $0 while `loading` and after `hasFailed`, never an older entry's. */
export function usePointConversion(points: number, debounceMs = 250) {
  const dispatch = useAppDispatch();
  // A count of 0, below 0 or NaN passes `false` in place of a question. `unwrap` is needed because
  // the dispatched promise would otherwise resolve on a failure and `error` would stay empty.
  const { answer, error, isAsking, retry } = useLatestAnswer(
    points > 0 && { points },
    (question) => dispatch(calculatePoints({ pointAmount: asPoints(question.points) })).unwrap(),
    { pause: debounceMs },
  );
  return {
    ptCashValue: answer?.pointsValue ?? ZERO_DOLLARS,
    loading: isAsking,
    hasFailed: error !== undefined,
    retry,
  };
}

export interface AmountCheck {
  isValid: boolean;
  errorMessage?: string;
}

const invalid = (errorMessage: string): AmountCheck => ({ isValid: false, errorMessage });

export function validatePointAmount(points: number, availablePoints: number, minimum = MIN_POINTS_AMOUNT): AmountCheck {
  // NaN fails every comparison, so without this line it would pass both checks below and count as
  // valid.
  if (!Number.isFinite(points)) return invalid('Please enter a valid point amount');
  // Checked before the balance: 500 points entered with 300 available reports the minimum. Both
  // limits are inclusive, so 1,000 of 1,000 points is valid.
  if (points < minimum) return invalid(`Minimum points payment is ${formatNumber(minimum)} points`);
  if (points > availablePoints) return invalid(`You have ${formatNumber(availablePoints)} points available`);
  return { isValid: true };
}

/**
 * A credit equal to the additional principal is still valid.
 */
export const validateCreditAmount = (credit: number, additionalPrincipal: number, label = 'Mortgage credit') =>
  credit > additionalPrincipal ? invalid(`${label} cannot exceed your additional principal amount`) : { isValid: true };

/**
 * With a payment of $50 and a credit of $80, the net is $0 and the applied credit below is $50,
 * never the whole $80. With a credit of $20 they are $30 and $20.
 */
export const calculateNetAmount = (amount: number, credit: number) => Math.max(0, sumDollars(amount, -credit));
export const calculateAppliedCredit = (amount: number, credit: number) => Math.min(amount, credit);

/**
 * $5.50 itself counts as too small; $5.51 doesn't.
 */
export const isTooSmallForPoints = (additionalPrincipal: number) => additionalPrincipal <= MIN_POINTS_DOLLARS;

interface PointsBlockState {
  loading?: boolean;
  additionalPrincipalAmount?: number;
  notEnoughPts?: boolean;
  enabled?: boolean;
  payWithPointsCashValue?: number;
  loadingCashValue?: boolean;
}

/**
 * The first state that fits wins, so the order matters: loading hides everything else, and too few
 * points hides any text about amounts.
 */
export function mortgagePayWithPointsMessages(state: PointsBlockState): { title: string; description: string } {
  const { additionalPrincipalAmount: principal = 0, payWithPointsCashValue: cashValue, enabled } = state;
  const titled = (description: string) => ({ title: 'Pay down your principal with points', description });
  if (state.loading) return { title: 'Loading...', description: 'Loading...' };
  if (state.notEnoughPts) {
    return titled('Use points towards your additional principal balance when you have at least 1,000 points');
  }
  if (state.loadingCashValue) return titled('Loading...');
  // Applies from one cent up to $5.50, and only while points are switched off. Without the lower
  // bound, an amount of 0 would be told to increase instead of being asked for.
  if (!enabled && principal >= 0.01 && isTooSmallForPoints(principal)) {
    return titled('Redemptions start at 1,000 points. Increase your amount to use points.');
  }
  if (!enabled && principal) {
    return titled(`Use your points towards your ${toCurrencyString(principal)} additional principal balance`);
  }
  // The title is empty here, so a caller has to cope with a block that has only a description.
  if (enabled && cashValue) {
    return { title: '', description: `${toCurrencyString(cashValue)} applied to your additional principal balance` };
  }
  // Reached without an additional principal, and also when points are on but have no cash value
  // yet.
  return titled('Add an additional principal amount to use your points');
}
