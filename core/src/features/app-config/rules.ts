import { getAppVersion } from '@core/services/config/platform-facts';
import type { AppVersioningAnswer, RecommendedAppVersion, VersionDocument } from './types';

const numbersOf = (version: string) => version.split('.').map((part) => Number.parseInt(part, 10) || 0);

/** Compares number by number, so that 4.9 stands below 4.10. */
export function isBelowVersion(installed: string, minimum: string) {
  const [ours, theirs] = [numbersOf(installed), numbersOf(minimum)];
  for (let i = 0; i < Math.max(ours.length, theirs.length); i++) {
    const difference = (ours[i] ?? 0) - (theirs[i] ?? 0);
    if (difference !== 0) return difference < 0;
  }
  return false;
}

/** A document without a readable version must not lock anybody out. */
export const isBelowMinimumVersion = (document?: VersionDocument) =>
  typeof document?.minimumVersion === 'string' && isBelowVersion(getAppVersion, document.minimumVersion);

export function recommendedVersionOf(answer?: AppVersioningAnswer): RecommendedAppVersion {
  const { recommendedVersion, updateMessage, updateButtonText } = answer?.appVersioning ?? {};
  return {
    isAppBelowRecommendedVersion:
      Boolean(recommendedVersion) && isBelowVersion(getAppVersion, recommendedVersion as string),
    updateMessage: updateMessage ?? '',
    updateButtonText: updateButtonText ?? '',
  };
}
