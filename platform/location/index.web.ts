import { mayAskForLocation } from './settings';
import { type DevicePosition, PERMISSION_ACCESS, type PermissionAccess } from './types';

const accesses: Record<PermissionState, PermissionAccess> = {
  granted: PERMISSION_ACCESS.GRANTED,
  prompt: PERMISSION_ACCESS.DENIED,
  denied: PERMISSION_ACCESS.BLOCKED,
};

/** What the browser allows now; the member is not asked. */
export async function getLocationPermission(): Promise<PermissionAccess> {
  if (!navigator.geolocation || !navigator.permissions) return PERMISSION_ACCESS.UNAVAILABLE;
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  return accesses[state];
}

/** As fresh as anyone needs it, and old enough that the reading which asks for permission serves the next one too. */
const MAXIMUM_AGE = 10_000;

/** Counted from the member's consent. Whether a position is found in time does not matter here. */
const LONGEST_SEARCH = 10_000;

/** A browser asks only when a position is read. */
export async function requestLocationPermission(): Promise<PermissionAccess> {
  if (!navigator.geolocation) return PERMISSION_ACCESS.UNAVAILABLE;
  if (!mayAskForLocation()) return getLocationPermission();
  try {
    await readPosition(LONGEST_SEARCH);
    return PERMISSION_ACCESS.GRANTED;
  } catch (error) {
    // Allowed, but no position to be had just now.
    if ((error as GeolocationPositionError).code !== 1) return PERMISSION_ACCESS.GRANTED;
    return getLocationPermission();
  }
}

const readPosition = (timeout?: number) =>
  new Promise<DevicePosition>((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords, timestamp }) =>
        resolve({ latitude: coords.latitude, longitude: coords.longitude, accuracy: coords.accuracy, timestamp }),
      reject,
      { maximumAge: MAXIMUM_AGE, timeout },
    );
  });

/** Like the phones, this asks the member nothing: it is refused as long as the position is not allowed. */
export async function getDevicePosition(): Promise<DevicePosition> {
  const access = await getLocationPermission();
  if (access !== PERMISSION_ACCESS.GRANTED) throw new Error('The position is not allowed');
  return readPosition();
}
