import { randomUUID } from 'node:crypto';
import type { BuildingUnit, ResidentUnit } from '@core/features/residence/types';
import type { MaskedUnit, SwitcherUnit } from '@core/features/unit-connection/types';
import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Method, Route } from '../../kit/types.ts';
import { findPlace } from '../places/directory.ts';
import { members } from '../start/members.ts';
import { BUILDINGS, LISTINGS, type Listing, listingOf, toResidentUnit } from './buildings.ts';
import { homesOf, listingsMatching, outOfNetworkFields } from './homes.ts';
import { connectHome } from './switch-home.ts';
import { maskedContactsOf, proofOf, redeemUnitCode, sendUnitCode } from './unit-codes.ts';

const done = () => answer({ status: 204 });
const notFound = () => refuse({ status: 404, code: 'UNIT_NOT_FOUND' });

function getListing(unitUuid?: string): Listing {
  const listing = listingOf(unitUuid);
  if (!listing) throw notFound();
  return listing;
}

const toSwitcherUnit = (home: ResidentUnit): SwitcherUnit => ({
  uuid: home.uuid ?? '',
  residentId: home.residentId,
  residentCode: home.residentCode,
  address: home.lineOne,
  unitName: home.name,
  propertyId: home.propertyId,
  propertyName: home.inNetwork ? home.propertyName : undefined,
  googlePlaceId: home.inNetwork ? undefined : home.googlePlaceId,
  inNetworkUnit: home.inNetwork,
  isMortgage: home.isMortgage,
  leaseId: home.leaseId,
});

const listingAsUnit = (listing: Listing) => toSwitcherUnit(toResidentUnit(listing));

const connectedHome = ({ world, memberId }: Exchange, unitUuid?: string) =>
  homesOf(world, memberId).connected.find(({ uuid }) => uuid === unitUuid);

function getConnectedHome(exchange: Exchange, unitUuid?: string) {
  const home = connectedHome(exchange, unitUuid);
  if (!home) throw notFound();
  return home;
}

const isOwn = (exchange: Exchange, listing: Listing) =>
  listingsMatching(exchange.memberId).includes(listing) || Boolean(connectedHome(exchange, listing.apartment.uuid));

const maskedUnitsOf = (exchange: Exchange, memberId?: string): MaskedUnit[] =>
  LISTINGS.filter(({ apartment }) => memberId && apartment.tenants.some((it) => it.likelyMemberId === memberId))
    .filter(({ apartment }) => !connectedHome({ ...exchange, memberId: memberId ?? '' }, apartment.uuid))
    .map((listing) => ({
      unitUuid: listing.apartment.uuid,
      maskedAddress: listing.building.address.street.replace(/^\d+/, '•••'),
      maskedUnitContactData: maskedContactsOf(listing),
    }));

function connectListing(exchange: Exchange, listing: Listing, hash?: string) {
  const { world, memberId } = exchange;
  const proof = proofOf(world, hash);
  const isProven = proof?.memberId === memberId && proof.unitUuid === listing.apartment.uuid;
  if (!isProven && !isOwn(exchange, listing)) throw refuse({ status: 422, code: 'RESIDENT_NOT_VERIFIED' });
  connectHome(world, memberId, toResidentUnit(listing));
  return done();
}

const listingOfResident = (residentId?: string) =>
  getListing(LISTINGS.map(toResidentUnit).find((unit) => unit.residentId === residentId)?.uuid);

function unitsAtAddress(exchange: Exchange) {
  const building = BUILDINGS.find(({ placeId }) => placeId === exchange.params.placeId);
  if (!building) throw refuse({ status: 404, code: 'NOT_IN_NETWORK' });
  const units = LISTINGS.filter((listing) => listing.building === building).map(
    (listing): BuildingUnit => ({
      uuid: listing.apartment.uuid,
      unitName: listing.apartment.name,
      isVacant: listing.apartment.tenants.length === 0,
      residentId: isOwn(exchange, listing) ? toResidentUnit(listing).residentId : undefined,
    }),
  );
  return { propertyName: building.name, propertyManagerName: building.manager.name, units };
}

const newHome = z.strictObject({ googlePlaceId: z.string(), unitName: z.string().min(1).max(20).optional() });

function addOutOfNetworkHome({ world, memberId }: Exchange, { googlePlaceId, unitName }: z.infer<typeof newHome>) {
  const place = findPlace(world, googlePlaceId);
  if (!place?.street) throw refuse({ status: 404, code: 'PLACE_NOT_FOUND' });
  if (BUILDINGS.some(({ placeId }) => placeId === googlePlaceId)) throw refuse({ status: 409, code: 'IN_NETWORK' });
  const { street, city, latitude, longitude } = place;
  const address = { street, unit: unitName ?? '', city: city.name, state: city.state, zipCode: city.zipCode };
  // Adding the same home again, as after a lost response, only selects it. Beside one with a mortgage at the partner
  // servicer it is a second home, from which other lenders can be paid.
  const { connected, removed } = homesOf(world, memberId);
  const home = [...connected, ...removed].find(
    (known) => !known.isMortgage && known.googlePlaceId === googlePlaceId && known.name === unitName,
  ) ?? { ...outOfNetworkFields({ ...address, latitude, longitude }), uuid: randomUUID(), googlePlaceId };
  connectHome(world, memberId, home);
  return done();
}

const provenListing = ({ world }: Exchange, hash?: string) => getListing(proofOf(world, hash)?.unitUuid);

/** Paths under /external and /public need no token. */
export const apiRoute = <Body = unknown>(
  method: Method,
  path: string,
  handle: (exchange: Exchange, body: Body) => unknown,
  body?: z.ZodType<Body>,
): Route => ({
  host: 'api',
  method,
  path,
  body,
  auth: !/^\/(external|public)\//.test(path),
  handle: (exchange: Exchange) => handle(exchange, exchange.body as Body),
});

const connection = z.strictObject({ hash: z.string().optional(), residentCode: z.string().optional() });
const byHash = z.strictObject({ hash: z.string() });

export const connectionRoutes: Route[] = [
  apiRoute('GET', '/front-end/unit-switcher', ({ world, memberId }) => {
    const { connected, currentUuid } = homesOf(world, memberId);
    return {
      units: connected.map((home) => ({ ...toSwitcherUnit(home), defaultConnection: home.uuid === currentUuid })),
      shouldPresentSwitcherToUser: connected.length > 1,
    };
  }),
  apiRoute('GET', '/units', ({ memberId }) => ({ units: listingsMatching(memberId).map(listingAsUnit) })),
  apiRoute('GET', '/units/masked', (exchange) => ({ maskedUnits: maskedUnitsOf(exchange, exchange.memberId) })),
  apiRoute('GET', '/property/address/:placeId/units', unitsAtAddress),
  apiRoute('GET', '/property/unit/:unitUuid', (exchange) => getConnectedHome(exchange, exchange.params.unitUuid)),
  apiRoute(
    'POST',
    '/external/unit/masked',
    (exchange, { email }) => ({
      maskedUnits: maskedUnitsOf(exchange, members(exchange.world).find((member) => member.email === email)?.id),
    }),
    z.strictObject({ email: z.string() }),
  ),
  apiRoute(
    'POST',
    '/external/unit/:unitUuid/masked-contact-details',
    ({ params }) => ({ maskedUnitContactData: maskedContactsOf(getListing(params.unitUuid)) }),
    z.strictObject({ propertyManagerUuid: z.string().optional() }),
  ),
  {
    ...apiRoute(
      'POST',
      '/external/otp/resident-token',
      ({ world, memberId }, { unitUuid, contactIndex }) => {
        sendUnitCode(world, memberId, getListing(unitUuid), contactIndex);
        return done();
      },
      z.strictObject({ unitUuid: z.string(), contactIndex: z.int().nonnegative() }),
    ),
    auth: true,
  },
  apiRoute(
    'PUT',
    '/otp/resident-token',
    ({ world, memberId }, { unitUuid, code }) => ({ hash: redeemUnitCode(world, memberId, unitUuid, code) }),
    z.strictObject({ unitUuid: z.string(), code: z.string() }),
  ),
  apiRoute(
    'POST',
    '/external/unit',
    (exchange, { hash }) => ({ units: [listingAsUnit(provenListing(exchange, hash))] }),
    byHash,
  ),
  apiRoute('GET', '/external/unit', (exchange) => ({
    units: [listingAsUnit(provenListing(exchange, exchange.headers['contact-verification-token']))],
  })),
  apiRoute(
    'POST',
    '/public/resident/profile',
    (exchange, { hash }) => {
      const [leaseholder] = provenListing(exchange, hash).apartment.tenants;
      return { firstName: leaseholder?.firstName, lastName: leaseholder?.lastName };
    },
    byHash,
  ),
  apiRoute(
    'POST',
    '/unit/:unitUuid/connect',
    (exchange, { hash }) => connectListing(exchange, getListing(exchange.params.unitUuid), hash),
    connection,
  ),
  apiRoute(
    'POST',
    '/resident/:residentId/connect',
    (exchange, { hash }) => connectListing(exchange, listingOfResident(exchange.params.residentId), hash),
    connection,
  ),
  apiRoute(
    'POST',
    '/resident/connect',
    (exchange, { residentId, hash }) => connectListing(exchange, listingOfResident(residentId), hash),
    connection.extend({ residentId: z.string() }),
  ),
  apiRoute(
    'POST',
    '/unit/out-of-network/:unitUuid/connect',
    (exchange) => {
      connectHome(exchange.world, exchange.memberId, getConnectedHome(exchange, exchange.params.unitUuid));
      return done();
    },
    connection,
  ),
  apiRoute('POST', '/property/out-of-network-unit', addOutOfNetworkHome, newHome),
];
