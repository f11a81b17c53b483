import { memberKey } from '@core/features/auth/member-keys';
import { selectUnitedCard } from '@core/features/wallet/item-tests';
import { useGetWalletQuery } from '@core/features/wallet/requests';
import { MINUTE_MS } from '@core/services/time/durations';
import { useZelkString, zelkStorage } from '@platform/key-value/zelk-storage';
import { useState } from 'react';
import { PARTNER_CARD_JUST_ADDED_KEY } from './constants';

const RECENCY_MS = 10 * MINUTE_MS;

/** Call for any added card: only the wallet can tell whether it is a partner's. */
export function markCardJustAdded(cardId: number) {
  zelkStorage.setString(memberKey(PARTNER_CARD_JUST_ADDED_KEY), String(cardId));
}

/** Finds the partner card that was added last, until `acknowledge` is called. */
export function usePartnerCardLinkedDetection({ skipRecencyCheck = false }: { skipRecencyCheck?: boolean } = {}) {
  const [{ key, openedAt }] = useState(() => ({ key: memberKey(PARTNER_CARD_JUST_ADDED_KEY), openedAt: Date.now() }));
  const [cardId] = useZelkString(key);
  const cards = useGetWalletQuery(undefined, { skip: !cardId }).currentData?.creditCards;
  const partnerCard = cards?.find((card) => String(card.id) === cardId && selectUnitedCard(card));
  const isRecent = openedAt - Date.parse(partnerCard?.createTime ?? '') < RECENCY_MS;
  return {
    hasJustAddedPartnerCard: partnerCard !== undefined && (skipRecencyCheck || isRecent),
    partnerCard,
    acknowledge: () => zelkStorage.remove(key),
  };
}
