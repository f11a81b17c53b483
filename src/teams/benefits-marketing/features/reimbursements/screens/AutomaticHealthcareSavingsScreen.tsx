import { useGetPharmacyTransactionByIdQuery } from '@core/features/pharmacy/requests';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useGoToHsaFsaWallet } from '../../health-accounts/use-go-to-wallet';
import { ClaimReview } from '../ClaimReview';
import { describeClaimStatus } from '../rules';
import { AHS_SCREEN_COPY } from '../texts';

function AlreadyClaimed({ purchase }: { purchase: PharmacyTransaction }) {
  const goToWallet = useGoToHsaFsaWallet();
  return (
    <Page
      title={AHS_SCREEN_COPY.title}
      leave="close"
      footer={<Button content="Go to wallet" size="large" behavior="fill" onPress={goToWallet} />}
    >
      <EmptyState
        icon="receipt-regular"
        title="This purchase has already been claimed"
        text={`Status: ${describeClaimStatus(purchase.claimStatus).label}`}
      />
    </Page>
  );
}

/** The member reviews one purchase and claims its eligible items. */
export default function AutomaticHealthcareSavingsScreen({ route }: ScreenProps<'AutomaticHealthcareSavingsV2'>) {
  const query = useGetPharmacyTransactionByIdQuery(
    { transactionId: route.params.transactionId },
    { skip: !route.params.transactionId, refetchOnMountOrArgChange: true },
  );
  const { loadingWallet } = useWallet();
  const { isUserTPALoading } = useHsaFsaRTKQ();
  const purchase = loadingWallet || isUserTPALoading ? undefined : query.currentData;

  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      {purchase ? (
        <ClaimReview purchase={purchase} renderClaimed={() => <AlreadyClaimed purchase={purchase} />} />
      ) : (
        <Page title={AHS_SCREEN_COPY.title} leave="close">
          <QueryView query={query} errorTitle="We couldn’t load this purchase" loading={<LoadingRows count={4} />}>
            {() => <LoadingRows count={4} />}
          </QueryView>
        </Page>
      )}
    </ThemeProvider>
  );
}
