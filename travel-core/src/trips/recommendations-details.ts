/** What cards and details show of a recommended flight or hotel. */
import { asDollars, type Dollars } from '@core/services/format/money';
import { formatNumber, getCountryName, toCurrencyString } from '@core/services/format/shared-formatters';
import { pluralizeUnit } from '@core/services/text/words';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { getCostNumber, isInDollars } from '../amounts';
import { formatTravelTime } from '../dates';
import { getAllOverallCabinClasses } from '../flights/cabins';
import { getDayBoundariesCrossedForFlight, getNumStopsText, getStringFromDuration } from '../flights/slice-texts';
import { formatSliceData } from '../flights/slices';
import type { FlightOffer, FlightOwner, Slice } from '../flights/types';
import { getBedsText } from '../hotels/labels';
import { getNightlyRateFromTotal } from '../hotels/rates';
import { formatHotelAddress, getFormattedCheckInAndOuts, getNumberOfNights } from '../hotels/stays';
import type { Hotel, HotelBookingRecord, HotelRate, HotelRoom } from '../hotels/types';
import { travelStrings } from '../texts/travel';
import type { FlightRecommendation, HotelRecommendation } from './recommendations';
import type { FlightSliceDisplay } from './rules';
import type { TripFlightBooking } from './types';

/** The offer's total in US dollars; undefined without a price, or for a foreign one without an exchange rate. */
export function getOfferTotalInUsd({
  totalAmount,
  totalCurrency,
  fxRateToUSD,
}: Partial<Pick<FlightOffer, 'totalAmount' | 'totalCurrency' | 'fxRateToUSD'>>): Dollars | undefined {
  if (totalAmount === undefined || (!isInDollars(totalCurrency) && fxRateToUSD === undefined)) return undefined;
  return asDollars(getCostNumber(totalAmount) * (fxRateToUSD ?? 1));
}

/** The price in whole units: in US dollars, or as the offer states it when it can't be converted. Empty when unknown. */
function formatOfferPrice(offer: FlightOffer, divisor = 1): string {
  if (offer.totalAmount === undefined) return '';
  const dollars = getOfferTotalInUsd(offer);
  if (dollars !== undefined) return toCurrencyString(dollars / divisor, { round: true });
  const { totalAmount, totalCurrency } = offer;
  return toCurrencyString(getCostNumber(totalAmount) / divisor, { currency: totalCurrency, round: true });
}

const formatPointsAlternative = (points: number) => `or ${formatNumber(points)} pts`;

/** A booked leg knows its flight and its arrival day; a recommended one may not. */
export interface RecommendedSliceDisplay
  extends Omit<FlightSliceDisplay, 'flightNumber' | 'dayBoundaryIndicator' | 'marketingCabinClass'> {
  flightNumber?: string;
  marketingCabinClass?: string;
  dayBoundaryIndicator: number | null;
}

export function getFlightRecSliceDetails(
  slice: Slice | undefined,
  owner: Partial<FlightOwner> | null | undefined,
): RecommendedSliceDisplay {
  const formatted = slice?.segments.length ? formatSliceData(slice) : undefined;
  const first = formatted?.segments[0];
  const { departure, arrival } = formatted?.times ?? {};
  const airlineName = owner?.name ?? '';
  const stopsText = formatted ? getNumStopsText({ slice: formatted }) : '';
  const durationText = formatted ? getStringFromDuration(formatted.duration) : '';
  const carrierCode = first?.marketingCarrier?.iataCode;
  const number = first?.marketingCarrierFlightNumber;
  return {
    airlineName,
    stopsText,
    durationText,
    departureTime: formatTravelTime(departure, 'h:mm A'),
    arrivalTime: formatTravelTime(arrival, 'h:mm A'),
    departureDay: formatTravelTime(departure, 'ddd, MMM D'),
    arrivalDay: formatTravelTime(arrival, 'ddd, MMM D'),
    originCityName: slice?.origin?.cityName ?? '',
    destinationCityName: slice?.destination?.cityName ?? '',
    originAirportName: slice?.origin?.iataCode ?? '',
    destinationAirportName: slice?.destination?.iataCode ?? '',
    airlineLogo: owner?.logoSymbolUrl ?? '',
    subDetails: [airlineName, stopsText, durationText].filter(Boolean).join(' • '),
    dayBoundaryIndicator: formatted ? getDayBoundariesCrossedForFlight(formatted) : null,
    flightNumber: carrierCode && number ? `${carrierCode} ${number}` : undefined,
    marketingCabinClass: first?.passengers?.[0]?.cabinClassMarketingName || undefined,
  };
}

export function getFlightRecDetails(offer: FlightOffer) {
  const slices: Slice[] = offer.slices ?? [];
  const [outbound, inbound] = slices;
  const [cabinClass, marketingCabinClass] = getAllOverallCabinClasses(slices);
  const passengerCount = offer.passengers?.length || outbound?.segments[0]?.passengers?.length || 0;
  const costCash = formatOfferPrice(offer);
  return {
    outboundDetails: outbound && getFlightRecSliceDetails(outbound, offer.owner),
    inboundDetails: inbound && getFlightRecSliceDetails(inbound, offer.owner),
    cabinClass,
    marketingCabinClass,
    costCash,
    costText: offer.totalPointsRequired ? formatPointsAlternative(offer.totalPointsRequired) : '',
    passengerCount,
    perPassengerCostText:
      passengerCount > 0 && costCash
        ? `${formatOfferPrice(offer, passengerCount)} ${travelStrings.PER_PASSENGER}`
        : costCash,
    cabinAndSeatsText: [marketingCabinClass, passengerCount > 0 && travelStrings.SEATS_COUNT(passengerCount)]
      .filter(Boolean)
      .join(' · '),
    flightType: slices.length > 1 ? travelStrings.ROUND_TRIP : travelStrings.ONE_WAY,
    passengerWithCountText: pluralizeUnit({
      count: passengerCount,
      singularUnitName: 'person',
      pluralUnitName: 'people',
      showCount: true,
    }),
  };
}

/** "$210 per night"; null for a stay without nights. */
export function formatPricePerNight(total: number, nights: number): string | null {
  if (nights <= 0) return null;
  return `${toCurrencyString(getNightlyRateFromTotal(total, nights), { round: true })} ${travelStrings.PER_NIGHT}`;
}

const joinParts = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(', ');

export function getHotelRecDetails(
  hotel: Hotel,
  room: HotelRoom | undefined,
  rate: HotelRate | undefined,
  checkInDate: CalendarDate | string,
  checkOutDate: CalendarDate | string,
) {
  const { address, images, name, rating, isDvra } = hotel;
  const { usdAmounts, points } = rate?.priceDetails ?? { usdAmounts: {}, points: undefined };
  const { total } = usdAmounts;
  // A rate can come without its total, which isn't a stay for $0.
  const totalCost = total === undefined ? '' : toCurrencyString(total, { round: true });
  const { timelineText, minimalTimelineText } = getFormattedCheckInAndOuts(checkInDate, checkOutDate);
  const city = address?.city?.trim();
  return {
    timelineText,
    minimalTimelineText,
    hotelAddress: formatHotelAddress(address, true),
    hotelName: name,
    hotelImage: images?.[0]?.url ?? '',
    hotelRating: rating ?? 1,
    isDvra,
    roomName: room?.name ?? '',
    roomImage: room?.images?.[0]?.url ?? '',
    bedText: getBedsText(room?.bedTypes),
    totalCost,
    totalCostText: totalCost && `${totalCost} total`,
    totalCostPublic: toCurrencyString(usdAmounts.totalPublic ?? 0, { round: true }),
    showStrikethrough: Boolean(usdAmounts.totalPublic),
    // Not every rate has a price in points, which isn't a stay for none.
    costText: points ? formatPointsAlternative(points) : '',
    location: joinParts(city, address?.countryCode),
    locationLongCountryName: joinParts(city, getCountryName(address?.countryCode, false)),
    perNightPriceText: total ? formatPricePerNight(total, getNumberOfNights(checkInDate, checkOutDate)) : null,
  };
}

/** A recommended flight as a booking that is still open, for rows and timelines of bookings. */
export function flightRecommendationToBookingSummary({ id, offerDetails }: FlightRecommendation): TripFlightBooking {
  return {
    id,
    status: 'PENDING',
    bookingReference: '',
    owner: offerDetails.owner,
    slices: offerDetails.slices.map(({ origin, destination, segments }) => ({
      origin: origin.iataCode,
      destination: destination.iataCode,
      originCityName: origin.cityName,
      destinationCityName: destination.cityName,
      segments: segments.map((segment) => ({
        id: segment.id,
        origin: segment.origin,
        destination: segment.destination,
        duration: segment.duration,
        departureTime: segment.departingAt,
        arrivalTime: segment.arrivingAt,
        marketingCarrier: segment.marketingCarrier?.name ?? '',
        airlineCode: segment.marketingCarrier?.iataCode,
        flightNumber: segment.marketingCarrierFlightNumber,
        cabinClass: segment.passengers?.[0]?.cabinClass,
      })),
    })),
  };
}

export interface HotelBookingSummary extends HotelBookingRecord {
  id: number;
  roomName?: string;
  bedDescription?: string;
}

/** A recommended hotel as a booking that is still open. */
export function hotelRecommendationToBookingSummary({ id, quoteDetails }: HotelRecommendation): HotelBookingSummary {
  const { quoteId, stayDetails, hotelDetails } = quoteDetails;
  const { name, isDvra, address, images, rating, checkInTime, checkOutTime, rooms } = hotelDetails;
  const room = rooms?.[0];
  return {
    id: Number(id),
    quoteId,
    status: 'PENDING',
    checkInDate: stayDetails.checkInDate as CalendarDate,
    checkOutDate: stayDetails.checkOutDate as CalendarDate,
    checkInTime,
    checkOutTime,
    hotelName: name,
    isDvra,
    address,
    images,
    rating,
    roomName: room?.name,
    bedDescription: room && getBedsText(room.bedTypes),
  };
}
