import { selectUserId } from '@core/features/user/selectors';
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';

/** Runs `send` once for the life of the screen, as soon as it is ready and the member's id is known. */
export function useOnceWithMember(isReady: boolean, send: (userId: string) => void) {
  const userId = useSelector(selectUserId);
  const isSent = useRef(false);
  useEffect(() => {
    if (isSent.current || !isReady || !userId) return;
    isSent.current = true;
    send(userId);
  });
}
