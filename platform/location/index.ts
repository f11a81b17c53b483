import type { LocationPermissionResponse } from 'expo-location';
import { Platform } from 'react-native';
import { mayAskForLocation } from './settings';
import { type DevicePosition, isPositionAllowed, PERMISSION_ACCESS, type PermissionAccess } from './types';

// Loaded when a position is first wanted: the app starts without it.
const kit = () => import('expo-location');

function accessOf({ granted, canAskAgain, ios, android }: LocationPermissionResponse): PermissionAccess {
  if (granted) {
    const isRough = ios?.accuracy === 'reduced' || android?.accuracy === 'coarse';
    return isRough ? PERMISSION_ACCESS.LIMITED : PERMISSION_ACCESS.GRANTED;
  }
  return canAskAgain ? PERMISSION_ACCESS.DENIED : PERMISSION_ACCESS.BLOCKED;
}

/** What the system allows now; the member is not asked. */
export const getLocationPermission = async () => accessOf(await (await kit()).getForegroundPermissionsAsync());

export async function requestLocationPermission(): Promise<PermissionAccess> {
  if (!mayAskForLocation()) return getLocationPermission();
  const { enableNetworkProviderAsync, hasServicesEnabledAsync, requestForegroundPermissionsAsync } = await kit();
  const access = accessOf(await requestForegroundPermissionsAsync());
  // An Android phone may have the position switched off for all apps, and offers here to switch it on.
  if (Platform.OS === 'android' && isPositionAllowed(access) && !(await hasServicesEnabledAsync())) {
    await enableNetworkProviderAsync().catch(() => {});
  }
  return access;
}

/** The caller bounds the wait: the system's own can last for minutes indoors. */
export async function getDevicePosition(): Promise<DevicePosition> {
  const { getCurrentPositionAsync, Accuracy } = await kit();
  const { coords, timestamp } = await getCurrentPositionAsync({
    accuracy: Accuracy.Balanced,
    // Android would put a question of its own before whoever has switched the position off.
    mayShowUserSettingsDialog: false,
  });
  return { latitude: coords.latitude, longitude: coords.longitude, accuracy: coords.accuracy ?? undefined, timestamp };
}
