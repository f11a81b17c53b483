import { ALL_PURCHASES, useGetPharmacyTransactionsQuery } from '@core/features/pharmacy/requests';
import { categorizeTransactions } from '@core/features/pharmacy/rules';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useAddPaymentNavigation, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { View } from 'react-native';
import { PharmacySheetProvider } from '../../reimbursements/PharmacySheetProvider';
import { useWatchedPurchases } from '../../reimbursements/use-pharmacy-state';
import { AutomaticSavingsCard } from '../parts/AutomaticSavingsCard';
import { GradientPageFrame } from '../parts/frame';
import { PurchaseNotices } from '../parts/PurchaseNotices';

const Gap = () => <View style={{ height: 12 }} />;

function NoPurchasesYet() {
  const { allCreditCards, loadingWallet, isIncomplete } = useWallet();
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  const lacksCard = allCreditCards.length === 0 && !loadingWallet && !isIncomplete;
  const add = () => navigateToAddPaymentByScopes(['THIRD_PARTY_CREDIT_CARD', 'THIRD_PARTY_DEBIT_CARD']);
  return (
    <EmptyState
      icon="pill-bottle-regular"
      title="No purchases yet"
      text="Pay at Walgreens with a card in your wallet, and your purchases will show up here."
      action={lacksCard ? { label: 'Add a card', onPress: add } : undefined}
    />
  );
}

/** Every pharmacy purchase, with or without eligible items. */
export default function AutomaticHealthcareSavingsReimbursementsScreen() {
  const { navigateTo } = useZelkNavigation();
  const query = useGetPharmacyTransactionsQuery(ALL_PURCHASES);
  useWatchedPurchases(useIsFocused(), false);
  const purchases = query.currentData?.pharmacyTransactions ?? [];
  const { eligible, reimbursed } = categorizeTransactions(purchases);
  return (
    <PharmacySheetProvider
      eligibleTransactions={eligible}
      reimbursedTransactions={reimbursed}
      otherTransactions={purchases}
      navigateTo={navigateTo}
    >
      <GradientPageFrame title="Pharmacy purchases">
        <PageList
          data={purchases}
          renderItem={({ item }) => <AutomaticSavingsCard purchase={item} />}
          keyExtractor={({ id }) => id}
          ItemSeparatorComponent={Gap}
          ListHeaderComponent={
            <Box gap="between-md" pb="padding-3xl">
              <Secondary.Md>Get paid back for eligible items, or order them again.</Secondary.Md>
              <PurchaseNotices purchases={purchases} />
            </Box>
          }
          ListEmptyComponent={
            <QueryView
              query={query}
              errorTitle="We couldn’t load your purchases"
              loading={
                <LoadingState label="Loading your purchases">
                  <Skeleton height={160} borderRadius={16} />
                  <Skeleton height={160} borderRadius={16} />
                </LoadingState>
              }
              isEmpty={({ pharmacyTransactions }) => pharmacyTransactions.length === 0}
              empty={<NoPurchasesYet />}
            />
          }
          onRefresh={query.refetch}
        />
      </GradientPageFrame>
    </PharmacySheetProvider>
  );
}
