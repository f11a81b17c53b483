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

/** A browser asks only when a position is read. */
export async function requestLocationPermission(): Promise<PermissionAccess> {
  if (!navigator.geolocation) return PERMISSION_ACCESS.UNAVAILABLE;
  try {
    await getDevicePosition();
    return PERMISSION_ACCESS.GRANTED;
  } catch (error) {
    // Allowed, but no position to be had just now.
    if ((error as GeolocationPositionError).code !== 1) return PERMISSION_ACCESS.GRANTED;
    return getLocationPermission();
  }
}

export const getDevicePosition = () =>
  new Promise<DevicePosition>((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords, timestamp }) =>
        resolve({ latitude: coords.latitude, longitude: coords.longitude, accuracy: coords.accuracy, timestamp }),
      reject,
      { maximumAge: 60_000 },
    );
  });
