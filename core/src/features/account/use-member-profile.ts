import { getUser } from '@core/features/auth/get-user';
import { useAppDispatch } from '@core/features/store/hooks';
import { useUser } from '@core/features/user/use-user';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useEffectEvent, useState } from 'react';

/**
 * The member with the contacts that only the service knows. They are read at sign-in and after a start; a screen that
 * shows them reads them if it is there first, and says whether that failed.
 */
export function useMemberProfile() {
  const dispatch = useAppDispatch();
  const member = useUser();
  const isKnown = member.email !== '';

  const [result, setResult] = useState<{ error: unknown }>();

  const read = () => dispatch(getUser()).then((error) => setResult({ error }));
  const readFirst = useEffectEvent(() => void read());
  useEffect(() => {
    if (!isKnown) readFirst();
  }, [isKnown]);

  // A member can be without an email: only a failed read leaves it unknown.
  const hasFailed = result?.error !== undefined && !isKnown;
  useRetryFailed(hasFailed, () => void read());

  return { ...member, hasFailed, error: result?.error, retry: read };
}
