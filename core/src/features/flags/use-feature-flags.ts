import { trackEvent } from '@core/services/analytics/session-analytics';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useIsFlagClientReady } from './live-client';
import { selectFeatureFlags, selectFeatureVariant, selectInitialFlagsFetched } from './state';
import type { FeatureVariant } from './types';

/** Store name → on or off, as the last delivered set has it. Most screens read flags here. */
export const useFeatureFlags = () => useSelector(selectFeatureFlags);

/** Takes the store name: `appPasskeyAuthKillswitch`. A flag that was never delivered is off. */
export const useFeatureFlag = (name: string) => useFeatureFlags()[name] ?? false;

/** The flags of this run have arrived. */
export function useFlagsReady() {
  const isClientReady = useIsFlagClientReady();
  return useSelector(selectInitialFlagsFetched) && isClientReady;
}

const NO_VARIANT: Partial<FeatureVariant> = {};
/** One report a variant for each run of the app, however many screens read it. */
const reported = new Set<string>();

/** Takes the store name. An empty record when the flag has no variant. */
export function useFeatureVariant(name: string): Partial<FeatureVariant> {
  const variant = useSelector(selectFeatureVariant)[name] ?? NO_VARIANT;
  const isToReport = Boolean(variant.enabled && variant.impressionData);

  useEffect(() => {
    if (!isToReport || reported.has(name)) return;
    reported.add(name);
    trackEvent('getVariant', { featureName: name, variant: variant.name });
  }, [isToReport, name, variant.name]);

  return variant;
}
