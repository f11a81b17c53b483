import type { MapPoint, MapRegion } from '@platform/map/types';
import Supercluster from 'supercluster';
import { describeSize, formatRoundedDollars } from '../rules';
import type { HomeListing } from '../types';

export type LocatedHome = HomeListing & MapPoint;

export interface MapItem extends MapPoint {
  id: string;
  type: 'home' | 'cluster';
  label: string;
}

const MAX_CLUSTER_ZOOM = 20;
/** From this zoom on, homes at one address are fanned out, because no zoom would separate them. */
const SPREAD_ZOOM = 18;
const SAME_SPOT_DEGREES = 0.0001;
const SPREAD_SHARE = 0.08;

export const isLocated = (home: HomeListing): home is LocatedHome =>
  typeof home.latitude === 'number' && typeof home.longitude === 'number';

const edgesOf = ({ latitude, longitude, latitudeDelta, longitudeDelta }: MapRegion) => ({
  west: longitude - longitudeDelta / 2,
  south: latitude - latitudeDelta / 2,
  east: longitude + longitudeDelta / 2,
  north: latitude + latitudeDelta / 2,
});

/** Those of the homes that a region shows. */
export function homesWithin(region: MapRegion, homes: HomeListing[]): LocatedHome[] {
  const { west, south, east, north } = edgesOf(region);
  return homes
    .filter(isLocated)
    .filter(
      ({ latitude, longitude }) => latitude >= south && latitude <= north && longitude >= west && longitude <= east,
    );
}

/** A search of a region keeps the homes already in it; any other search starts over. */
export function mergeHomes(current: HomeListing[], found: HomeListing[], region?: MapRegion): HomeListing[] {
  if (!region) return found;
  return [...new Map([...homesWithin(region, current), ...found].map((home) => [home.listingId, home])).values()];
}

/** The latitude up to which something that covers `share` of the map's height, from the bottom, hides the map. */
export const coveredLatitudeOf = (region: MapRegion, share: number) =>
  edgesOf(region).south + region.latitudeDelta * share;

export const zoomOf = ({ longitudeDelta }: MapRegion) => Math.max(0, Math.round(Math.log2(360 / longitudeDelta)));

/** One marker's diagonal, corrected for the rounding in `zoomOf`, so that markers don't overlap between whole zooms. */
export const clusterRadiusOf = (markerRadius: number, region?: MapRegion) =>
  Math.round(2 * markerRadius * (region ? (2 ** zoomOf(region) * region.longitudeDelta) / 360 : 1));

/** At `zoomOf` the map is one tile wide, so `radius` and `mapWidth` are both in points. */
export const createHomesIndex = (homes: HomeListing[], radius: number, mapWidth: number) =>
  new Supercluster<{ home: LocatedHome }>({ radius, extent: mapWidth, maxZoom: MAX_CLUSTER_ZOOM }).load(
    homes.filter(isLocated).map((home) => ({
      type: 'Feature',
      properties: { home },
      geometry: { type: 'Point', coordinates: [home.longitude, home.latitude] },
    })),
  );

const UNKNOWN_PAYMENT = formatRoundedDollars(undefined);

const homeItem = (home: LocatedHome, { latitude, longitude }: MapPoint = home): MapItem => ({
  id: home.listingId,
  type: 'home',
  label: home.monthlyMortgage ? `${formatRoundedDollars(home.monthlyMortgage)}/mo.` : UNKNOWN_PAYMENT,
  latitude,
  longitude,
});

const isOneSpot = (homes: LocatedHome[], first: MapPoint) =>
  homes.every(
    ({ latitude, longitude }) =>
      Math.abs(latitude - first.latitude) < SAME_SPOT_DEGREES &&
      Math.abs(longitude - first.longitude) < SAME_SPOT_DEGREES,
  );

const spread = (homes: LocatedHome[], center: MapPoint, region: MapRegion) =>
  homes.map((home, index) => {
    const angle = (2 * Math.PI * index) / homes.length;
    return homeItem(home, {
      latitude: center.latitude + SPREAD_SHARE * region.latitudeDelta * Math.sin(angle),
      longitude: center.longitude + SPREAD_SHARE * region.longitudeDelta * Math.cos(angle),
    });
  });

export function buildMapItems(homes: HomeListing[], index: ReturnType<typeof createHomesIndex>, region?: MapRegion) {
  const clusters = new Map<string, LocatedHome[]>();
  if (!region || homes.length === 0) return { items: homes.filter(isLocated).map((home) => homeItem(home)), clusters };

  const zoom = zoomOf(region);
  const { west, south, east, north } = edgesOf(region);
  const items = index
    .getClusters([west, south, east, north], Math.min(zoom, MAX_CLUSTER_ZOOM))
    .flatMap(({ properties, geometry }): MapItem[] => {
      if ('home' in properties) return [homeItem(properties.home)];
      const members = index
        .getLeaves(properties.cluster_id, Number.POSITIVE_INFINITY)
        .map((leaf) => leaf.properties.home);
      const [first] = members;
      if (first && zoom >= SPREAD_ZOOM && isOneSpot(members, first)) return spread(members, first, region);
      const id = `cluster-${properties.cluster_id}`;
      const [longitude = 0, latitude = 0] = geometry.coordinates;
      const payments = members.flatMap(({ monthlyMortgage }) => monthlyMortgage || []);
      const label = payments.length > 0 ? `${formatRoundedDollars(Math.min(...payments))}+` : UNKNOWN_PAYMENT;
      clusters.set(id, members);
      return [{ id, type: 'cluster', label, latitude, longitude }];
    });
  return { items, clusters };
}

/** What a screen reader says of a marker. */
export const describeMarker = ({ label }: MapItem, [home, ...others]: HomeListing[]) =>
  home && others.length === 0 ? `${label}, ${describeSize(home)}` : `${label}, ${others.length + 1} homes`;
