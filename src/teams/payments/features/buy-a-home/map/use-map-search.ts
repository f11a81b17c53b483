import type { MapRegion } from '@platform/map/types';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSearchPropertiesMutation } from '../requests';
import { getAreaSearchParams } from '../search';
import type { BuyingPowerProfile, HomeListing, SearchPreferences } from '../types';
import { isLocated, type LocatedHome, mergeHomes } from './rules';

const SHIFT_DELAY_MS = 1000;

interface Options {
  initPreferences: SearchPreferences;
  profile?: BuyingPowerProfile;
  /** A search begins, so the selection no longer applies. */
  onStart: () => void;
  /** Called a moment after a search without a region has replaced the homes. */
  onShift: (firstHome: LocatedHome) => void;
}

interface Request {
  region?: MapRegion;
  preferences?: SearchPreferences;
  sessionToken?: string;
  /** What the map shows no longer holds: all homes are replaced, and the map stays where it is. */
  isUpdate?: boolean;
}

/** The homes on the map. One search runs at a time; one asked for meanwhile is dropped. */
export function useMapSearch({ initPreferences, profile, onStart, onShift }: Options) {
  const [searchProperties, { isLoading, isError }] = useSearchPropertiesMutation();
  const [homes, setHomes] = useState<HomeListing[]>();
  const isRunning = useRef(false);
  const lastRequest = useRef<Request>({});
  /** Searches with the profile of the moment at which it was asked for. */
  const following = useRef<() => boolean>(undefined);
  const [shiftTarget, setShiftTarget] = useState<LocatedHome>();
  const cancelShift = () => setShiftTarget(undefined);
  const shift = useEffectEvent(onShift);
  useEffect(() => {
    if (!shiftTarget) return;
    const timer = setTimeout(() => shift(shiftTarget), SHIFT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [shiftTarget]);

  /** False when nothing was sent. */
  function search(request: Request = {}): boolean {
    if (isRunning.current) return false;
    onStart();
    const { region, preferences = initPreferences, sessionToken, isUpdate } = request;
    const maxPaymentAmount = preferences.maxPaymentAmount ?? initPreferences.maxPaymentAmount;
    const params = getAreaSearchParams({ preferences, profile, region, sessionToken });
    if (!params || !initPreferences.maxPaymentAmount) return false;

    isRunning.current = true;
    lastRequest.current = request;
    cancelShift();
    void searchProperties({ ...params, maxPaymentAmount }).then(({ data }) => {
      isRunning.current = false;
      const next = following.current;
      following.current = undefined;
      // The homes found no longer match what the member has chosen meanwhile.
      if (next?.()) return;
      if (!data) return;
      setHomes((current = []) => mergeHomes(isUpdate ? [] : current, data.homes, region));
      if (!region && !isUpdate) setShiftTarget(data.homes.find(isLocated));
    });
    return true;
  }

  /** For a choice that must not be lost: where a search is running, this one follows it. False when nothing will be sent. */
  function searchNext(request: Request): boolean {
    if (!isRunning.current) return search(request);
    following.current = () => search(request);
    return true;
  }

  return {
    homes,
    isSearching: isLoading,
    isError,
    search,
    searchNext,
    retry: () => search(lastRequest.current),
    priceAgain: () => searchNext({ ...lastRequest.current, isUpdate: true }),
    cancelShift,
  };
}
