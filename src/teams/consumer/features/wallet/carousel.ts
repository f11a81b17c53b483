import type { WalletCreditCard } from '@core/features/wallet/types';
import { CustomContentType } from '@core/features/wallet/vocabulary';

/** A card, or something else that stands among the cards and says so in its `uuid`. */
export type CarouselItem = WalletCreditCard | { uuid: (typeof CustomContentType)[keyof typeof CustomContentType] };

export const isCard = (item: CarouselItem): item is WalletCreditCard => 'issuer' in item;

/** The program's cards first, then the default one, then the others and Zelk Cash; adding one comes last. */
export function carouselItems(cards: readonly WalletCreditCard[], hasFailed: boolean): CarouselItem[] {
  if (hasFailed) return [{ uuid: CustomContentType.ERROR }];
  const rank = ({ isZelkCard, isDefaultCard }: WalletCreditCard) => (isZelkCard ? 0 : 2) + (isDefaultCard ? 0 : 1);
  return [
    ...[...cards].sort((one, other) => rank(one) - rank(other)),
    { uuid: CustomContentType.ZELK_CASH },
    { uuid: CustomContentType.ADD_CARD },
  ];
}
