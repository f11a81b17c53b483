import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { fitnessApi } from '../fitness/requests';
import type { SpaAppointment, SpaAppointmentRequest, SpaCatalog, SpaPractitioner } from './types';

const priced = { id: s.number, price: s.number };
const option = { ...priced, minutes: s.number };

const catalogSchema = s.object<SpaCatalog>({
  hasComplimentarySession: s.optional(s.boolean),
  services: s.withDefault(
    s.list(
      s.object({
        ...option,
        name: s.string,
        category: s.string,
        taxRate: s.optional(s.number),
        tiers: s.optional(s.list(s.object({ name: s.string, options: s.list(s.object(option)) }))),
        enhancements: s.optional(s.list(s.object({ ...priced, name: s.string }))),
      }),
    ),
    [],
  ),
});

const appointmentSchema = s.object<SpaAppointment>({
  id: s.string,
  status: s.openEnum('CONFIRMED', 'CANCELED'),
  practitionerName: s.dispensable(s.string),
});

const request = (method: 'get' | 'post', url: string) => ({ method, url, auth: true, svc: Svc.Fitness });

interface DatesRequest {
  locationId: string;
  year: string;
  /** "01" to "12" */
  month: string;
  preference: string;
  serviceIds: number[];
}

interface SlotsRequest {
  locationId: string;
  serviceId: number;
  date: string;
}

const ALL_CATALOGS = { type: 'Fitness', id: 'SPA_CATALOG' } as const;
/** A treatment uses up the complimentary session, and earns points and the Zelk Cash that was claimed at the club. */
const TREATMENT_TAGS = [ALL_CATALOGS, ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS, ZelkApiSliceTags.ZELK_CASH] as const;

export const spaApi = fitnessApi.injectEndpoints({
  endpoints: (build) => ({
    getSpaCatalog: build.query<SpaCatalog, { locationId: string; serviceId?: number }>({
      query: ({ locationId, serviceId }) => ({
        ...request('get', path`/fitness/locations/${locationId}/spa-catalog`),
        ...(serviceId === undefined ? {} : { params: { serviceId } }),
        schema: catalogSchema,
      }),
      providesTags: (catalog, _, { locationId }) =>
        catalog ? [{ type: 'Fitness', id: `SPA_CATALOG|${locationId}` }, ALL_CATALOGS] : [],
    }),

    getSpaAvailableDates: build.mutation<{ availableDates: CalendarDate[] }, DatesRequest>({
      query: ({ locationId, ...body }) => ({
        ...request('post', path`/fitness/locations/${locationId}/spa-date-availability`),
        body,
        schema: s.object({ availableDates: s.withDefault(s.array(s.string), []) }),
      }),
    }),

    getSpaTimeSlots: build.mutation<{ practitioners: SpaPractitioner[] }, SlotsRequest>({
      query: ({ locationId, ...body }) => ({
        ...request('post', path`/fitness/locations/${locationId}/spa-practitioner-timeslots`),
        body,
        schema: s.object({
          practitioners: s.withDefault(
            s.list(s.object({ id: s.string, name: s.string, timeSlots: s.withDefault(s.array(s.string), []) })),
            [],
          ),
        }),
      }),
    }),

    /** Charges the member: call it through `useSubmission`. */
    createSpaAppointment: build.mutation<Partial<SpaAppointment>, SpaAppointmentRequest & { idempotencyKey: string }>({
      query: ({ idempotencyKey, ...body }) => ({
        ...request('post', '/fitness/spa-appointments'),
        body,
        extraHeaders: { [IDEMPOTENCY_KEY]: idempotencyKey },
        stepUpContext: 'payment',
        schema: s.receipt<SpaAppointment>({ status: s.string, practitionerName: s.string }),
      }),
      // Also after a refusal, which can mean another price.
      invalidatesTags: TREATMENT_TAGS,
    }),

    /** The appointment that a lost response was about, if there is one. */
    findSpaAppointments: build.query<SpaAppointment[], { idempotencyKey: string }>({
      query: (params) => ({
        ...request('get', '/fitness/spa-appointments'),
        params,
        schema: s.array(appointmentSchema),
      }),
    }),
  }),
});

/** After a gym membership too, which can come with the same two. */
export const refreshAfterTreatment = () => spaApi.util.invalidateTags([...TREATMENT_TAGS]);

export const {
  useGetSpaCatalogQuery,
  useLazyGetSpaCatalogQuery,
  useGetSpaAvailableDatesMutation,
  useGetSpaTimeSlotsMutation,
  useCreateSpaAppointmentMutation,
} = spaApi;
