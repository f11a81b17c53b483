import { normalizeState } from '@core/features/gym/member-info';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import type { ResidentUnit } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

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
): MailingAddressInfo | undefined {
  const dispatch = useAppDispatch();
  const { data, loading, loadAttempted } = useSelector(selectPropertyUnit);
  const needsLoad = !data && !loading && !loadAttempted;
  useEffect(() => {
    if (needsLoad) void dispatch(getCurrentUnitAndDetails());
  }, [needsLoad, dispatch]);

  const derived = toMailingAddress(data);
  const isMissing = !current && derived !== undefined;
  const handOver = useEffectEvent(() => {
    if (derived) onDerived(derived);
  });
  useEffect(() => {
    if (isMissing) handOver();
  }, [isMissing]);
  return current ?? derived;
}
