import { newLeaseOfferSchema, renewalOfferSchema } from '@core/features/leases/schemas';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { HouseholdInformation, ListingApplication, ManagedLease, Roommate } from './types';

const leaseSchema = s.object<ManagedLease>({
  leaseId: s.string,
  unitName: s.optional(s.string),
  monthlyRentCents: s.optional(s.number),
  address: s.dispensable(s.string),
  propertyImages: s.dispensable(s.list(s.object({ url: s.string }))),
  // An offer without its terms yet must not hide the lease.
  leaseRenewalOffer: s.dispensable(renewalOfferSchema),
  newLeaseOffer: s.dispensable(newLeaseOfferSchema),
});

const offersSchema = s.object({ leases: s.withDefault(s.list(leaseSchema), [] as ManagedLease[]) });

const householdSchema = s.object<HouseholdInformation>({
  roommates: s.withDefault(
    s.list(s.object<Roommate>({ firstName: s.optional(s.string), lastName: s.optional(s.string) })),
    [] as Roommate[],
  ),
});

const applicationSchema = s.object<ListingApplication>({ applicationId: s.string, status: s.string });
const applicationsSchema = s.object({
  applications: s.withDefault(s.list(applicationSchema), [] as ListingApplication[]),
});

const get = (url: string, svc: Svc, schema: s.Schema<unknown>) => ({
  method: 'get' as const,
  url,
  auth: true,
  svc,
  schema,
});

export const offersRequest = get(
  '/resident-loyalty/lease-management/offers',
  Svc.ResidentialPropertyReactive,
  offersSchema,
);

export const leaseManagementApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['LeaseManagementOffer'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getGeneralLeaseManagementOffers: build.query<{ leases: ManagedLease[] }, void>({
        query: () => offersRequest,
        providesTags: ['LeaseManagementOffer'],
      }),
      getHouseholdInformationByLeaseId: build.query<HouseholdInformation, { leaseId: string }>({
        query: ({ leaseId }) =>
          get(path`/lease/${leaseId}/household`, Svc.ResidentialPropertyReactive, householdSchema),
      }),
      getApplicationById: build.query<ListingApplication, string>({
        query: (applicationId) => get(path`/listings/applications/${applicationId}`, Svc.Listing, applicationSchema),
      }),
      getApplicationsByUserId: build.query<{ applications: ListingApplication[] }, void>({
        query: () => get('/listings/applications', Svc.Listing, applicationsSchema),
      }),
    }),
  });

export const {
  useGetGeneralLeaseManagementOffersQuery,
  useGetHouseholdInformationByLeaseIdQuery,
  useGetApplicationByIdQuery,
  useGetApplicationsByUserIdQuery,
} = leaseManagementApi;
