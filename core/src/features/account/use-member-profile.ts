import { getUser } from '@core/features/auth/get-user';
import { useAppDispatch } from '@core/features/store/hooks';
import { useUser } from '@core/features/user/use-user';
import { useLayoutEffect } from 'react';

/**
 * The member with the contacts that only the service knows. They are read at sign-in; whoever comes back later with a
 * session that goes on has them read by the first screen that shows them.
 */
export function useMemberProfile() {
  const dispatch = useAppDispatch();
  const member = useUser();
  const isKnown = member.email !== '';

  // Before the first drawing, so that contacts nobody has asked for yet don't look like ones that could not be read.
  useLayoutEffect(() => {
    if (!isKnown) void dispatch(getUser());
  }, [dispatch, isKnown]);

  return { ...member, readAgain: () => void dispatch(getUser()) };
}
