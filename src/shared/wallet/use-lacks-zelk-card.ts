import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { useWallet } from '@core/features/wallet/WalletProvider';

/**
 * Whether the member has no Zelk Card that pays for housing: somebody else's, which they use, may not. A wallet that hasn't
 * loaded, or not as a whole, can't tell. The checkout loads it again.
 */
export function useLacksZelkCard(): boolean {
  const { zelkCards, loadingWallet, isIncomplete } = useWallet();
  const mayAuthorizedUsersPay = useFeatureFlag('cardAuthUserRentPayments');
  const hasCard = zelkCards.some((card) => mayAuthorizedUsersPay || !isAuthorizedUsersCard(card));
  return !hasCard && !loadingWallet && !isIncomplete;
}
