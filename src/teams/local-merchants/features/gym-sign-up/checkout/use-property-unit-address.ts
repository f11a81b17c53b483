import type { ResidentUnit } from '@core/features/residence/types';
import { useCurrentUnit } from '@core/features/residence/use-current-unit';
import { normalizeState } from '@core/services/format/us-states';
import { useEffect, useEffectEvent } from 'react';

export interface MailingAddressInfo {
  lineOne: string;
  lineTwo: string;
  city: string;
  state: string;
  zip: string;
}

export function toMailingAddress(unit?: ResidentUnit): MailingAddressInfo | undefined {
  const { lineOne, name = '', city, state, zip } = unit ?? {};
  if (!lineOne || !city || !state || !zip) return undefined;
  return { lineOne, lineTwo: name, city, state: normalizeState(state), zip };
}

/** The address of the form, which starts as the member's home. `onDerived` gets that home while the form has no address. */
export function usePropertyUnitAddress(
  current: MailingAddressInfo | undefined,
  onDerived: (address: MailingAddressInfo) => void,
) {
  const { unit, loading } = useCurrentUnit();
  const derived = toMailingAddress(unit);
  const isMissing = !current && derived !== undefined;
  const handOver = useEffectEvent(() => {
    if (derived) onDerived(derived);
  });
  useEffect(() => {
    if (isMissing) handOver();
  }, [isMissing]);
  return { address: current ?? derived, isLoading: !current && loading };
}
