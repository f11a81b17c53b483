import { useKeptChoice } from '@core/features/store/form-drafts';
import { type DollarAmount, type Dollars, type Points, ZERO_DOLLARS, ZERO_POINTS } from '@core/services/format/money';
import { hasSameContent } from '@core/services/submission/content';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { CheckoutBookingTypes, TravelCreditType } from '@travel/bookings/types';
import { createContext, type ReactNode, use, useState } from 'react';
import { type TravelCreditsRequest, useGetTravelCreditsQuery } from './requests';
import {
  getCreditIdentity,
  getCreditKey,
  isExclusiveCreditLocked,
  selectEnabledCredits,
  sumCredits,
  withReservedZelkCash,
} from './rules';
import type { EnabledCreditsMap, TravelCredit } from './types';

const NO_CREDITS: TravelCredit[] = [];
const NO_POINTS = { enabledPoints: ZERO_POINTS, enabledPointsInDollars: ZERO_DOLLARS };

interface Options {
  /** The credits load once this is false. */
  skip?: boolean;
  /** The `creditInstanceId` of a free flight, which is on until the member switches it off. */
  initialCreditId?: string;
  /** The trip, or the booking that is being changed. What the member chose for it stays while they look at other offers. */
  purchaseId?: string;
  /** What else the order takes of the member's Zelk Cash. */
  reservedZelkCash?: DollarAmount;
}

/**
 * The credits for a booking. Those of its former quote or price hold until the new one's have been read: a check at the press
 * or another car would otherwise take them off the page for a moment, and name a total without them.
 */
function useOfferedCredits(request: TravelCreditsRequest, skip: boolean) {
  const { currentData, ...query } = useGetTravelCreditsQuery(request, { skip });
  const terms = { ...request, quoteId: undefined, bookingAmount: undefined };
  const [latest, setLatest] = useState({ terms, offered: currentData });
  if (currentData && currentData !== latest.offered) setLatest({ terms, offered: currentData });
  const isRenewed = query.isFetching && hasSameContent(terms, latest.terms);
  return { ...query, offered: currentData ?? (isRenewed ? latest.offered : undefined) };
}

/** The credits that a checkout offers, and what the member chose to use of them and of their points. */
export function useTravelCredits({
  skip = true,
  initialCreditId,
  purchaseId,
  reservedZelkCash = 0,
  ...request
}: TravelCreditsRequest & Options) {
  const { offered, isLoading, isFetching, isError, refetch } = useOfferedCredits(request, skip);
  const areFirstCreditsLoading = useBriefWait(isLoading);
  const bookingKey = `${request.bookingType}:${purchaseId}`;
  // A credit stays on when some of it is spent elsewhere, which changes its key.
  const switches = useKeptChoice<Readonly<Record<string, boolean>>>(`${bookingKey}:credits`, {});
  const points = useKeptChoice(`${bookingKey}:points`, NO_POINTS);
  const credits = withReservedZelkCash(offered?.credits ?? NO_CREDITS, reservedZelkCash);
  const isChosen = (credit: TravelCredit) => switches.choice[getCreditIdentity(credit)];
  const usesZelkCash = credits.some(
    (credit) => credit.type === TravelCreditType.ZELK_CASH && (credit.amount ?? 0) > 0 && isChosen(credit),
  );
  // The two can't pay together. Zelk Cash may have been chosen for a flight or with a card that takes no free one.
  const isOn = (credit: TravelCredit) =>
    getCreditIdentity(credit) === initialCreditId
      ? !usesZelkCash && (isChosen(credit) ?? true)
      : isChosen(credit) === true;
  const enabledCreditsMap: EnabledCreditsMap = Object.fromEntries(
    credits.map((credit) => [getCreditKey(credit), isOn(credit)]),
  );
  const enabledCredits = selectEnabledCredits(credits, enabledCreditsMap);
  const usesFreeFlight = initialCreditId !== undefined && (switches.choice[initialCreditId] ?? true);
  const usesCredits = usesFreeFlight || Object.values(switches.choice).includes(true);
  const turnOffCredits = () => switches.choose(initialCreditId ? { [initialCreditId]: false } : {});
  return {
    credits,
    isLoading: !skip && isFetching,
    /** Also after a change of the card, which may have others. */
    areCreditsUnknown: !skip && isFetching && !offered,
    /** Not after a change of the card. */
    areFirstCreditsLoading,
    isError,
    /** Undefined unless a credit that is on may be there to pay, and nobody can say. */
    turnOffUnknownCredits: isError && !offered && usesCredits ? turnOffCredits : undefined,
    refetch,
    enabledCreditsMap,
    enabledCredits,
    totalEnabledCredits: sumCredits(enabledCredits),
    /** What the member switched on or off, whatever the credits are worth by now. */
    switched: switches.choice,
    /** What the member chose. `useTravelPayment` tells how many of them the order takes. */
    ...points.choice,
    toggleCredit: (credit: TravelCredit) =>
      switches.choose({ ...switches.choice, [getCreditIdentity(credit)]: !isOn(credit) }),
    setEnabledPoints: (enabledPoints: Points, enabledPointsInDollars: Dollars) =>
      points.choose({ enabledPoints, enabledPointsInDollars }),
    isCreditToggleLocked: (creditKey: string, map: EnabledCreditsMap) =>
      isExclusiveCreditLocked(credits, creditKey, map, offered?.exclusiveCreditLimit),
  };
}

export type TravelCreditsValue = ReturnType<typeof useTravelCredits>;

const TravelCreditsContext = createContext<TravelCreditsValue | null>(null);

interface Props extends TravelCreditsRequest, Options {
  children: ReactNode;
}

/** Only what the booking type's credits depend on, so that nothing else loads them again. */
function getCreditsRequest(props: TravelCreditsRequest): TravelCreditsRequest {
  const { bookingType, cardId, postPaid, quoteId, oldBookingQuoteId, bookingAmount, passengers, bookingId } = props;
  switch (bookingType) {
    case CheckoutBookingTypes.HOTEL:
      return { bookingType, cardId, postPaid, quoteId, oldBookingQuoteId };
    case CheckoutBookingTypes.BLADE:
      return { bookingType, cardId, bookingAmount, passengers, bookingId };
    case CheckoutBookingTypes.BLACKLANE:
      return { bookingType, cardId, bookingAmount };
    default:
      return { bookingType, cardId };
  }
}

export function TravelCreditsProvider({ children, ...props }: Props) {
  const { skip, initialCreditId, purchaseId, reservedZelkCash } = props;
  const options = { skip, initialCreditId, purchaseId, reservedZelkCash };
  return (
    <TravelCreditsContext value={useTravelCredits({ ...getCreditsRequest(props), ...options })}>
      {children}
    </TravelCreditsContext>
  );
}

export function useTravelCreditsContext(): TravelCreditsValue {
  const value = use(TravelCreditsContext);
  if (!value) throw new Error('useTravelCreditsContext must be used within a TravelCreditsProvider');
  return value;
}
