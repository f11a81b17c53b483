import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import type { AddressPrediction } from '@core/features/places/types';
import { getAddressObject } from '@core/features/residence/address';
import { getAddressDetails } from '@core/features/residence/place-details';
import type { PlaceDetails } from '@core/features/residence/types';
import { reportError } from '@core/services/errors/report-error';
import { createLatestAnswer } from '@core/services/submission/latest-answer';
import { showErrorBanner } from '@kit/toasts/banners';
import { useEffect, useRef, useState } from 'react';

/**
 * Finds the parts of the suggestion that the member chose. An answer that is overtaken by a later choice is dropped.
 * Empty the form at the choice, and let `fill` keep what was typed while the answer was on its way. The form can't be
 * submitted until then.
 */
export function useAddressLookUp(
  { isFilling, setFilling }: { isFilling: boolean; setFilling: (isFilling: boolean) => void },
  useV2 = false,
) {
  const { appUsePlacesAutocomplete } = useFeatureFlags();
  const isAwaited = useRef(false);
  useEffect(() => {
    isAwaited.current = isFilling;
    return () => {
      isAwaited.current = false;
    };
  }, [isFilling]);
  const [askLatest] = useState(() => createLatestAnswer((ask: () => Promise<PlaceDetails>) => ask()));

  return async function lookUp(
    { place_id }: AddressPrediction,
    sessionToken: string,
    fill: (address: ReturnType<typeof getAddressObject>) => void,
  ) {
    setFilling(true);
    try {
      const found = await askLatest(() =>
        getAddressDetails(place_id, sessionToken, useV2, false, Boolean(appUsePlacesAutocomplete)),
      );
      if (!found) return;
      setFilling(false);
      const { address_components } = found.answer.result;
      if (!address_components) throw new Error('The place has no address');
      const address = getAddressObject(address_components, { includeLineTwo: true });
      fill({ ...address, lineOne: address.lineOne.trim() });
    } catch (error) {
      reportError(error, { source: 'address-form' });
      // Whoever has typed it by hand may have saved it by now, and would believe that this failed.
      if (isAwaited.current) showErrorBanner('We couldn’t load that address. You can enter it below.');
      setFilling(false);
    }
  };
}
