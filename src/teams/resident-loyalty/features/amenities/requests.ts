import type {
  Amenity,
  AmenityAvailability,
  AmenityReservation,
  BookingRequest,
  TicketOccurrence,
} from '@core/features/amenities/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { EASTERN_TIMEZONE } from '@core/services/time/date-time';
import { sortBy } from '@core/services/utilities/sort-by';
import { removeRecord } from '@core/services-query/edit-on-success';
import { zelkApiSlice } from '@core/services-query/zelk-api';

/** Where the property states no limit. It declines a party that is too large. */
const MOST_GUESTS = 10;

const count = s.optional(s.number);
/** As the service sends them: a time zone may be missing, or unknown to the device. */
type WindowAnswer = Omit<AmenityAvailability, 'timezone'> & { timezone?: string };
type AmenityAnswer = Omit<Amenity, 'timezone' | 'availabilities'> & {
  timezone?: string;
  availabilities: WindowAnswer[];
};

const availabilitySchema = s.object<WindowAnswer>({
  id: s.string,
  timezone: s.dispensable(s.timeZone),
  intervalMinutes: count,
  minAdvanceDays: count,
  maxAdvanceDays: count,
  minBookingIntervals: count,
  maxBookingIntervals: count,
});
const occurrenceSchema = s.object<TicketOccurrence>({
  occurrence: s.object({ occurrenceId: s.string, startsAt: s.dateString, endsAt: s.optional(s.dateString) }),
  ticketOptions: s.withDefault(s.array(s.object({ availability: s.number })), []) as never,
});
const amenityFields = s.object<AmenityAnswer>({
  id: s.string,
  title: s.withDefault(s.string, 'Amenity'),
  shortDescription: s.withDefault(s.string, ''),
  maxGuests: s.withDefault(s.number, MOST_GUESTS),
  metadata: s.withDefault(s.object({}), {}),
  media: s.dispensable(s.object({ imagesAndVideos: s.withDefault(s.list(s.string), []) })),
  timezone: s.dispensable(s.timeZone),
  availabilities: s.withDefault(s.list(availabilitySchema), []),
  // Without one of these, a reserved time would be offered.
  occurrences: s.optional(s.array(occurrenceSchema)),
  taken: s.optional(s.array(s.object({ startsAt: s.dateString, endsAt: s.dateString }))),
});
const amenitySchema: s.Schema<Amenity> = (value, path) => {
  const { availabilities, ...amenity } = amenityFields(value, path);
  const timezone = amenity.timezone ?? availabilities.find((window) => window.timezone)?.timezone ?? EASTERN_TIMEZONE;
  return {
    ...amenity,
    timezone,
    availabilities: availabilities.map((window) => ({ ...window, timezone: window.timezone ?? timezone })),
  };
};
const bookingFields = {
  id: s.string,
  status: s.openEnum('APPROVED', 'PENDING', 'REJECTED', 'CANCELLED'),
  startsAt: s.dateString,
  endsAt: s.dateString,
  experience: amenitySchema,
};
const bookingSchema = s.object<AmenityReservation>(bookingFields);
const bookedSchema = s.receipt<AmenityReservation>(bookingFields);

const sortReservations = (reservations: AmenityReservation[]) =>
  sortBy(reservations, ({ startsAt }) => Date.parse(startsAt));

const amenitiesApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Amenities'] }).injectEndpoints({
  endpoints: (build) => ({
    getAmenities: build.query<Amenity[], string>({
      query: (propertyUuid) => ({
        method: 'get',
        auth: true,
        url: path`/property/${propertyUuid}/amenities`,
        schema: s.list(amenitySchema),
      }),
      providesTags: ['Amenities'],
    }),
    getAmenityBookings: build.query<AmenityReservation[], string>({
      query: (propertyUuid) => ({
        method: 'get',
        auth: true,
        url: path`/property/${propertyUuid}/amenity-bookings`,
        schema: s.list(bookingSchema),
      }),
      transformResponse: sortReservations,
      providesTags: ['Amenities'],
    }),
    bookAmenity: build.mutation<
      Partial<AmenityReservation>,
      { booking: BookingRequest & { idempotencyKey: string }; headers: Record<string, string> }
    >({
      query: ({ booking, headers }) => ({
        method: 'post',
        auth: true,
        url: '/amenity-bookings',
        body: { ...booking },
        extraHeaders: headers,
        schema: bookedSchema,
      }),
      invalidatesTags: ['Amenities'],
    }),
    cancelAmenityBooking: build.mutation<
      unknown,
      { bookingId: string; reason: string; headers: Record<string, string> }
    >({
      query: ({ bookingId, reason, headers }) => ({
        method: 'post',
        auth: true,
        url: path`/amenity-bookings/${bookingId}/cancel`,
        body: { reason },
        extraHeaders: headers,
      }),
      invalidatesTags: ['Amenities'],
    }),
  }),
});

/** Shows a reservation in the list as it is now. Until the list has been read again, it would be missing, or still stand. */
export const showReservation = (propertyUuid: string, reservation: AmenityReservation) =>
  amenitiesApi.util.updateQueryData('getAmenityBookings', propertyUuid, (held) =>
    sortReservations([...removeRecord(reservation.id)(held), reservation]),
  );

/** After a booking that was found out later: its own request had failed before the property was done. */
export const refreshAmenities = () => amenitiesApi.util.invalidateTags(['Amenities']);

export const {
  useGetAmenitiesQuery,
  useGetAmenityBookingsQuery,
  useLazyGetAmenityBookingsQuery,
  useBookAmenityMutation,
  useCancelAmenityBookingMutation,
} = amenitiesApi;
