import { isHealthCard } from '@core/features/wallet/constraints';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { CustomContentType } from '@core/features/wallet/vocabulary';

/** A card, or something else that stands among the cards and says so in its `uuid`. */
export type CarouselItem = WalletCreditCard | { uuid: (typeof CustomContentType)[keyof typeof CustomContentType] };

export const isCard = (item: CarouselItem): item is WalletCreditCard => 'issuer' in item;

interface Circumstances {
  hasFailed: boolean;
  /** The gym partner has a membership for the member, linked or not. */
  hasGymMembership?: boolean;
  /** The card service offers the program's card among the member's own. */
  isCardOffered?: boolean;
}

/**
 * The program's cards first, then the default one, then the others, Zelk Cash, health accounts, the gym and an offered card; adding one
 * comes last. A health card stands for the health accounts in place of a slide of its own.
 */
export function carouselItems(
  cards: readonly WalletCreditCard[],
  { hasFailed, hasGymMembership, isCardOffered }: Circumstances,
): CarouselItem[] {
  if (hasFailed) return [{ uuid: CustomContentType.ERROR }];
  const rank = ({ isZelkCard, isDefaultCard }: WalletCreditCard) => (isZelkCard ? 0 : 2) + (isDefaultCard ? 0 : 1);
  return [
    ...cards.filter((card) => !isHealthCard(card)).sort((one, other) => rank(one) - rank(other)),
    { uuid: CustomContentType.ZELK_CASH },
    { uuid: CustomContentType.ADD_HSA_FSA_CARD },
    // Known only after the wallet is shown, so these must not move a slide that a link has turned to.
    ...(hasGymMembership ? [{ uuid: CustomContentType.EQUINOX }] : []),
    ...(isCardOffered ? [{ uuid: CustomContentType.UPSELL }] : []),
    { uuid: CustomContentType.ADD_CARD },
  ];
}

/** The slide that a request for a kind of card means. */
export const findSlide = (items: readonly CarouselItem[], cardType: string | undefined): number =>
  cardType === 'hsa-fsa' ? items.findIndex(({ uuid }) => uuid === CustomContentType.ADD_HSA_FSA_CARD) : -1;
