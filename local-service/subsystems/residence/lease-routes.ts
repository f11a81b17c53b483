import type { HouseholdInformation, ListingApplication, ManagedLease } from '@core/features/lease-management/types';
import { refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { leaseDetailsOf, leasedHomesOf } from '../leases/offers.ts';
import { DEV_ID } from '../start/members.ts';
import { type Apartment, listingOf, pictureOf } from './buildings.ts';
import { apiRoute } from './connection-routes.ts';
import { homesOf } from './homes.ts';

const sizeOf = ({ bedrooms, bathrooms, squareFeet }: Apartment) => ({
  numberOfBedrooms: bedrooms,
  numberOfBathrooms: bathrooms,
  squareFeet,
});

export const residentIdOf = ({ id }: Apartment, tenantIndex: number) =>
  `resident-${id}${tenantIndex ? `-${tenantIndex}` : ''}`;

export function leasesOf(world: World, memberId: string): ManagedLease[] {
  const { currentUuid } = homesOf(world, memberId);
  return leasedHomesOf(world, memberId).flatMap(({ uuid, leaseId }) => {
    const listing = listingOf(uuid);
    if (!listing || !leaseId) return [];
    const { building, apartment } = listing;
    return {
      ...sizeOf(apartment),
      ...leaseDetailsOf(world, leaseId, listing),
      leaseId,
      propertyId: building.id,
      propertyMarketingName: building.name,
      propertyImages: [{ url: pictureOf(building) }],
      address: building.address.street,
      unitName: apartment.name,
      isCurrentLease: uuid === currentUuid,
    };
  });
}

const APPLICATIONS: Record<string, ListingApplication[]> = {
  [DEV_ID]: [
    {
      applicationId: 'application-2182',
      status: 'SUBMITTED',
      propertyName: 'Juniper House',
      unitName: '8B',
      pmc_slug: 'northside-living',
      property_slug: 'juniper-house',
      unit_slug: '8b',
    },
    {
      applicationId: 'application-2190',
      status: 'IN_PROGRESS',
      propertyName: 'Alder Court',
      unitName: '4D',
      pmc_slug: 'northside-living',
      property_slug: 'alder-court',
      unit_slug: '4d',
    },
  ],
};

export const leaseRoutes: Route[] = [
  apiRoute('GET', '/resident-loyalty/lease-management/offers', ({ world, memberId }) => ({
    leases: leasesOf(world, memberId),
  })),
  apiRoute('GET', '/lease/:leaseId/household', ({ world, memberId, params }): HouseholdInformation => {
    const home = leasedHomesOf(world, memberId).find(({ leaseId }) => leaseId === params.leaseId);
    const apartment = listingOf(home?.uuid)?.apartment;
    if (!apartment) throw refuse({ status: 404, code: 'LEASE_NOT_FOUND' });
    const roommates = apartment.tenants.map(({ firstName, lastName }, index) => ({
      residentId: residentIdOf(apartment, index),
      firstName,
      lastName,
    }));
    return { ...sizeOf(apartment), roommates };
  }),
  apiRoute('GET', '/listings/applications', ({ memberId }) => ({ applications: APPLICATIONS[memberId] ?? [] })),
  apiRoute('GET', '/listings/applications/:applicationId', ({ memberId, params }) => {
    const application = APPLICATIONS[memberId]?.find(({ applicationId }) => applicationId === params.applicationId);
    if (!application) throw refuse({ status: 404, code: 'APPLICATION_NOT_FOUND' });
    return application;
  }),
];
