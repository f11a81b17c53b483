import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { reportError } from '@core/services/errors/report-error';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useAppState } from '@core/services/utilities/use-app-state';
import { ZelkVgsModule } from '@platform/secure-reveal';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { GiftCardTrackingEvents } from './events';
import { secretsPath } from './requests';

type Status = 'loading' | 'shown' | 'failed';

async function fillLabels(cardId: string, isWanted: () => boolean) {
  const { accessToken } = await sessionManager.getValidAccessToken();
  if (!isWanted()) return;
  ZelkVgsModule.giftCardInit();
  const headers = { Authorization: `Bearer ${accessToken}` };
  await ZelkVgsModule.giftCardRevealData({ path: secretsPath(cardId), headers });
}

/** Fills the gift card's secure labels while the screen is in front, and clears them when it isn't. */
export function useGiftCardReveal(cardId: string) {
  const isFocused = useIsFocused();
  const { isAppFocused } = useAppState();
  const [attempt, setAttempt] = useState(0);
  const [result, setResult] = useState<{ key: string; status: Status }>();
  const key = isFocused && isAppFocused ? `${cardId} ${attempt}` : undefined;

  useEffect(() => {
    if (!key) return undefined;
    let isCurrent = true;
    fillLabels(cardId, () => isCurrent).then(
      () => isCurrent && setResult({ key, status: 'shown' }),
      (error: unknown) => {
        if (!isCurrent) return;
        setResult({ key, status: 'failed' });
        const metadata = { errorMessage: error instanceof Error ? error.message : 'Unknown' };
        const code = GiftCardTrackingEvents.GIFT_CARD_REVEAL_ERROR;
        trackEvent(ZelkEventType.ERROR, { code, metadata }).catch(reportError);
      },
    );
    return () => {
      isCurrent = false;
      ZelkVgsModule.giftCardInit();
    };
  }, [cardId, key]);

  const status: Status = result && result.key === key ? result.status : 'loading';
  const retry = () => setAttempt(attempt + 1);
  // The connection of a phone that slept is often not back yet when the member is.
  useRetryFailed(status === 'failed', retry);
  return { status, retry };
}
