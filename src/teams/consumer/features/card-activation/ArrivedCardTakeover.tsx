import { usePopupCount } from '@core/features/popup-count/use-popup-count';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { focusedRoute } from '@core/services/navigation/linking-screens';
import { navigate, navigationRef } from '@core/services/navigation/navigation-ref';
import { useEffect, useEffectEvent } from 'react';

/** Asks once to activate a card that should have come in the mail. */
export default function ArrivedCardTakeover({ cardId }: { cardId: string }) {
  const { currentData: card } = useGetZelkCardQuery({ cardId });
  const { popupCount, isFetched, incrementPopupCount } = usePopupCount('cardActivationTakeover');
  const isDue = card?.isActivated === false && isFetched && popupCount === 0;

  const show = useEffectEvent(() => {
    // Whoever has gone somewhere meanwhile, or came by a link, is asked at another start.
    if (!navigationRef.isReady() || focusedRoute(navigationRef.getRootState())?.name !== 'HomeTabs') return;
    navigate('ConfirmCard', { cardId });
    void incrementPopupCount();
  });
  useEffect(() => {
    if (isDue) show();
  }, [isDue]);
  return null;
}
