import { checkIsThirdPartyCard } from '@core/features/wallet/item-tests';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { trackFirstCardLinked } from '@core/features/zelk-card/application-events';

/** Call it when a card has been linked, with the cards that the wallet held before. */
export function trackIfFirstCard(cardsBefore: readonly WalletCreditCard[]) {
  if (!cardsBefore.some(checkIsThirdPartyCard)) void trackFirstCardLinked({});
}
