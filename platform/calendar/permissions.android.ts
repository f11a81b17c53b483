import { PermissionsAndroid } from 'react-native';

/** Writing and reading are two permissions here, and an event needs both. */
export async function requestPermissions(): Promise<string[]> {
  const { WRITE_CALENDAR, READ_CALENDAR } = PermissionsAndroid.PERMISSIONS;
  const write = await PermissionsAndroid.request(WRITE_CALENDAR);
  return [write, await PermissionsAndroid.request(READ_CALENDAR)];
}
