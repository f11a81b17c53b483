import { formatCredit, selectDiningCredits, selectUserCreditsError } from '@core/features/checkout/credits';
import {
  checkoutSelector,
  dollarsToPointsSelector,
  setShouldApplyPoints,
  setUserDefinedPointsToApply,
  shouldApplyPointsSelector,
  userDefinedPointsToApplySelector,
  userOverwrittenPointsToDollarsSelector,
} from '@core/features/checkout/state';
import { setAppliedCredits, setAppliedPoints } from '@core/features/dining/state';
import { convertDollarsToPoints, convertPointsToDollars } from '@core/features/loyalty/conversion';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { getMiniumPointsForSelector } from '@core/features/points-to-cash/rules';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { getUserCredits } from '@core/features/user-credits/requests';
import type { UserCredit } from '@core/features/user-credits/types';
import { wholeDigits } from '@core/services/format/decimals';
import { asDollars, asPoints, type Dollars, type Points, ZERO_DOLLARS, ZERO_POINTS } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { hasSameContent } from '@core/services/submission/content';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

const useCase = ConvertPointsUseCase.MOBILE_DINING_CHECKOUT;
const MINIMUM = getMiniumPointsForSelector(useCase);
const TYPING_PAUSE_MS = 250;
const WORTH_TOO_MUCH = 'These points are worth more than your remaining total.';
const VALUE_UNKNOWN = 'We couldn’t calculate the value of these points. Please try again.';

export interface PointsAndCreditInput {
  /** The restaurant's check. */
  checkAmount: Dollars;
  /** Credit that the check already has. */
  appliedCredit?: Dollars;
  /** Points that pay for it now. */
  appliedPoints?: Points;
  /** The entry is over. */
  onDone: () => void;
  onPointsValue: (value: Dollars) => void;
  onCredit: (credit: UserCredit | undefined) => void;
}

/** Credits and points toward a restaurant's check. */
export function usePointsAndCreditSheet(input: PointsAndCreditInput) {
  const {
    checkAmount,
    appliedCredit = ZERO_DOLLARS,
    appliedPoints = ZERO_POINTS,
    onDone,
    onPointsValue,
    onCredit,
  } = input;
  const dispatch = useAppDispatch();
  const credits = useSelector(selectDiningCredits);
  const haveCreditsFailed = useSelector(selectUserCreditsError) && credits.length === 0;
  const { loyaltyUser, availablePoints, hasLoyaltyUserBasicError, refetch } = useLoyaltyUser();
  const balance = loyaltyUser && availablePoints;
  const shouldApplyPoints = useSelector(shouldApplyPointsSelector);
  const typedPoints = useSelector(userDefinedPointsToApplySelector);
  const typedValue = useSelector(userOverwrittenPointsToDollarsSelector);
  const pointsForRest = useSelector(dollarsToPointsSelector);
  const isRestAsked = useSelector(checkoutSelector).dollarsToPoints.loading;
  // Until the member picks or takes away a credit, the one already applied stays.
  const [choice, setChoice] = useState<{ credit?: UserCredit }>();
  const [error, setError] = useState<string>();
  const [isApplying, setIsApplying] = useState(false);

  // Two credits may read the same. The list may also have been read again since.
  const pickedCredit = choice
    ? (credits.find((credit) => credit === choice.credit) ??
      credits.find((credit) => hasSameContent(credit, choice.credit)))
    : credits.find(({ value }) => value === appliedCredit);
  const creditValue = choice ? asDollars(pickedCredit?.value ?? 0) : appliedCredit;
  const rest = asDollars(Math.max(0, checkAmount - creditValue));
  // Until the answer is there, more points than the rest takes could slip through.
  const canApply = !(shouldApplyPoints && (isRestAsked || balance === undefined));
  const mostPoints = asPoints(Math.min(balance ?? 0, pointsForRest ?? Number.POSITIVE_INFINITY));

  const tooFewPoints =
    balance !== undefined && mostPoints < MINIMUM
      ? `You need at least ${MINIMUM} points, and can use only ${formatNumber(mostPoints)} here.`
      : undefined;

  // The entry begins with what the check already has, not with what was typed and never applied.
  useEffect(() => {
    dispatch(setUserDefinedPointsToApply(appliedPoints));
    dispatch(setShouldApplyPoints(appliedPoints > 0));
  }, [dispatch]);

  useLoad(true, () => dispatch(getUserCredits()));
  useLoad(shouldApplyPoints && rest, () => dispatch(convertDollarsToPoints({ dollarAmount: rest, useCase })));

  useEffect(() => {
    if (typedPoints <= 0) return;
    const ask = () => void dispatch(convertPointsToDollars({ pointAmount: typedPoints, useCase }));
    const timer = setTimeout(ask, TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [dispatch, typedPoints]);

  function findFault(): string | undefined {
    if (!shouldApplyPoints) return undefined;
    if (typedPoints < MINIMUM) {
      return `The minimum point redemption amount is ${MINIMUM}, which is higher than what you entered.`;
    }
    if (typedPoints <= mostPoints) return undefined;
    return tooFewPoints ?? `You can use up to ${formatNumber(mostPoints)} points here.`;
  }

  async function valuePoints(): Promise<Dollars> {
    if (!shouldApplyPoints) return ZERO_DOLLARS;
    if (typedValue !== undefined) return typedValue;
    const answer = await dispatch(convertPointsToDollars({ pointAmount: typedPoints, useCase })).unwrap();
    return asDollars(answer.pointsValue ?? 0);
  }

  /** Tells whether the entry is over. */
  async function apply(): Promise<boolean> {
    const fault = findFault();
    setError(fault);
    if (fault || isApplying || !canApply) return false;
    setIsApplying(true);
    try {
      const pointsValue = await valuePoints();
      // How many points the rest takes may never have been answered.
      if (pointsForRest === undefined && pointsValue > rest) {
        setError(WORTH_TOO_MUCH);
        return false;
      }
      dispatch(setAppliedCredits(creditValue));
      dispatch(setAppliedPoints(shouldApplyPoints ? typedPoints : ZERO_POINTS));
      onDone();
      onPointsValue(pointsValue);
      // A credit that was applied earlier may have left the list.
      onCredit(pickedCredit ?? formatCredit(creditValue));
      return true;
    } catch {
      setError(VALUE_UNKNOWN);
      return false;
    } finally {
      setIsApplying(false);
    }
  }

  return {
    credits,
    /** Asks for them again. Undefined unless nobody can say which there are. */
    retryCredits: haveCreditsFailed ? () => dispatch(getUserCredits()) : undefined,
    pickedCredit,
    /** Nothing takes the credit away. */
    pickCredit: (credit: UserCredit | undefined) => {
      // Fewer or more points may fit now.
      setError(undefined);
      setChoice({ credit });
    },
    /** What the card and Zelk Cash still have to pay. */
    due: asDollars(Math.max(0, rest - (shouldApplyPoints ? (typedValue ?? 0) : 0))),
    /** Nothing while it isn't known. */
    balance,
    /** Asks for it again. Undefined unless it couldn't be read. */
    retryBalance: hasLoyaltyUserBasicError ? refetch : undefined,
    mostPoints,
    /** Why no number of points can be used. */
    tooFewPoints,
    shouldApplyPoints,
    togglePoints: () => {
      setError(undefined);
      dispatch(setShouldApplyPoints(!shouldApplyPoints));
    },
    typePoints: (text: string) => {
      setError(undefined);
      dispatch(setUserDefinedPointsToApply(asPoints(Number(wholeDigits(text)))));
    },
    typedPoints,
    typedValue,
    error,
    isApplying,
    canApply,
    apply,
  };
}
