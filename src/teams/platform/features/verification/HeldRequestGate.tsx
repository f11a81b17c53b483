import { selectRequestHash } from '@core/features/otp/state';
import { navigate } from '@core/services/navigation/navigation-ref';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

/** Brings the code screen up wherever the member is, as soon as a request is held for a code. */
export function HeldRequestGate() {
  const requestHash = useSelector(selectRequestHash);
  useEffect(() => {
    if (requestHash) navigate('Otp');
  }, [requestHash]);
  return null;
}
