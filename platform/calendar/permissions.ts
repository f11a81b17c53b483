export async function requestPermissions(): Promise<string[]> {
  const { getCalendarPermissions, requestCalendarPermissions } = await import('expo-calendar');
  const { status, granted } = await requestCalendarPermissions();
  if (granted) return [status];
  // An iPhone's member may have let the app add events without seeing any.
  return [(await getCalendarPermissions(true)).status];
}
