import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { usePointsToCash } from '@core/features/points-to-cash/use-points-to-cash';
import { useRefetchOnAnyReturn } from '@core/services/navigation/use-refetch-on-return';
import { useEffect, useEffectEvent, useState } from 'react';
import { useGetCardsQuery, useGetGiftCardCreditQuery } from './requests';
import { getInactiveGiftCardsData, getYourGiftCardsCarouselData, groupByTab } from './rules';
import { GIFT_CARD_STATUS, YourGiftCardsTabStatus } from './texts';

/** What the member can spend on gift cards: all their points, and their gift card credit. */
export function useGiftCardValue(partnerId?: string) {
  const points = usePointsToCash({ useCase: ConvertPointsUseCase.GIFT_CARD, partnerId });
  const { data, isFetching } = useGetGiftCardCreditQuery();
  const credit = data?.totalValue ?? 0;
  return {
    hasBonus: points.hasBonus,
    availableDiscount: points.availableDiscount,
    dollarAmount: points.availableCredit + credit,
    isLoadingValue: points.isLoading || isFetching,
    hasCreditValue: credit !== 0,
    multiplier: points.multiplier,
  };
}

type ErrorCallback = (error: unknown) => void;

function useCardList(errorCallback?: ErrorCallback) {
  const { data, isError, error, isFetching, refetch } = useGetCardsQuery();
  const report = useEffectEvent((failure: unknown) => errorCallback?.(failure));
  useEffect(() => {
    if (isError) report(error);
  }, [isError, error]);
  return { giftCards: data?.cards ?? [], isError, error, isFetching, refetch };
}

/** The home's carousel: gift card credit first, then the cards that can still be used. */
export function useActiveGiftCards(errorCallback?: ErrorCallback) {
  const { giftCards, isError, error, refetch } = useCardList(errorCallback);
  // A friend may have opened a gift meanwhile, and its own page says so.
  useRefetchOnAnyReturn(refetch);
  const { data: credit } = useGetGiftCardCreditQuery();
  const giftcards = getYourGiftCardsCarouselData({ giftCards, yourGiftCardCredit: credit?.totalValue });
  return { giftcards, isEmpty: giftcards.length === 0, isError, error };
}

export function useInactiveGiftCardsData({ errorCallback }: { errorCallback?: ErrorCallback } = {}) {
  const { giftCards, isError, error, isFetching } = useCardList(errorCallback);
  const inactive = getInactiveGiftCardsData({ giftCards });
  return { ...inactive, isLoading: isFetching, isError, error, isEmpty: inactive.giftcards.length === 0 };
}

const findTab = (name: string) => GIFT_CARD_STATUS.find((tab) => tab.name === name) ?? GIFT_CARD_STATUS[0];

export function useGiftCardsByStatus(initialTab: `${YourGiftCardsTabStatus}` = YourGiftCardsTabStatus.ACTIVE) {
  // A friend may have opened a gift since the home page, or this one, listed it.
  const options = { refetchOnMountOrArgChange: true };
  const { data, isFetching, isError, error, refetch } = useGetCardsQuery(undefined, options);
  useRefetchOnAnyReturn(refetch);
  const [selectedStatus, setSelectedStatus] = useState(() => findTab(initialTab));
  return {
    giftCards: groupByTab(data?.cards ?? [])[selectedStatus.name],
    selectedStatus,
    onSelect: (id: string) => setSelectedStatus((current) => GIFT_CARD_STATUS.find((tab) => tab.id === id) ?? current),
    isLoading: isFetching,
    isError,
    error,
    refetch,
  };
}
