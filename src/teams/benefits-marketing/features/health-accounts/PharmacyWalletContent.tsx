import { useWalletCarousel } from '@app/shared/wallet/carousel-context';
import { PharmacySheetProvider } from '@app/teams/benefits-marketing/features/reimbursements/PharmacySheetProvider';
import {
  EligibleTransactionsList,
  ReimbursementHistoryList,
} from '@app/teams/benefits-marketing/features/reimbursements/purchase-sections';
import { usePharmacySheets } from '@app/teams/benefits-marketing/features/reimbursements/sheets-context';
import {
  usePharmacyState,
  useWatchedPurchases,
} from '@app/teams/benefits-marketing/features/reimbursements/use-pharmacy-state';
import { useFlag } from '@core/features/flags/flag-client';
import { hasAutoClaimConsent } from '@core/features/pharmacy/rules';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { CustomContentType } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Deferred } from '@kit/layout/Deferred';
import { HeldBack, LoadingRowGroup } from '@kit/screen/loading';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { PurchaseNotices } from '../pharmacy/parts/PurchaseNotices';
import { KnotMerchantLinkCard } from '../pharmacy/receipts/KnotMerchantLinkCard';
import {
  ComplimentaryPhotoPrintsCard,
  EligibleSavingItemsList,
  ItemStack,
  PrescriptionTransferCard,
} from '../pharmacy/sections/wallet-cards';
import { HsaFsaCard, HsaFsaCardSkeleton } from './HsaFsaCard';
import { useAutoClaimSubmitRTKQ } from './use-auto-claim-submit';

function Sections() {
  const carousel = useWalletCarousel();
  const { openSheet } = usePharmacySheets();
  const { loadingWallet } = useWallet();
  const { isUserTPALoading } = useHsaFsaRTKQ();
  const { autoClaimSubmitData: consent, isLoadingAutoClaimSubmit } = useAutoClaimSubmitRTKQ();
  const areAccountsLoading = loadingWallet || isUserTPALoading;
  // They take more room than their placeholder, so a press on “Reimburse” would claim another purchase.
  const isWaiting = useBriefWait(areAccountsLoading || isLoadingAutoClaimSubmit);
  const isInSight = useIsFocused() && carousel?.activeItemId === CustomContentType.ADD_HSA_FSA_CARD;
  const hasReceiptLinking = useFlag('local-merchants.pharmacy.knot-receipt-link');
  const { eligibleTransactions, reimbursedTransactions } = usePharmacyState();
  const hasAutomaticClaims = hasAutoClaimConsent(consent, 'instant') || hasAutoClaimConsent(consent, 'traditional');
  useWatchedPurchases(isInSight, hasAutomaticClaims);

  const wantedSheet = carousel?.wantedSheet;
  const openWantedSheet = useEffectEvent(() => {
    if (wantedSheet === 'eligibleTransactions' || wantedSheet === 'reimbursementHistory') openSheet(wantedSheet);
    carousel?.onSheetOpened?.();
  });
  useEffect(() => {
    if (wantedSheet && isInSight) openWantedSheet();
  }, [wantedSheet, isInSight]);

  return (
    <ItemStack>
      {areAccountsLoading ? <HsaFsaCardSkeleton /> : <HsaFsaCard />}
      <HeldBack isWaiting={isWaiting} placeholder={<LoadingRowGroup count={4} />} gap="between-2xl">
        <PurchaseNotices purchases={[...eligibleTransactions, ...reimbursedTransactions]} />
        <EligibleTransactionsList />
        <ReimbursementHistoryList />
        <Deferred>
          <PrescriptionTransferCard />
          {hasReceiptLinking && <KnotMerchantLinkCard />}
          <ComplimentaryPhotoPrintsCard />
          <EligibleSavingItemsList />
        </Deferred>
      </HeldBack>
    </ItemStack>
  );
}

/** What the wallet shows under its HSA/FSA slide. */
export default function PharmacyWalletContent() {
  const { navigateTo } = useZelkNavigation();
  const { eligibleTransactions, reimbursedTransactions } = usePharmacyState();
  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      <PharmacySheetProvider
        eligibleTransactions={eligibleTransactions}
        reimbursedTransactions={reimbursedTransactions}
        navigateTo={navigateTo}
      >
        <Sections />
      </PharmacySheetProvider>
    </ThemeProvider>
  );
}
