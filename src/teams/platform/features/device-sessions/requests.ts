import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import { getKeycloakAccountUrl } from '@core/services/config/hosts';
import { path } from '@core/services/network/path';
import { toDeviceSessions } from './rules';
import type { DeviceSession, SessionDevice } from './types';

const JSON_BODY = { 'Content-Type': 'application/json' };

const request = (address: string, extraHeaders: Record<string, string> = JSON_BODY) => ({
  url: getKeycloakAccountUrl() + address,
  baseApiHost: '' as const,
  auth: true,
  extraHeaders,
});

export async function listDeviceSessions(): Promise<DeviceSession[]> {
  console.log('[Sessions] Listing active sessions');
  const { data } = await coreFetcher.get<SessionDevice[]>(
    request('/sessions/devices', { Accept: 'application/json', ...JSON_BODY }),
  );
  return Array.isArray(data) ? toDeviceSessions(data) : [];
}

export async function logoutSession(sessionId: string): Promise<void> {
  console.log('[Sessions] Logging out session', sessionId);
  await coreFetcher.delete(request(path`/sessions/${sessionId}`));
}

/** Every session but the one that asks. */
export async function logoutAllOtherSessions(): Promise<void> {
  console.log('[Sessions] Logging out all other sessions');
  await coreFetcher.delete(request('/sessions'));
}
