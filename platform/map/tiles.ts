/**
 * A build's own map tiles: a URL with `{z}`, `{x}`, `{y}` and, where the provider has both looks, `{scheme}` (light or
 * dark). Phones need raster tiles, and show the system's map without this setting.
 */
const configuredUrl = process.env.EXPO_PUBLIC_MAP_TILES_URL || undefined;

/** The credit that the tiles' provider asks for. */
export const TILES_ATTRIBUTION = process.env.EXPO_PUBLIC_MAP_TILES_ATTRIBUTION || undefined;

type Scheme = 'light' | 'dark';

export const configuredTilesUrl = (scheme: Scheme) => configuredUrl?.replace('{scheme}', scheme);

const staticHost = process.env.EXPO_PUBLIC_PRODUCTION_STATIC_HOST || '/-/static';

/** The tiles of the program's own static host, which are drawings that only browsers can show. */
export const defaultTilesUrl = (scheme: Scheme) => `${staticHost}/tiles/${scheme}/{z}/{x}/{y}.svg`;

/** Shown until the tiles arrive. */
export const GROUND_COLORS = { light: '#F0EDE6', dark: '#20252E' };

/** On the ground. */
export const TEXT_COLORS = { light: '#15181F', dark: '#FAF9F6' };
