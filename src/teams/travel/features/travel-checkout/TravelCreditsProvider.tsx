import { asDollars, type Dollars, type Points, ZERO_POINTS } from '@core/services/format/money';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { createContext, type ReactNode, use, useState } from 'react';
import { type TravelCreditsRequest, useGetTravelCreditsQuery } from './requests';
import { getCreditIdentity, getCreditKey, isExclusiveCreditLocked, selectEnabledCredits, sumCredits } from './rules';
import type { EnabledCreditsMap, TravelCredit } from './types';

const NO_CREDITS: TravelCredit[] = [];

interface Options {
  /** The credits load once this is false. */
  skip?: boolean;
  /** The `creditInstanceId` of a credit that is on until the member switches it off. */
  initialCreditId?: string;
}

/** The credits that a checkout offers, and what the member chose to use of them and of their points. */
export function useTravelCredits({ skip = true, initialCreditId, ...request }: TravelCreditsRequest & Options) {
  const { currentData, isFetching, isError, refetch } = useGetTravelCreditsQuery(request, { skip });
  // A credit stays on when some of it is spent elsewhere, which changes its key.
  const [switchedOn, setSwitchedOn] = useState<Readonly<Record<string, boolean>>>(
    initialCreditId ? { [initialCreditId]: true } : {},
  );
  const [points, setPoints] = useState({ enabledPoints: ZERO_POINTS, enabledPointsInDollars: asDollars(0) });
  const credits = currentData?.credits ?? NO_CREDITS;
  const enabledCreditsMap: EnabledCreditsMap = Object.fromEntries(
    credits.map((credit) => [getCreditKey(credit), switchedOn[getCreditIdentity(credit)] === true]),
  );
  const enabledCredits = selectEnabledCredits(credits, enabledCreditsMap);
  return {
    credits,
    isLoading: !skip && isFetching,
    isError,
    refetch,
    enabledCreditsMap,
    enabledCredits,
    totalEnabledCredits: sumCredits(enabledCredits),
    ...points,
    toggleCredit(credit: TravelCredit) {
      const identity = getCreditIdentity(credit);
      setSwitchedOn((current) => ({ ...current, [identity]: !current[identity] }));
    },
    setEnabledPoints: (enabledPoints: Points, enabledPointsInDollars: Dollars) =>
      setPoints({ enabledPoints, enabledPointsInDollars }),
    isCreditToggleLocked: (creditKey: string, map: EnabledCreditsMap) =>
      isExclusiveCreditLocked(credits, creditKey, map, currentData?.exclusiveCreditLimit),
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

export function TravelCreditsProvider({ children, skip, initialCreditId, ...props }: Props) {
  return (
    <TravelCreditsContext value={useTravelCredits({ ...getCreditsRequest(props), skip, initialCreditId })}>
      {children}
    </TravelCreditsContext>
  );
}

export function useTravelCreditsContext(): TravelCreditsValue {
  const value = use(TravelCreditsContext);
  if (!value) throw new Error('useTravelCreditsContext must be used within a TravelCreditsProvider');
  return value;
}
