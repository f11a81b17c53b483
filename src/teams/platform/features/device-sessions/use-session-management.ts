import { logoutUser } from '@core/features/auth/actions';
import { useAppDispatch } from '@core/features/store/hooks';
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

  async function logOut(sessionId: string): Promise<boolean> {
    const isOut = await hasWorked(logoutSession(sessionId), 'Failed to log out session');
    if (isOut) setSessions((all) => all.filter((session) => session.sessionId !== sessionId));
    return isOut;
  }

  /** This device: the app forgets its member as well. Before that, `goHome` leads them off screens for members. */
  async function logOutCurrent(sessionId: string, goHome: () => void): Promise<boolean> {
    const isOut = await hasWorked(logoutSession(sessionId), 'Failed to log out current session');
    if (!isOut) return false;
    goHome();
    await dispatch(logoutUser());
    return true;
  }

  async function logOutAllOthers(): Promise<boolean> {
    const areOut = await hasWorked(logoutAllOtherSessions(), 'Failed to log out all other sessions');
    if (areOut) setSessions((all) => all.filter(({ isCurrent }) => isCurrent));
    return areOut;
  }

  return { sessions, isLoading, error, refresh, logOut, logOutCurrent, logOutAllOthers };
}
