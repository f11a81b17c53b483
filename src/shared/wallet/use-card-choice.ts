import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { CREDIT_CARD_ONLY_CONSTRAINTS, type WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import type { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trustedNow } from '@core/services/time/event-countdown';
import { useState } from 'react';
import { useAddedMethod } from './use-added-method';

interface CardChoice {
  selectedId?: number;
}

type PickCard = (cards: readonly WalletCreditCard[]) => WalletCreditCard | undefined;

const JUST_ADDED_MS = 10_000;

/** The card that the member has just added, which they mean to pay with. */
export function findJustAdded(cards: readonly WalletCreditCard[], now: number): WalletCreditCard | undefined {
  const ageOf = ({ createTime }: WalletCreditCard) => (createTime ? now - Date.parse(createTime) : Number.NaN);
  // On a clock that is behind, every card of the last hours or days would be newer than now.
  return cards
    .filter((card) => Math.abs(ageOf(card)) < JUST_ADDED_MS)
    .sort((one, other) => ageOf(one) - ageOf(other))[0];
}

/**
 * What a changed wallet does to the choice of the card. Until there is one, a card that the member has just added pays. Once
 * there is, no other takes its place, even if it is gone: it may have been added for something else, such as the ride that
 * is booked beside a restaurant's check. `useAddedMethod` chooses one that was added for this.
 */
export const chooseCard = (
  cards: readonly WalletCreditCard[],
  choice: CardChoice,
  now: number,
  pickFirst: PickCard,
): CardChoice =>
  choice.selectedId === undefined ? { selectedId: (findJustAdded(cards, now) ?? pickFirst(cards))?.id } : choice;

/** Reads the wallet, points and credits again. A refused submission does so by itself. */
export const refreshPayment = () => walletApi.util.invalidateTags(['Wallet', ...REWARD_BALANCE_TAGS]);

export function usePaymentRefresh() {
  const dispatch = useAppDispatch();
  return () => {
    dispatch(refreshPayment());
  };
}

interface Options {
  /** Finds the card that pays until the member chooses. */
  pickFirst?: PickCard;
  /**
   * What is paid for, such as a check. Its checkout keeps the member's card while they are elsewhere in the app. If the
   * like can be bought again, `clearFormDrafts` of it in the submission's `onAccepted`.
   */
  purchaseId?: string;
}

/** The card that pays, chosen from those that the wallet's constraints accept. Give `payWith` to `PayWith`. */
export function useCardChoice(
  useCase: WalletUseCase,
  { pickFirst = getPreferredCreditCardForCheckout, purchaseId }: Options = {},
) {
  const { validPaymentAccounts, loadingWallet, walletError } = useWallet(useCase);
  const cards = validPaymentAccounts.filter(checkIsWalletCreditCard);
  const isForCreditCards = CREDIT_CARD_ONLY_CONSTRAINTS.some((constraint) => constraint === useCase);
  const kind = isForCreditCards ? 'credit card' : 'card';
  const addScopes: AcceptedPaymentMethod[] | undefined = isForCreditCards ? ['THIRD_PARTY_CREDIT_CARD'] : undefined;
  const cardIds = cards.map(({ id }) => id).join();
  const [knownIds, setKnownIds] = useState('');
  const { choice, choose, adjust } = useKeptChoice<CardChoice>(`${purchaseId}:card:${useCase}`, {});
  if (cardIds !== knownIds) {
    setKnownIds(cardIds);
    adjust((former) => chooseCard(cards, former, trustedNow(), pickFirst));
  }
  const card = cards.find(({ id }) => id === choice.selectedId);
  const select = ({ id }: WalletCreditCard) => (purchaseId ? choose : adjust)({ selectedId: id });
  const adding = useAddedMethod(cards, select);

  function findProblem(): string | undefined {
    if (card) return undefined;
    if (cards.length > 0) return `Choose a ${kind}`;
    if (loadingWallet) return 'Loading your cards';
    return walletError ? 'Try again to see your cards' : `Add a ${kind}`;
  }

  return {
    card,
    /** Why a main button that needs a card is off. */
    cardProblem: findProblem(),
    /** Before that, nobody can say whether the member lacks a card. */
    areCardsKnown: cards.length > 0 || !(loadingWallet || walletError),
    isLoading: loadingWallet,
    /** For a form that opens again: a choice that paid for nothing is no part of it. */
    restart: () => adjust({ selectedId: pickFirst(cards)?.id }),
    payWith: {
      methods: cards,
      selected: card,
      onSelect: select,
      adding,
      isLoading: loadingWallet,
      addScopes,
    },
  };
}

export type CardChoiceState = ReturnType<typeof useCardChoice>;
