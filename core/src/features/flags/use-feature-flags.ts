import { useSelector } from 'react-redux';
import { useIsFlagClientReady } from './live-client';
import { selectFeatureFlags, selectInitialFlagsFetched } from './state';

/** Store name → on or off, as the last delivered set has it. Most screens read flags here. */
export const useFeatureFlags = () => useSelector(selectFeatureFlags);

/** Takes the store name: `appPasskeyAuthKillswitch`. A flag that was never delivered is off. */
export const useFeatureFlag = (name: string) => useFeatureFlags()[name] ?? false;

/** The flags of this run have arrived. */
export function useFlagsReady() {
  const isClientReady = useIsFlagClientReady();
  return useSelector(selectInitialFlagsFetched) && isClientReady;
}
