import { useFlag, useVariant } from '@core/features/flags/flag-client';
import { isRecord } from '@core/services/utilities/is-record';

interface FlagVariant {
  enabled?: boolean;
  payload?: { type?: string; value?: string };
}

/** Whether a flag's variant names the restaurant. A payload that lists none means all of them. */
export function checkMerchantFeatureFlag(
  { enabled, payload }: FlagVariant,
  merchantId: string | undefined,
  flagName: string,
): boolean {
  if (!enabled || !merchantId) return false;
  if (payload?.type !== 'json' || !payload.value) return true;
  try {
    const named: unknown = JSON.parse(payload.value);
    if (Array.isArray(named)) return named.includes(merchantId);
    if (isRecord(named)) return Object.values(named).includes(merchantId);
    return typeof named === 'string' ? named === merchantId : true;
  } catch (failure) {
    console.warn(`Failed to parse merchant IDs from variant payload for flag ${flagName}:`, failure);
    return false;
  }
}

/** A feature that can be switched on for some restaurants only. */
export function useFeatureFlagForMerchant(flagName: string, merchantId: string | undefined): boolean {
  const isOn = useFlag(flagName);
  const variant = useVariant(flagName);
  if (!isOn) return false;
  return variant.enabled ? checkMerchantFeatureFlag(variant, merchantId, flagName) : true;
}
