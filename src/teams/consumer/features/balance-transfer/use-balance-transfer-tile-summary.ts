import { useFlag } from '@core/features/flags/flag-client';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { hasEligibleBalanceTransferOffer } from './balance-transfer-tile';
import { useGetBalanceTransferSummaryQuery } from './requests';

/** What the member's own card offers. Of several own cards it is the one that `cardId` names. */
export function useBalanceTransferTileSummary() {
  const { zelkOwnerCard } = useWallet();
  const isOn = useFlag('appBalanceTransfer');
  const skip = !isOn || !zelkOwnerCard || isAuthorizedUsersCard(zelkOwnerCard);
  const cardId = zelkOwnerCard?.uuid ?? '';
  const { currentData, isLoading } = useGetBalanceTransferSummaryQuery({ cardId }, { skip, refetchOnFocus: true });
  const isEligible = !skip && hasEligibleBalanceTransferOffer(currentData);
  return { cardId, isEligible, summary: isEligible ? currentData : undefined, isReady: skip || !isLoading };
}
