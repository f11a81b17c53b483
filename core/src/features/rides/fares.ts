import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { skipToken } from '@reduxjs/toolkit/query';
import { toRideLocation } from './places';
import {
  type RideShareOfferArgs,
  useGetBlacklaneFareEstimatesPublicQuery,
  useGetBlacklaneFareEstimatesQuery,
  useGetLyftConciergeFareEstimatesPublicQuery,
  useGetLyftConciergeFareEstimatesQuery,
  useGetRideShareOfferPublicQuery,
  useGetRideShareOfferPublicWebProxyQuery,
  useGetRideShareOfferQuery,
} from './requests';
import { BLACKLANE_RIDE_ORDER, LYFT_RIDE_ORDER } from './ride-types';
import type {
  BlacklaneFareEstimate,
  BlacklaneVehicleTypeEnum,
  LyftFareEstimate,
  LyftRideTypeEnum,
  RidePlace,
} from './types';

export const FARE_POLLING_MS = 45_000;

interface Access {
  isAuthenticated?: boolean;
  /** Also stops the polling: set it while the form is out of sight. */
  skip?: boolean;
}

interface Query<Answer> {
  isUninitialized: boolean;
  isLoading: boolean;
  isFetching: boolean;
  isError: boolean;
  error?: unknown;
  /** Of the present arguments: the price of another trip must never show. */
  currentData?: Answer;
  refetch: () => unknown;
}

export interface FareEstimatesResult<Fare> {
  isUninitialized: boolean;
  isFetching: boolean;
  /** No car is there yet. What stands below would be pushed away by them. */
  isLoading: boolean;
  isError: boolean;
  error?: ZelkErrorDetails;
  data: { fareEstimates: Fare[] };
  refetch: () => unknown;
}

/** One fare for each ride type, the later of two, in the partner's order. */
export function orderFares<RideType extends string, Fare extends { rideType: RideType }>(
  fares: readonly Fare[] = [],
  order: readonly RideType[],
  only: readonly RideType[] = [],
): Fare[] {
  const byType = new Map(fares.map((fare) => [fare.rideType, fare]));
  return order
    .filter((rideType) => only.length === 0 || only.includes(rideType))
    .flatMap((rideType) => byType.get(rideType) ?? []);
}

const toResult = <Fare>({ error, ...query }: Query<unknown>, fareEstimates: Fare[]): FareEstimatesResult<Fare> => ({
  isUninitialized: query.isUninitialized,
  isFetching: query.isFetching,
  isLoading: query.isFetching && fareEstimates.length === 0,
  isError: query.isError,
  error: error ? format(error) : undefined,
  data: { fareEstimates },
  refetch: query.refetch,
});

const polling = (isActive: boolean) => ({
  pollingInterval: isActive ? FARE_POLLING_MS : 0,
  /** In the background. Whoever comes back would press on a price that has expired. */
  skipPollingIfUnfocused: true,
  refetchOnFocus: true,
});

export interface LyftFareRequest {
  origin?: RidePlace | null;
  destination?: RidePlace | null;
  pickupTimeMs?: number | null;
  rideshareOfferCode?: string;
}

/** Fares are asked for again as long as both places are set. */
export function useAuthAwareLyftFareEstimate(
  { origin, destination, pickupTimeMs, rideshareOfferCode }: LyftFareRequest,
  { isAuthenticated = false, skip = false, only }: Access & { only?: LyftRideTypeEnum[] },
): FareEstimatesResult<LyftFareEstimate> {
  const args =
    !skip && origin && destination
      ? {
          startLatitude: origin.lat,
          startLongitude: origin.lng,
          endLatitude: destination.lat,
          endLongitude: destination.lng,
          ...(pickupTimeMs && { pickupTimeMs }),
          ...(rideshareOfferCode && { rideshareOfferCode }),
        }
      : skipToken;
  const isActive = args !== skipToken;
  const member = useGetLyftConciergeFareEstimatesQuery(
    isAuthenticated ? args : skipToken,
    polling(isActive && isAuthenticated),
  );
  const guest = useGetLyftConciergeFareEstimatesPublicQuery(
    isAuthenticated ? skipToken : args,
    polling(isActive && !isAuthenticated),
  );
  const query = isAuthenticated ? member : guest;
  return toResult(query, orderFares(query.currentData?.fareEstimates, LYFT_RIDE_ORDER, only));
}

export interface BlacklaneFareRequest extends Omit<LyftFareRequest, 'pickupTimeMs'> {
  scheduledPickupTime?: string | null;
  pickupTimezone: string;
}

export function useAuthAwareBlacklaneFareEstimate(
  { origin, destination, scheduledPickupTime, pickupTimezone, rideshareOfferCode }: BlacklaneFareRequest,
  { isAuthenticated = false, skip = false, only }: Access & { only?: BlacklaneVehicleTypeEnum[] },
): FareEstimatesResult<BlacklaneFareEstimate> {
  const args =
    !skip && origin && destination && scheduledPickupTime
      ? {
          serviceType: 'transfer' as const,
          pickup: toRideLocation(origin),
          dropoff: toRideLocation(destination),
          scheduledPickupTime,
          pickupTimezone,
          ...(rideshareOfferCode && { rideshareOfferCode }),
        }
      : skipToken;
  const isActive = args !== skipToken;
  const member = useGetBlacklaneFareEstimatesQuery(isAuthenticated ? args : skipToken, {
    ...polling(isActive && isAuthenticated),
    refetchOnMountOrArgChange: true,
  });
  const guest = useGetBlacklaneFareEstimatesPublicQuery(isAuthenticated ? skipToken : args, {
    ...polling(isActive && !isAuthenticated),
    refetchOnMountOrArgChange: true,
  });
  const query = isAuthenticated ? member : guest;
  return toResult(query, orderFares(query.currentData?.results, BLACKLANE_RIDE_ORDER, only));
}

/** `withWebProxy`: for a page of the program's website. */
export function useAuthAwareRideShareOffer(
  args: RideShareOfferArgs,
  { isAuthenticated = false, skip = false, withWebProxy = false }: Access & { withWebProxy?: boolean },
) {
  // Merchants move the reservation that an offer is for, and take offers back.
  const options = { refetchOnMountOrArgChange: true, refetchOnFocus: true };
  const askIf = (isWanted: boolean) => (isWanted && !skip ? args : skipToken);
  const member = useGetRideShareOfferQuery(askIf(isAuthenticated), options);
  const guest = useGetRideShareOfferPublicQuery(askIf(!isAuthenticated && !withWebProxy), options);
  const web = useGetRideShareOfferPublicWebProxyQuery(askIf(!isAuthenticated && withWebProxy), options);
  const publicQuery = withWebProxy ? web : guest;
  const { isUninitialized, isLoading, isFetching, isError, error, currentData, refetch } = isAuthenticated
    ? member
    : publicQuery;
  return {
    isUninitialized,
    isLoading,
    isFetching,
    isError,
    error: error ? format(error) : undefined,
    data: currentData,
    refetch,
  };
}
