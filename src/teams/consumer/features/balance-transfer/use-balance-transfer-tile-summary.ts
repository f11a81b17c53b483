import { useFlag } from '@core/features/flags/flag-client';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { hasEligibleBalanceTransferOffer } from './balance-transfer-tile';
import { useGetBalanceTransferSummaryQuery } from './requests';

export function useBalanceTransferTileSummary() {
  const { zelkOwnerCard } = useWallet();
  const isOn = useFlag('appBalanceTransfer');
  const skip = !isOn || !zelkOwnerCard || isAuthorizedUsersCard(zelkOwnerCard);
  const { currentData, isLoading } = useGetBalanceTransferSummaryQuery({ cardId: zelkOwnerCard?.uuid ?? '' }, { skip });
  const isEligible = !skip && hasEligibleBalanceTransferOffer(currentData);
  return { isEligible, summary: isEligible ? currentData : undefined, isReady: skip || !isLoading };
}
