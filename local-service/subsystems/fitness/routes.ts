/*
 * Answers the fitness reads of the app: classes, studios, regions, favorites and a member's
 * bookings, plus a few pictures and a partner page. Class lists all take one path: studios are
 * sorted by distance, narrowed by brand and reach, given their classes for the asked window, and
 * cut to the limits. Classes come from the schedule and are adjusted for the member day before
 * they are filtered or shown. The state used here, favorites and bookings, is kept in the world,
 * and the favorites are the one part these routes change. The class look-up with its 404 is shared
 * with the checkout code.
 */
import type { FitnessLocationEntry } from '@core/features/fitness/types';
import type { Point } from '@core/features/location/distance';
import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import { escapeHtml, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { draw } from '../pictures/draw.ts';
import { distanceKm } from '../town/geo.ts';
import { TOWN_CENTER } from '../town/plan.ts';
import { coordinatesQuery, parseQuery, queryNumber } from '../town/query.ts';
import { classBookings } from './class-bookings.ts';
import {
  DAYS_PUBLISHED,
  findClass,
  findStudio,
  locationIdOf,
  REGIONS,
  type ScheduledClass,
  STUDIOS,
  type Studio,
  scheduleOf,
  withMemberDay,
} from './schedule.ts';
import { favoriteStudios, toBookingRecord, toEntry, toLocation } from './views.ts';

const KM_PER_MILE = 1.609344;
/** How much farther than the nearest studio others may be, so that a list never mixes cities. */
const CITY_KM = 80;
/**
 * Used when a class list names no limit. The default for classes counts across all studios
 * together, not for each studio.
 */
const DEFAULT_LOCATIONS = 25;
const DEFAULT_CLASSES = 100;

const position = { latitude: coordinatesQuery.latitude.optional(), longitude: coordinatesQuery.longitude.optional() };
/**
 * A limit must be a whole number above zero, so 0 is refused and doesn't mean "none" or "all".
 */
const count = queryNumber(z.number().int().positive()).optional();
/**
 * The filters that a search over many studios and the list of one studio have in common.
 */
const classWindow = {
  startDateTime: z.iso.datetime().optional(),
  endDateTime: z.iso.datetime().optional(),
  category: z.string().optional(),
  timeOfDay: z.enum(['morning', 'afternoon', 'evening']).optional(),
  velloraClasses: z.stringbool().optional(),
};
/**
 * Strict, so a misspelled parameter is refused instead of being ignored.
 */
const listQuery = z.strictObject({
  ...position,
  ...classWindow,
  brand: z.string().optional(),
  filter: z.literal('FAVORITES').optional(),
  locationsLimit: count,
  classesLimit: count,
});
const catalogQuery = z.strictObject({ ...classWindow, limit: count });
const locationsQuery = z.strictObject({
  ...position,
  brand: z.string().min(1),
  regionId: z.string().optional(),
  locationsLimit: count,
  maxDistanceInMiles: queryNumber(z.number().positive()).optional(),
});
const bookingsQuery = z.strictObject({
  includeSoulcycle: z.stringbool().optional(),
  timeframe: z.literal('all').optional(),
  sortBy: z.literal('bookingCreationTime').optional(),
  limit: count,
});

type ClassQuery = z.infer<typeof catalogQuery>;
type ListQuery = z.infer<typeof listQuery>;

/** The hours at which a time of day starts and ends, on the studio's clock. */
const TIMES_OF_DAY = { morning: [0, 12], afternoon: [12, 17], evening: [17, 24] } as const;

function matches(item: ScheduledClass, { category, timeOfDay, velloraClasses }: ClassQuery) {
  // The hour is cut out of the text without a conversion, so startDateTime has to be written in
  // the studio's local time. A start with "T17:30" gives 17.
  const hour = Number(item.startDateTime.slice(11, 13));
  // The end hour is exclusive: 17 is evening and no longer afternoon. Without a time of day the
  // range 0 to 24 lets every hour through.
  const [from, until] = timeOfDay ? TIMES_OF_DAY[timeOfDay] : [0, 24];
  const isKind = !category || item.categoryId === category;
  return isKind && hour >= from && hour < until && (!velloraClasses || item.isVelloraClass);
}

function classesOf({ world }: Exchange, studio: Studio, query: ClassQuery): ScheduledClass[] {
  const now = world.now().getTime();
  // A missing date parses to NaN, which falls back to now. The maximum keeps a start in the past
  // from bringing up classes that have already begun.
  const from = Math.max(now, Date.parse(query.startDateTime ?? '') || now);
  // A window can't reach beyond the days that are published. Without an end date, infinity leaves
  // that limit to decide.
  const until = Math.min(
    now + DAYS_PUBLISHED * DAY_MS,
    Date.parse(query.endDateTime ?? '') || Number.POSITIVE_INFINITY,
  );
  // A window that ends before it starts gives an empty list. The member day is applied before the
  // filter, because velloraClasses looks at a flag that the member day can change.
  return until < from
    ? []
    : scheduleOf(studio, from, until)
        .map((item) => withMemberDay(world, item))
        .filter((item) => matches(item, query));
}

/** The gym partner's clubs belong to no region. */
const hasRegion = ({ brand }: Studio) => brand !== 'equinox';

/**
 * The asked brand is put in lower case and the studio's is not, so brands in the schedule must be
 * lower case already. No brand means all of them.
 */
const isOfBrand = (studio: Studio, brand = 'all') => brand === 'all' || studio.brand === brand.toLowerCase();

function nearestStudios({ latitude, longitude }: Partial<Point>) {
  // Half a position is no position: if either coordinate is missing, distances count from the town
  // center.
  const center = latitude === undefined || longitude === undefined ? TOWN_CENTER : { latitude, longitude };
  // map makes a new array, so sorting it leaves the shared STUDIOS in their order.
  return STUDIOS.map((studio) => ({ studio, distanceInKm: distanceKm(center, studio.merchant) })).sort(
    (a, b) => a.distanceInKm - b.distanceInKm,
  );
}

/** The nearest studios that have classes, with the earliest of their classes up to the limit. */
function listClasses(exchange: Exchange, query: ListQuery, isWanted: (studio: Studio) => boolean) {
  const { world, memberId } = exchange;
  // Favorites are shown wherever they are, so the distance cut below doesn't apply to them.
  const isAnywhere = query.filter === 'FAVORITES';
  // The order of steps matters. The nearest studio is taken after the brand and the caller's wish
  // are applied: if it is 5 km away, one at 84 km stays and one at 85 km goes. Studios without
  // classes are dropped before the limit, so they don't use up places in it.
  const studios = nearestStudios(query)
    .filter(({ studio }) => isOfBrand(studio, query.brand) && isWanted(studio))
    .filter(({ distanceInKm }, _, [nearest]) => isAnywhere || distanceInKm - (nearest?.distanceInKm ?? 0) < CITY_KM)
    .map((near) => ({ ...near, classes: classesOf(exchange, near.studio, query) }))
    .filter(({ classes }) => classes.length > 0)
    .slice(0, query.locationsLimit ?? DEFAULT_LOCATIONS);
  // The limit runs over all studios together: with a limit of 5, one studio may supply all five.
  // The set holds the class objects themselves, so the look-up below works because the same
  // objects are filtered again.
  const earliest = new Set(
    studios
      .flatMap(({ classes }) => classes)
      .sort((a, b) => Date.parse(a.startDateTime) - Date.parse(b.startDateTime))
      .slice(0, query.classesLimit ?? DEFAULT_CLASSES),
  );
  // Studios stay nearest first. One whose classes all start too late for the limit is left out, so
  // the answer can have fewer studios than locationsLimit.
  return studios
    .map(({ studio, distanceInKm, classes }) => ({
      brand: studio.brand,
      entry: {
        location: toLocation(world, memberId, studio),
        distanceInKm,
        classes: classes.filter((item) => earliest.has(item)).map((item) => toEntry(world, item)),
      } satisfies FitnessLocationEntry,
    }))
    .filter(({ entry }) => entry.classes.length > 0);
}

function groupByBrand(exchange: Exchange, query: ListQuery) {
  const favorites = favoriteStudios(exchange.world)[exchange.memberId] ?? [];
  // Without the favorites filter every studio is wanted. With it, a member who has no favorites
  // gets an empty list.
  const isWanted = (studio: Studio) => query.filter !== 'FAVORITES' || favorites.includes(locationIdOf(studio));
  const listed = listClasses(exchange, query, isWanted);
  // A set keeps the order of insertion, so brands come in the order of their nearest listed
  // studio.
  const brands = [...new Set(listed.map(({ brand }) => brand))];
  return {
    locationsByBrand: brands.map((brand) => ({
      brand,
      locations: listed.filter((row) => row.brand === brand).map(({ entry }) => entry),
    })),
  };
}

function listLocations({ world, memberId, query }: Exchange) {
  // What is left after the named parameters is the position, which goes to the sorting as it is.
  const { brand, regionId, locationsLimit, maxDistanceInMiles, ...center } = parseQuery(locationsQuery, query);
  // Without a maximum, infinity lets every distance through. A maximum of 5 miles keeps studios up
  // to 8.04672 km. An undefined limit makes slice return the whole list.
  const nearestLocations = nearestStudios(center)
    .filter(({ studio }) => isOfBrand(studio, brand) && (!regionId || studio.region.regionId === regionId))
    .filter(({ distanceInKm }) => distanceInKm <= (maxDistanceInMiles ?? Number.POSITIVE_INFINITY) * KM_PER_MILE)
    .slice(0, locationsLimit)
    .map(({ studio, distanceInKm }) => ({ location: toLocation(world, memberId, studio), distanceInKm }));
  return { nearestLocations };
}

/**
 * Turns an id into its class as it stands now, with the member day applied, or refuses with a 404.
 * A missing id becomes an empty one and goes through the same look-up.
 */
export function requireClass(world: World, zelkClassId = ''): ScheduledClass {
  const item = findClass(zelkClassId);
  if (!item) throw refuse({ status: 404, code: 'CLASS_NOT_FOUND' });
  return withMemberDay(world, item);
}

function requireStudio(zelkLocationId = ''): Studio {
  const studio = findStudio(zelkLocationId);
  if (!studio) throw refuse({ status: 404, code: 'LOCATION_NOT_FOUND' });
  return studio;
}

/**
 * Class ids begin with the brand and an equals sign, so the brand can be told without looking up
 * the class.
 */
const isSoulcycle = ({ zelkClassId }: { zelkClassId: string }) => zelkClassId.startsWith('soulcycle=');

/** By the start of the class, without those that are over unless all are asked for. */
function listBookings({ world, memberId, query }: Exchange) {
  const { includeSoulcycle, timeframe, sortBy, limit } = parseQuery(bookingsQuery, query);
  // A class counts as over at its end, not its start: a 50-minute class from 9:00 stays in the
  // list until 9:50.
  const endOf = (item: ScheduledClass) => Date.parse(item.startDateTime) + item.durationMinutes * MINUTE_MS;
  // Each booking is joined with its class first, since the end and the start come from there. The
  // class has to be found, or the whole request is refused. With sortBy the newest booking comes
  // first, otherwise the earliest class does.
  const rows = classBookings(world)
    .filter((booking) => booking.memberId === memberId && (includeSoulcycle || !isSoulcycle(booking)))
    .map((booking) => ({ booking, item: requireClass(world, booking.zelkClassId) }))
    .filter(({ item }) => timeframe === 'all' || endOf(item) > world.now().getTime())
    .sort((a, b) =>
      sortBy
        ? Date.parse(b.booking.createdAt) - Date.parse(a.booking.createdAt)
        : Date.parse(a.item.startDateTime) - Date.parse(b.item.startDateTime),
    );
  // The limit is applied after the sort, so it keeps the first rows of the chosen order.
  return rows.slice(0, limit).map(({ booking, item }) => toBookingRecord(world, booking, item));
}

/** The pictures that the app names itself. */
const IMAGES = { instructor: 'portrait/person', 'all-brands': 'fitness/strength' } as const;

const get = (path: string, handle: (exchange: Exchange) => unknown): Route => ({
  host: 'api',
  method: 'GET',
  path,
  handle,
});

/**
 * Both class lists share one handler and differ by path alone. The cycling bookings further down
 * give just the last part of the class id: "soulcycle=a=b=7" becomes "7".
 */
export const fitnessRoutes: Route[] = [
  get('/fitness/classes', (exchange) => groupByBrand(exchange, parseQuery(listQuery, exchange.query))),
  get('/fitness/nearby-classes', (exchange) => groupByBrand(exchange, parseQuery(listQuery, exchange.query))),
  get('/fitness/regions/:regionId/classes', (exchange) => {
    const { regionId } = exchange.params;
    const isWanted = ({ region }: Studio) => region.regionId === regionId;
    // The region is one more wish on top of the usual search, so the distance cut and the limits
    // hold here too. Brands aren't grouped.
    const listed = listClasses(exchange, parseQuery(listQuery, exchange.query), isWanted);
    return { locations: listed.map(({ entry }) => entry) };
  }),
  get('/fitness/merchants/:merchantCatalogId/classes', (exchange) => {
    // The limit is taken out of the query because it applies to the finished list. Without one, 50
    // classes are given.
    const { limit = 50, ...query } = parseQuery(catalogQuery, exchange.query);
    // An unknown merchant gives an empty list and not a 404.
    const studio = STUDIOS.find(({ merchant }) => merchant.catalogId === exchange.params.merchantCatalogId);
    const classes = studio ? classesOf(exchange, studio, query) : [];
    return { classes: classes.slice(0, limit).map((item) => toEntry(exchange.world, item)) };
  }),
  get('/fitness/classes/:zelkClassId/details', ({ world, memberId, params }) => {
    const item = requireClass(world, params.zelkClassId);
    return {
      ...toEntry(world, item),
      zelkLocationId: locationIdOf(item.studio),
      location: toLocation(world, memberId, item.studio),
    };
  }),

  get('/fitness/regions', ({ query }) => {
    const { brand } = parseQuery(
      z.strictObject({ brand: z.string(), velloraClasses: z.stringbool().optional() }),
      query,
    );
    // Regions are compared as objects, so a studio must refer to the very entry in REGIONS. A copy
    // with the same id wouldn't match.
    const regions = REGIONS.filter((region) =>
      STUDIOS.some((studio) => studio.region === region && hasRegion(studio) && isOfBrand(studio, brand)),
    );
    return { regions: regions.map(({ regionId, name }) => ({ regionId, name })) };
  }),
  get('/fitness/regions/nearest', ({ query }) => {
    const { brand, ...center } = parseQuery(z.strictObject({ ...position, brand: z.string() }), query);
    // The list is sorted by distance, so the first match is the nearest. If no studio of the brand
    // has a region, the answer is an empty object.
    const near = nearestStudios(center).find(({ studio }) => hasRegion(studio) && isOfBrand(studio, brand));
    return near ? { nearestRegion: { regionId: near.studio.region.regionId } } : {};
  }),
  get('/fitness/locations', listLocations),
  get('/fitness/locations/nearest', listLocations),
  get('/fitness/locations/:zelkLocationId', ({ world, memberId, params }) =>
    toLocation(world, memberId, requireStudio(params.zelkLocationId)),
  ),
  {
    host: 'api',
    method: 'PUT',
    path: '/fitness/locations/:zelkLocationId/favorite',
    body: z.strictObject({ isFavorite: z.boolean() }),
    handle: ({ world, memberId, params, body }: Exchange<{ isFavorite: boolean }>) => {
      // The id is taken from the studio that was found, so an unknown location is refused before
      // anything is stored.
      const id = locationIdOf(requireStudio(params.zelkLocationId));
      const others = (favoriteStudios(world)[memberId] ?? []).filter((other) => other !== id);
      // The studio is removed first and then added at the end, so repeating the request never
      // makes a duplicate, and unmarking one that wasn't marked changes nothing.
      favoriteStudios(world)[memberId] = body.isFavorite ? [...others, id] : others;
      return {};
    },
  },

  get('/fitness/v2/bookings', listBookings),
  get('/fitness/soulcycle/bookings', ({ world, memberId }) => ({
    bookings: classBookings(world)
      .filter((booking) => booking.memberId === memberId && isSoulcycle(booking))
      .map(({ zelkClassId, isVelloraSeat }) => ({
        classId: zelkClassId.split('=').at(-1),
        isVelloraRide: isVelloraSeat,
      })),
  })),

  ...Object.entries(IMAGES).map(
    ([name, motif]): Route => ({
      host: 'static',
      method: 'GET',
      path: `/fitness/${name}.svg`,
      // Built as a full answer to set the content type, which tells the browser that the text is
      // an SVG picture.
      handle: () =>
        answer({
          status: 200,
          body: draw(motif, name, { width: 400, height: 400 }),
          headers: { 'content-type': 'image/svg+xml' },
        }),
    }),
  ),

  {
    host: 'partner',
    method: 'GET',
    path: '/gym-app/classes/:zelkClassId',
    // The class is looked up as in the app's own routes, so an unknown id is refused here as well.
    // Names are escaped because they are placed into markup.
    handle: ({ world, params }) => {
      const { title, instructor, studio } = requireClass(world, params.zelkClassId);
      return partnerPage(
        { name: 'EQX+', hue: 0 },
        title,
        `<p>${escapeHtml(`${studio.merchant.name} · ${instructor}`)}</p>
<p class="card">You’d book this class here. This simulated page doesn’t book classes.</p>`,
      );
    },
  },
];
