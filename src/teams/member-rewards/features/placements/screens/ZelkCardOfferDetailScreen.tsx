import { toPlacementRecord } from '@core/features/placements/records';
import { setPlxFootnotes } from '@core/features/placements/state';
import { usePlacementOffers } from '@core/features/placements/use-placement-offers';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import type { SheetHandle } from '@kit/sheets/core/types';
import { showErrorBanner, showInfoBanner } from '@kit/toasts/banners';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { PlxSheet } from '../PlxSheet';
import { useZelkCardOfferPlacement } from '../widgets/PlxZelkCardOffer';

const OPEN_DELAY_MS = 10;

/** A link brings no offer, and gets the card's own. */
function useCardOffer(skip: boolean) {
  const screen = useZelkCardOfferPlacement({ skip });
  const ranked = usePlacementOffers(screen.placement && toPlacementRecord(screen.placement));
  const offer = ranked.offers?.[0];
  const isLoading = screen.isLoading || ranked.isLoading;
  return { offer, isMissing: !skip && !offer && !isLoading, isError: screen.isError || ranked.isError };
}

/** An offer's sheet over the screen that opened it. */
export default function ZelkCardOfferDetailScreen({ route }: ScreenProps<'ZelkCardOfferDetailScreen'>) {
  const dispatch = useAppDispatch();
  const goBack = useNavigationGoBack();
  const sheetRef = useRef<SheetHandle>(null);
  const isFocused = useIsFocused();
  const card = useCardOffer(Boolean(route.params?.offer));
  const offer = route.params?.offer ?? card.offer;

  useEffect(() => {
    if (offer) dispatch(setPlxFootnotes({ offers: [offer], screen: 'ZelkCardOfferDetailScreen' }));
  }, [dispatch, offer]);

  useEffect(() => {
    if (!isFocused || !offer) return;
    const timer = setTimeout(() => sheetRef.current?.present(), OPEN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isFocused, offer]);

  // This screen is transparent, so staying would leave the one below it out of reach.
  const leave = useEffectEvent(() => {
    if (card.isError) showErrorBanner('We couldn’t load this offer', 'Please try again.');
    else showInfoBanner('This offer isn’t available right now');
    goBack();
  });
  // Nobody can leave from under another screen.
  const isOver = isFocused && card.isMissing;
  useEffect(() => {
    if (isOver) leave();
  }, [isOver]);

  return offer ? <PlxSheet offer={offer} sheetRef={sheetRef} onClose={goBack} /> : <ScreenLoading isTransparent />;
}
