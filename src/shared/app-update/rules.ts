import type { FeatureVariant } from '@core/features/flags/types';
import { isRecord } from '@core/services/utilities/is-record';

export interface BrandUpdateConfig {
  minAppVersion: string;
  updateMessage: string;
}

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';

/** A screen's entry in the flag. People edit the payload by hand, so a malformed entry counts as none. */
export function getBrandUpdateConfig(
  { enabled, payload }: Partial<FeatureVariant>,
  screenName: string,
): BrandUpdateConfig | undefined {
  const entry = enabled && isRecord(payload?.value) ? payload.value[screenName] : undefined;
  if (!isRecord(entry)) return undefined;
  const { minAppVersion, updateMessage } = entry;
  return isText(minAppVersion) && isText(updateMessage) ? { ...entry, minAppVersion, updateMessage } : undefined;
}
