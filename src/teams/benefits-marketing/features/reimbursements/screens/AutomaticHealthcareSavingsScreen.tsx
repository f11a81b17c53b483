import { useGetPharmacyTransactionByIdQuery } from '@core/features/pharmacy/requests';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useState } from 'react';
import { useGoToHsaFsaWallet } from '../../health-accounts/use-go-to-wallet';
import { ClaimReview } from '../ClaimReview';
import { describeClaimStatus } from '../rules';
import { AHS_SCREEN_COPY } from '../texts';

/** In place of the review, when there is nothing to claim. */
function Unclaimable({ claimStatus }: Pick<PharmacyTransaction, 'claimStatus'>) {
  const goToWallet = useGoToHsaFsaWallet();
  const reason = claimStatus
    ? { title: 'This purchase has already been claimed', text: `Status: ${describeClaimStatus(claimStatus).label}` }
    : { title: 'Nothing to reimburse', text: 'This purchase had no HSA/FSA-eligible items.' };
  return (
    <Page
      title={AHS_SCREEN_COPY.title}
      leave="close"
      footer={<Button content="Go to wallet" size="large" behavior="fill" onPress={goToWallet} />}
    >
      <EmptyState icon="receipt-regular" {...reason} />
    </Page>
  );
}

/** The member reviews one purchase and claims its eligible items. */
export default function AutomaticHealthcareSavingsScreen({ route }: ScreenProps<'AutomaticHealthcareSavingsV2'>) {
  const { transactionId } = route.params;
  const query = useGetPharmacyTransactionByIdQuery({ transactionId }, { refetchOnMountOrArgChange: true });
  const { allCreditCards, loadingWallet, walletError, refetchZelkWallet } = useWallet();
  const { isUserTPALoading, userTPAError, refetchUserTPA } = useHsaFsaRTKQ();
  // Without them a member would be asked to link what they have linked, or start with the method that has a fee.
  const accountsError = (allCreditCards.length === 0 ? walletError : undefined) ?? userTPAError;
  // From then on a claim under way stays, also while the account is read again.
  const [isReady, setIsReady] = useState(false);
  if (!isReady && !loadingWallet && !isUserTPALoading && !accountsError) setIsReady(true);
  const purchase = isReady ? query.currentData : undefined;

  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      {purchase ? (
        <ClaimReview
          key={purchase.id}
          purchase={purchase}
          renderUnclaimable={() => <Unclaimable claimStatus={purchase.claimStatus} />}
        />
      ) : (
        <Page title={AHS_SCREEN_COPY.title} leave="close">
          <QueryView query={query} errorTitle="We couldn’t load this purchase" loading={<LoadingRows count={4} />}>
            {() =>
              accountsError ? (
                <ErrorState
                  title="We couldn’t load your health accounts"
                  onRetry={() => Promise.all([refetchZelkWallet(), refetchUserTPA()])}
                  error={accountsError}
                />
              ) : (
                <LoadingRows count={4} />
              )
            }
          </QueryView>
        </Page>
      )}
    </ThemeProvider>
  );
}
