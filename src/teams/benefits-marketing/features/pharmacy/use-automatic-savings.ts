import { hasAutoClaimConsent } from '@core/features/pharmacy/rules';
import type { AutoClaimConsentType } from '@core/features/pharmacy/types';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useAutoClaimSubmitRTKQ } from '../health-accounts/use-auto-claim-submit';

/** Whether eligible purchases are claimed by themselves, and how the member would turn that on. */
export function useAutomaticSavings() {
  const { allCreditCards, hsaFsaCards, loadingWallet, walletError, refetchZelkWallet } = useWallet();
  const { userTPAData: account, userTPAError, silverMigration, isUserTPALoading, refetchUserTPA } = useHsaFsaRTKQ();
  const consent = useAutoClaimSubmitRTKQ();
  const { autoClaimSubmitData, updateAutoClaimSubmit } = consent;
  const [healthCard] = hsaFsaCards;
  const isInstant = healthCard !== undefined && hasAutoClaimConsent(autoClaimSubmitData, 'instant');
  const isTraditional = account !== undefined && hasAutoClaimConsent(autoClaimSubmitData, 'traditional');
  // A claim through the administrator is free; an instant one has a fee.
  const cheapest: AutoClaimConsentType = account ? 'traditional' : 'instant';
  const type = isInstant ? 'instant' : cheapest;
  // Cards that were read before stay known while the wallet can't be read again.
  const cardsError = allCreditCards.length === 0 ? walletError : undefined;
  const error = cardsError ?? userTPAError ?? consent.autoClaimSubmitError;
  return {
    isLoading: loadingWallet || isUserTPALoading || consent.isLoadingAutoClaimSubmit,
    isError: error !== undefined,
    error,
    refetch() {
      void refetchZelkWallet();
      void refetchUserTPA();
      void consent.refetchAutoClaimSubmit();
    },
    isLinked: account !== undefined || healthCard !== undefined,
    /** The account is linked as soon as the member has added them. */
    lacksDetails: silverMigration !== undefined,
    isOn: isInstant || isTraditional,
    type,
    async update(isOn: boolean): Promise<void> {
      if (isOn) return updateAutoClaimSubmit(true, type, healthCard?.id);
      // With only one of them off, purchases would still be claimed by themselves.
      await updateAutoClaimSubmit(false, 'instant');
      await updateAutoClaimSubmit(false, 'traditional');
    },
  };
}
