import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { sortBy } from '@core/services/utilities/sort-by';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type {
  EventType,
  Experience,
  ExperienceBooking,
  ExperienceBookingRequest,
  ExperienceFilterDefinition,
} from './types';

/** Sent as query parameters, unchanged. */
export type ListExperiencesArgs = Record<string, string | number | boolean | undefined>;

const request = { method: 'get', svc: Svc.Benefits, auth: true } as const;

const price = { costPoints: s.optional(s.number), costCents: s.optional(s.number) };

const experienceFields = s.object<Experience>({
  id: s.string,
  title: s.string,
  merchant: s.withDefault(s.object({ name: s.optional(s.string) }), {}),
  occurrences: s.withDefault(
    s.list(
      s.object({
        occurrenceId: s.string,
        startsAt: s.dateString,
        timeZone: s.dispensable(s.timeZone),
        ticketOptions: s.withDefault(
          s.list(
            s.object({
              ticketOptionId: s.string,
              occurrenceId: s.string,
              availability: s.number,
              minQuantity: s.number,
              maxQuantity: s.number,
              ...price,
            }),
          ),
          [],
        ),
      }),
    ),
    [],
  ),
  addOns: s.optional(s.list(s.object({ id: s.string, name: s.string, ...price }))),
});

/** The first date is the next one, in whatever order the service lists them. */
const experienceSchema: s.Schema<Experience> = (value, place) => {
  const experience = experienceFields(value, place);
  return { ...experience, occurrences: sortBy(experience.occurrences, ({ startsAt }) => Date.parse(startsAt)) };
};

const bookingSchema = s.object<ExperienceBooking>({
  id: s.string,
  status: s.optional(s.openEnum('PURCHASED', 'SUBSCRIBED', 'CANCELLED')),
  experienceId: s.string,
  // The ticket opens the door without it.
  title: s.withDefault(s.string, 'Your experience'),
  merchant: s.withDefault(s.object({ name: s.optional(s.string) }), {}),
  startsAt: s.dateString,
  endsAt: s.optional(s.dateString),
  timeZone: s.dispensable(s.timeZone),
  quantity: s.optional(s.number),
  addOnNames: s.withDefault(s.list(s.string), []),
  confirmationCode: s.optional(s.string),
  points: s.optional(s.number),
  zelkCashCents: s.optional(s.number),
  cardCents: s.optional(s.number),
});

const filtersSchema = s.list(
  s.object<ExperienceFilterDefinition>({
    key: s.string,
    displayName: s.string,
    filterType: s.string,
    filtersValues: s.withDefault(s.list(s.object({ filterValue: s.string, displayValue: s.string })), []),
  }),
);

export const experiencesApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['Experiences', 'ExperienceBookings'] })
  .injectEndpoints({
    endpoints: (build) => ({
      listExperiences: build.query<Experience[], ListExperiencesArgs>({
        query: (params) => ({ ...request, url: '/experiences', params, schema: s.list(experienceSchema) }),
        providesTags: ['Experiences'],
      }),

      listPublicExperiences: build.query<Experience[], ListExperiencesArgs>({
        query: (params) => ({
          ...request,
          url: '/public/experiences',
          auth: false,
          params,
          schema: s.list(experienceSchema),
        }),
      }),

      getExperience: build.query<Experience, { experienceId: string; isAuthenticated: boolean }>({
        query: ({ experienceId, isAuthenticated }) => ({
          ...request,
          url: isAuthenticated ? path`/experiences/${experienceId}` : path`/public/experiences/${experienceId}`,
          auth: isAuthenticated,
          schema: experienceSchema,
        }),
        providesTags: ['Experiences'],
      }),

      getExperienceFilters: build.query<ExperienceFilterDefinition[], void>({
        query: () => ({ ...request, url: '/public/experience-filters', auth: false, schema: filtersSchema }),
      }),

      subscribeToExperience: build.mutation<void, { eventType: EventType; experienceId: string; guestCount: number }>({
        query: (body) => ({ ...request, ...retryOnce, method: 'post', url: '/experience-subscriptions', body }),
        invalidatesTags: ['Experiences'],
      }),

      getExperienceBookings: build.query<ExperienceBooking[], void>({
        query: () => ({ ...request, url: '/experience-bookings', schema: s.list(bookingSchema) }),
        providesTags: ['ExperienceBookings'],
      }),

      /** Takes an idempotency key in `headers`: send it through `useSubmission`. */
      bookExperience: build.mutation<
        ExperienceBooking | undefined,
        { booking: ExperienceBookingRequest; headers: Record<string, string> }
      >({
        query: ({ booking, headers }) => ({
          ...request,
          method: 'post',
          url: '/experience-bookings',
          body: { ...booking },
          extraHeaders: headers,
          stepUpContext: 'payment',
          // Any 2xx is a booking. Without its record, the ticket is found under the member's bookings.
          schema: s.orElse(bookingSchema, undefined),
        }),
        invalidatesTags: [
          'Experiences',
          'ExperienceBookings',
          ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
          ZelkApiSliceTags.ZELK_CASH,
        ],
      }),
    }),
  });

export const {
  useListExperiencesQuery,
  useListPublicExperiencesQuery,
  useGetExperienceQuery,
  useGetExperienceFiltersQuery,
  useSubscribeToExperienceMutation,
  useGetExperienceBookingsQuery,
} = experiencesApi;

/** The member's list when signed in, else the public one. */
export function useAuthAwareListExperiencesQuery(
  args: ListExperiencesArgs,
  { isAuthenticated, skip = false }: { isAuthenticated: boolean; skip?: boolean },
) {
  // Tabs stay mounted for days, while experiences fill up and pass.
  const memberList = useListExperiencesQuery(args, { skip: skip || !isAuthenticated, refetchOnFocus: true });
  const publicList = useListPublicExperiencesQuery(args, { skip: skip || isAuthenticated, refetchOnFocus: true });
  return isAuthenticated ? memberList : publicList;
}
