import { WalletCardProductEnum } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { skipToken } from '@reduxjs/toolkit/query';
import {
  type CardListArgs,
  useGetCardAccountAttributesQuery,
  useGetCardAccountQuery,
  useGetZelkCardQuery,
  useGetZelkCardsQuery,
} from './requests';
import type { ZelkCard } from './types';

export function useCard() {
  const { currentData } = useGetCardAccountAttributesQuery();
  return { isCardholder: currentData?.isActiveCardholder === true };
}

/** The Morvane card carries the lounge membership. */
export function useMorvaneCheck() {
  const { zelkCards, loadingWallet } = useWallet();
  const cardIds = zelkCards
    .filter(({ cardProduct }) => cardProduct === WalletCardProductEnum.ZELK_MC_CARDLESS_ELBRIN)
    .map(({ uuid }) => uuid);
  return { cardIds, isMorvaneCardholder: cardIds.length > 0, isLoading: loadingWallet };
}

/** The member's Morvane card, else their first Zelk Card. */
export function useCardlessCardId(): string | undefined {
  const { zelkCards } = useWallet();
  return useMorvaneCheck().cardIds[0] ?? zelkCards[0]?.uuid;
}

export function cardsOfSameAccount(cards: ZelkCard[], cardId: string): ZelkCard[] {
  const card = cards.find((candidate) => candidate.cardId === cardId);
  return card ? cards.filter(({ accountId }) => accountId === card.accountId) : [];
}

interface CardListOptions {
  cardId?: string;
  queryArgs?: CardListArgs;
  skip?: boolean;
  refetchOnMountOrArgChange?: boolean;
}

/** With a `cardId`, only the cards of that card's account. */
export function useGetZelkCards({ cardId, queryArgs, ...options }: CardListOptions = {}) {
  const query = useGetZelkCardsQuery(queryArgs, options);
  const narrow = (cards?: ZelkCard[]) => (cards && cardId ? cardsOfSameAccount(cards, cardId) : cards);
  return { ...query, data: narrow(query.data), currentData: narrow(query.currentData) };
}

/** For what changes without the app's knowledge. The parts of one screen load within seconds, and share an answer. */
const KEEPS_UP = { refetchOnMountOrArgChange: 3, refetchOnFocus: true };

/** Purchases change the balance, so every screen that shows it reads it again. */
export const useCardAccount = (cardId: string | undefined) =>
  useGetCardAccountQuery(cardId ? { cardId } : skipToken, KEEPS_UP);

/** The owner, or the member on another phone, may freeze the card and unfreeze it. */
export const useLatestZelkCard = (cardId: string | undefined) =>
  useGetZelkCardQuery(cardId ? { cardId } : skipToken, KEEPS_UP);
