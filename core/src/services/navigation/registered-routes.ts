import type { AnyRouteEntry } from './route-entry';

const entries = new Map<string, AnyRouteEntry>();

/** The app hands in its features' route entries at start-up, since `core` can't import them. */
export function registerRoutes(routes: readonly AnyRouteEntry[]) {
  for (const entry of routes) entries.set(entry.name, entry);
}

export const registeredRoutes: ReadonlyMap<string, AnyRouteEntry> = entries;
