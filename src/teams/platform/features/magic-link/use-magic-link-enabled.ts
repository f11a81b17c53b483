import { useFeatureFlag, useFlagsReady } from '@core/features/flags/use-feature-flags';

/** Until the flags are there nobody is kept from a way in. */
export function useMagicLinkEnabled(): boolean {
  const isOff = useFeatureFlag('appMagicLinkAuthKillswitch');
  return !useFlagsReady() || !isOff;
}
