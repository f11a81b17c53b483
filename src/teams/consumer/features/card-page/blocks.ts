import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import type { ZelkCard } from '@core/features/zelk-card/types';

/** The blocks of the card page, in the order in which it shows them. */
export const CardlessCardBlockType = {
  CARD_PRODUCT_HEADER: 'CardProductHeader',
  ONBOARDING_ACTIONS_BLOCK: 'OnboardingActionsBlock',
  TRANSITION_CARD_DETAILS_BLOCK: 'TransitionCardDetailsBlock',
  CARD_SUMMARY_BLOCK: 'CardSummaryBlock',
  AUTHORIZED_USER_CARD_SUMMARY_BLOCK: 'AuthorizedUserCardSummaryBlock',
  ACTION_TILES_BLOCK: 'ActionTilesBlock',
  TRANSACTIONS_BLOCK: 'TransactionsBlock',
  CARD_HOLDER_ACTIVATION_OFFERS: 'CardHolderActivationOffers',
  REWARDS_BLOCK: 'RewardsBlock',
  OTHER_BENEFITS_BLOCK: 'OtherBenefitsBlock',
  CONNECT_TO_MERCHANTS_BLOCK: 'ConnectToMerchantsBlock',
  CARD_HOLDER_BENEFITS_BLOCK: 'CardHolderBenefitsBlock',
  REWARDS_TERMS_LINK: 'RewardsTermsLink',
  REFERRAL_BLOCK: 'ReferralBlock',
  DO_MORE_BLOCK: 'DoMoreBlock',
} as const;
export type CardlessCardBlockType = (typeof CardlessCardBlockType)[keyof typeof CardlessCardBlockType];

/** The blocks of a card from the former issuer. */
export const ZelkCardBlockType = { DUDER_OVERA_MESSAGING_BLOCK: 'DuderOveraMessagingBlock' } as const;

export interface CardBlockProps {
  card: ZelkCard;
  /** For the offers, which arrive with footnotes. */
  onOffersLoaded?: () => void;
}

const OWNER_ONLY: CardlessCardBlockType[] = [
  'OnboardingActionsBlock',
  'CardSummaryBlock',
  // They begin with rent and mortgages, which only the owner can put on the card.
  'CardHolderActivationOffers',
  'OtherBenefitsBlock',
  'ConnectToMerchantsBlock',
];

export function blocksOf(card: ZelkCard): CardlessCardBlockType[] {
  const hidden: CardlessCardBlockType[] = isAuthorizedUsersCard(card) ? OWNER_ONLY : ['AuthorizedUserCardSummaryBlock'];
  return Object.values(CardlessCardBlockType).filter((block) =>
    block === 'TransitionCardDetailsBlock' ? card.isActivated === false : !hidden.includes(block),
  );
}
