import { getStore } from '@core/features/store/current-store';
import { HOUR_MS } from '@core/services/time/durations';
import { getDevicePosition, getLocationPermission } from '@platform/location';
import { type DevicePosition, isPositionAllowed } from '@platform/location/types';
import { within } from '@platform/time-limit';
import { getApproximateLocation } from './requests';
import type { LocationCategory } from './types';

/** A position and how it was come by. */
export interface LocationRecord extends DevicePosition {
  city?: string;
  source?: 'device' | 'ip';
}

export interface LocationOptions {
  /** In milliseconds. */
  timeout?: number;
  /** How old a position may be to be used without reading the device; in milliseconds. Default: five minutes. */
  maximumAge?: number;
  /** A rough position will do when the device gives none. */
  fallbackToIp?: boolean;
}

const DEFAULT_TIMEOUT = 15_000;
const MAXIMUM_AGE = 300_000;
/** While the device finds no position, as often happens indoors, its last one is the best guess for that long. */
const LONGEST_GUESS = HOUR_MS;

export const isLocationFresh = ({ timestamp }: Pick<LocationRecord, 'timestamp'>, maximumAge = MAXIMUM_AGE) =>
  timestamp !== undefined && Date.now() - timestamp <= maximumAge;

/** One line for logs: `Brooklyn (40.6943, -73.9903) [device]`. */
export function formatLocation({ latitude, longitude, city, source }: LocationRecord) {
  const pair = `${latitude.toFixed(4)}, ${longitude.toFixed(4)}`;
  return `${city ? `${city} (${pair})` : pair} [${source}]`;
}

async function approximateLocation(): Promise<LocationRecord> {
  const place = await getStore().dispatch(getApproximateLocation()).unwrap();
  return { ...place, source: 'ip', timestamp: Date.now() };
}

/** Positions for the app's features. Each feature keeps its own last one for five minutes. */
export class LocationManager {
  private readonly kept = new Map<LocationCategory, LocationRecord>();
  private reading?: Promise<LocationRecord>;

  async requestLocation(category: LocationCategory, options: LocationOptions = {}): Promise<LocationRecord> {
    const known = this.kept.get(category);
    if (known && isLocationFresh(known, options.maximumAge)) return known;
    try {
      const position = await within(
        options.timeout ?? DEFAULT_TIMEOUT,
        this.readDevice(),
        'No position was found in time',
      );
      this.kept.set(category, position);
      return position;
    } catch (failure) {
      // A reading that never ends must not hold up the next one.
      this.reading = undefined;
      const isUsable = known && isLocationFresh(known, LONGEST_GUESS);
      if (isUsable && isPositionAllowed(await getLocationPermission())) return known;
      if (!options.fallbackToIp) throw failure;
      // Not kept: the device may know better the next time.
      return approximateLocation().catch(() => Promise.reject(failure));
    }
  }

  clearCache(category: LocationCategory) {
    this.kept.delete(category);
  }

  /** Features that ask at the same time share one reading of the device. */
  private readDevice() {
    if (this.reading) return this.reading;
    const reading = getDevicePosition().then((position): LocationRecord => ({ ...position, source: 'device' }));
    this.reading = reading;
    const forget = () => {
      if (this.reading === reading) this.reading = undefined;
    };
    reading.then(forget, forget);
    return reading;
  }
}

export const locationManager = new LocationManager();
