/*
 * Adds the cycling partner's endpoints to the fitness API, so they share its cache and its tags.
 * Queries read studios, classes, seats and reservations; mutations create, move and cancel a
 * reservation. Every endpoint starts from the same request settings, and the mutations override
 * the method. Tags link the two sides: a mutation invalidates what the reservation query provides.
 * The store dispatches the studio and class queries itself and keeps their results in its own
 * slice.
 */
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import type { FitnessBookingRequest } from './requests';
import { fitnessApi } from './requests';
import type { SoulCycleClass, SoulCycleReservedClass, SoulCycleStudio } from './soulcycle-records';

/** The classes of a region, or of one of its studios. Days are "YYYY-MM-DD" texts. */
export interface SoulCycleClassesArgs {
  /**
   * Both days are required, so a search for one day sends the same text twice.
   */
  startDate: string;
  endDate: string;
  regionId: number;
  studioId?: number;
  isForVellora?: boolean;
  limit?: number;
}

export interface SoulCycleSeat {
  seatId: string;
  label?: string;
}

/**
 * Names the class by the partner's classId instead of zelkClassId. The fingerprint is taken out
 * because the mutation accepts it next to the reservation and puts it into the body itself.
 */
export type SoulCycleReservation = Omit<FitnessBookingRequest, 'zelkClassId' | 'seonFingerprint'> & { classId: string };

/**
 * Spread first in each endpoint, so that a later method replaces "get". The const assertion keeps
 * the method a literal type instead of a plain string.
 */
const request = { method: 'get', auth: true, svc: Svc.Fitness } as const;
/**
 * Names only the fields that the conversion and the matching of classes to studios can't do
 * without. The type promises more than is listed here, so a newly needed field should be added to
 * both.
 */
const classSchema = s.object<SoulCycleClass>({ id: s.number, when: s.string, studio: s.object({ id: s.number }) });
const seatsSchema = s.object<{ seats: SoulCycleSeat[] }>({ seats: s.list(s.object({ seatId: s.string })) });
const reservedSchema = s.object<SoulCycleReservedClass>({
  classId: s.number,
  reservationId: s.string,
  when: s.string,
  studio: s.object({ id: s.number }),
});
/**
 * Makes subscribed queries with these tags load again, so a list of reservations doesn't keep
 * showing the old seat or a cancelled class.
 */
const afterReservation = { invalidatesTags: ['FitnessBookings', 'Fitness'] } as const;

/** The cycling partner's own service. The class screens book through the fitness service, which lists its classes too. */
export const soulCycleApi = fitnessApi.injectEndpoints({
  endpoints: (build) => ({
    fetchSCStudios: build.query<{ studios: SoulCycleStudio[] }, void>({
      query: () => ({
        ...request,
        url: '/soulcycle/studios',
        schema: s.object<{ studios: SoulCycleStudio[] }>({
          studios: s.withDefault(s.list(s.object<SoulCycleStudio>({ timezone: s.dispensable(s.timeZone) })), []),
        }),
      }),
    }),

    fetchSCClasses: build.query<{ classes: SoulCycleClass[] }, SoulCycleClassesArgs>({
      // The whole argument object becomes the query parameters, so any field added to
      // SoulCycleClassesArgs is sent to the partner too.
      query: (params) => ({
        ...request,
        url: '/soulcycle/classes',
        params: { ...params },
        schema: s.object<{ classes: SoulCycleClass[] }>({ classes: s.list(classSchema) }),
      }),
    }),

    fetchSCClass: build.query<SoulCycleClass, string>({
      query: (classId) => ({ ...request, url: path`/soulcycle/class/${classId}`, schema: classSchema }),
    }),

    /** The free member-day seats of a class. */
    fetchSCClassesVellora: build.query<{ seats: SoulCycleSeat[] }, string>({
      query: (classId) => ({ ...request, url: path`/soulcycle/class/${classId}/vellora-rides`, schema: seatsSchema }),
    }),

    fetchReservedSeats: build.query<{ seats: SoulCycleSeat[] }, string>({
      query: (classId) => ({ ...request, url: path`/soulcycle/class/${classId}/reserved-seats`, schema: seatsSchema }),
    }),

    fetchSCReservedClasses: build.query<{ reservedClasses: SoulCycleReservedClass[] }, void>({
      // Takes no argument, so there is one cache entry for it. The store also listens for each
      // successful answer and copies the list into reservedClasses.
      query: () => ({
        ...request,
        url: '/soulcycle/reserved_classes',
        schema: s.object<{ reservedClasses: SoulCycleReservedClass[] }>({
          reservedClasses: s.withDefault(s.list(reservedSchema), []),
        }),
      }),
      providesTags: ['FitnessBookings'],
    }),

    /** Takes an idempotency key in `headers`: send it through `useSubmission`. */
    postSCReservation: build.mutation<
      unknown,
      { reservation: SoulCycleReservation; seonFingerprint?: string; headers?: Record<string, string> }
    >({
      // The fingerprint is written after the spread and so ends up beside the reservation's own
      // fields. The headers travel apart from the body.
      query: ({ reservation, seonFingerprint, headers }) => ({
        ...request,
        method: 'post',
        url: '/soulcycle/v2/bike-reservation',
        body: { ...reservation, seonFingerprint },
        extraHeaders: headers,
        stepUpContext: 'payment',
      }),
      ...afterReservation,
    }),

    editSCReservation: build.mutation<unknown, { reservationId: string; seatId: string }>({
      // The partner expects seat_id in the body, unlike the camel case of the other requests. Only
      // the seat can change; the reservation is found by the id in the path.
      query: ({ reservationId, seatId }) => ({
        ...request,
        method: 'put',
        url: path`/soulcycle/reserved_classes/${reservationId}`,
        body: { seat_id: seatId },
      }),
      ...afterReservation,
    }),

    cancelSCReservation: build.mutation<void, string>({
      query: (reservationId) => ({
        ...request,
        method: 'delete',
        url: path`/soulcycle/reserved_classes/${reservationId}`,
      }),
      ...afterReservation,
    }),
  }),
});
