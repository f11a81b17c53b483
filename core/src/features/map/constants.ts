export const DEFAULT_COORDINATES = { latitude: 40.73, longitude: -74 };
/** The span of a region, in degrees. */
export const DEFAULT_DELTA = 0.02;
export const FIT_EDGE_WIDTH_PX = 20;
export const CAMERA_ANIMATION_TIME_MS = 300;
export const DEFAULT_DEBOUNCE_INTERVAL_MS = 1000;

/** How far the map must move, or by how many levels it must zoom, before a new search is due. */
export const DEFAULT_SEARCH_DISTANCE_THRESHOLD = 0.5;
export const DEFAULT_SEARCH_ZOOM_THRESHOLD = 1.2;

export const DEFAULT_MIN_CLUSTER_ZOOM = 1;
export const DEFAULT_MAX_CLUSTER_ZOOM = 16;
export const MAP_TILE_SIZE = 256;

/** Prefixes of React keys. */
export const MARKER_KEY = 'item-marker-';
export const LABEL_KEY = 'item-label-';
export const CLUSTER_KEY = 'item-cluster-';
export const CLUSTER_CONTENT_KEY = 'cluster-content-';

export const KM_IN_ONE_MERIDIAN_DEGREE = 110.574;
export const KM_IN_ONE_EQUATOR_DEGREE = 111.32;

/** The zoom levels at which a search result's merchants appear and get a full pin; see `convertToMapItem`. */
export const SMALL_RADIUS_BASE_ZOOM_THRESHOLD = 15;
export const SMALL_RADIUS_ZOOM_RANGE = 2;
export const SMALL_RADIUS_VISIBILITY_BASE_THRESHOLD = 13;
export const SMALL_RADIUS_VISIBILITY_ZOOM_RANGE = 2;
export const MEDIUM_RADIUS_BASE_ZOOM_THRESHOLD = 13;
export const MEDIUM_RADIUS_ZOOM_RANGE = 4;
export const MEDIUM_RADIUS_VISIBILITY_BASE_THRESHOLD = 11;
export const MEDIUM_RADIUS_VISIBILITY_ZOOM_RANGE = 3;
export const LARGE_RADIUS_ZOOM_RANGE = 17;
