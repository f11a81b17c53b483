import type { ReauthInfo } from '@app/teams/platform/features/auth/reauth-result';
import { isAxiosError } from 'axios';

interface DemandBody {
  error?: { customProperties?: { currentLoginMethod?: string; alternativeLoginMethods?: string[] } };
}

export function extractReauthInfo({ error }: DemandBody): ReauthInfo {
  const { currentLoginMethod, alternativeLoginMethods } = error?.customProperties ?? {};
  if (alternativeLoginMethods?.length) return { currentLoginMethod, alternativeLoginMethods };
  return { currentLoginMethod, alternativeLoginMethods: currentLoginMethod ? [currentLoginMethod] : [] };
}

/** A refusal that names ways to sign in again asks for one; any other is a failure. */
export function readReauthDemand(failure: unknown): ReauthInfo | undefined {
  const body = isAxiosError<DemandBody>(failure) ? failure.response?.data : undefined;
  const properties = body?.error?.customProperties;
  if (!body || !properties) return undefined;
  const isDemand = 'currentLoginMethod' in properties || 'alternativeLoginMethods' in properties;
  return isDemand ? extractReauthInfo(body) : undefined;
}
