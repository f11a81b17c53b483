import { logoutUser } from '@core/features/auth/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { isTransient } from '@core/services/network/retry';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useEffectEvent, useState } from 'react';
import { listDeviceSessions, logoutAllOtherSessions, logoutSession } from './requests';
import type { DeviceSession } from './types';

const hasWorked = (work: Promise<void>, failed: string): Promise<boolean> =>
  work.then(
    () => true,
    (failure: unknown) => {
      console.log(`[Sessions] ${failed}`, failure);
      return false;
    },
  );

/** Where the member is signed in, and how they end it. The list belongs to the screen that shows it. */
export function useSessionManagement() {
  const dispatch = useAppDispatch();
  const [sessions, setSessions] = useState<DeviceSession[]>([]);
  const [isLoading, setIsLoading] = useState(true);
  const [error, setError] = useState<unknown>();

  async function refresh(): Promise<void> {
    setIsLoading(true);
    const listing = listDeviceSessions().then(setSessions);
    listing.then(() => setError(undefined), setError);
    await hasWorked(listing, 'Failed to list sessions').finally(() => setIsLoading(false));
  }

  const start = useEffectEvent(() => void refresh());
  useEffect(() => start(), []);
  useRetryFailed(error !== undefined, () => void refresh());

  async function end(ending: Promise<void>, failed: string, isMeant: (session: DeviceSession) => boolean) {
    if (await hasWorked(ending, failed)) {
      setSessions((all) => all.filter((session) => !isMeant(session)));
      return true;
    }
    // The answer can be lost after the logout. A list without this very session says nothing.
    const listed = await listDeviceSessions().catch(() => []);
    if (listed.length === 0 || listed.some(isMeant)) return false;
    setSessions(listed);
    return true;
  }

  const logOut = (sessionId: string): Promise<boolean> =>
    end(logoutSession(sessionId), 'Failed to log out session', (session) => session.sessionId === sessionId);

  const logOutAllOthers = (): Promise<boolean> =>
    end(logoutAllOtherSessions(), 'Failed to log out all other sessions', ({ isCurrent }) => !isCurrent);

  /** This device: the app forgets its member as well. Before that, `goHome` leads them off screens for members. */
  async function logOutCurrent(sessionId: string, goHome: () => void): Promise<boolean> {
    const isOut = await hasWorked(logoutSession(sessionId), 'Failed to log out current session');
    // When only the answer was lost, the ended session is refused the list. Offline, nobody can tell.
    const isStillIn = () =>
      listDeviceSessions().then((listed) => listed.some(({ isCurrent }) => isCurrent), isTransient);
    if (!isOut && (await isStillIn())) return false;
    goHome();
    await dispatch(logoutUser());
    return true;
  }

  return { sessions, isLoading, error, refresh, logOut, logOutCurrent, logOutAllOthers };
}
