export async function requestPermissions(): Promise<string[]> {
  const { requestCalendarPermissions } = await import('expo-calendar');
  return [(await requestCalendarPermissions()).status];
}
