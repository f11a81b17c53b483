import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { path } from '@core/services/network/path';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useAppState } from '@core/services/utilities/use-app-state';
import { ZelkVgsModule } from '@platform/secure-reveal';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';

type Status = 'loading' | 'shown' | 'failed';

/** Fills the card's secure labels while the screen is in front, and clears them when it isn't. */
export function useCardReveal(cardId: string) {
  const isFocused = useIsFocused();
  const { isAppFocused } = useAppState();
  const [attempt, setAttempt] = useState(0);
  const [result, setResult] = useState<{ key: string; status: Status }>();
  const key = isFocused && isAppFocused ? `${cardId} ${attempt}` : undefined;

  useEffect(() => {
    if (!key) return undefined;
    let isCurrent = true;
    let hasStarted = false;
    const settle = (status: Status) => isCurrent && setResult({ key, status });
    sessionManager
      .getValidAccessToken()
      .then(({ accessToken }) => {
        if (!isCurrent) return undefined;
        ZelkVgsModule.initShow();
        hasStarted = true;
        const headers = { Authorization: `Bearer ${accessToken}` };
        return ZelkVgsModule.revealData({ path: path`/zelk-card/cards/${cardId}/details`, headers, cardRef: cardId });
      })
      .then(
        () => settle('shown'),
        () => settle('failed'),
      );
    return () => {
      isCurrent = false;
      if (hasStarted) ZelkVgsModule.cleanupCardLabels(cardId);
    };
  }, [cardId, key]);

  const status: Status = result && result.key === key ? result.status : 'loading';
  const retry = () => setAttempt(attempt + 1);
  // The connection of a phone that slept is often not back yet when the member is.
  useRetryFailed(status === 'failed', retry);
  return { status, retry };
}
