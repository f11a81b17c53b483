import useAutopay, { useLoadAutopay } from '@app/shared/home/use-autopay';
import { selectAutopayState } from '@core/features/autopay/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { selectHasLedger, selectLedger } from '@core/features/pay-rent/selectors';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useSelector } from 'react-redux';
import { selectIsFlexEligibilityLoading, useBnplEligibilityPrefetch } from '../../pay-over-time/eligibility';
import { LivbleServicingBlock, OpenSettlementNotice } from '../../pay-over-time/livble/LivbleServicingBlock';
import { BnplUpsellBanners } from '../../pay-over-time/parts/BnplUpsellBanners';
import { RecentPayments } from '../../payment-history/parts/RecentPayments';
import { useAreNoticesLoading } from '../../payment-notices/PaymentNotices';
import { BalanceBlockV2 } from './BalanceBlockV2';
import { PaymentButtonsV2 } from './PaymentButtonsV2';
import { PaymentSettingsInn } from './PaymentSettingsInn';

export const BalanceLoading = () => (
  <Card testID="rent-loading">
    <Skeleton width={92} height={14} />
    <Skeleton width={196} height={46} />
    <Skeleton height={14} />
    <Skeleton height={14} />
    <Skeleton height={52} borderRadius={26} />
  </Card>
);

function BalanceUnknown() {
  const dispatch = useAppDispatch();
  const { errorMessage, failure, isLoading } = useSelector(selectLedger);
  return (
    <ErrorState
      title="We couldn’t load your balance"
      text={errorMessage}
      isRetrying={isLoading}
      onRetry={() => dispatch(tenantLedgerGet())}
      error={failure}
    />
  );
}

const PaymentDetailBlockRedesignV2 = () => (
  <Box gap="between-lg">
    <BalanceBlockV2 />
    <OpenSettlementNotice />
    <BnplUpsellBanners />
    <PaymentButtonsV2 />
  </Box>
);

/** Loads the autopay along with the balance, which says what it will pay: a line above the pay button. */
function useAutopayOfHome(): boolean {
  const { autopayConfig } = useAutopay();
  const { fetchError } = useSelector(selectAutopayState);
  // Whenever the home is refreshed or switched, its autopay is too.
  useLoadAutopay(useSelector(selectResidentUnit));
  return useBriefWait(!autopayConfig && !fetchError);
}

/** The rent of a home in the network: balance, the way to pay it, its settings and what was paid. */
export function RentPaymentBlock() {
  const { error } = useSelector(selectLedger);
  const hasLedger = useSelector(selectHasLedger);
  const areNoticesLoading = useAreNoticesLoading();
  // A payment that the ledger has not heard of must not be asked for again, not even for a moment.
  const history = useGetPaymentHistoryQuery({});
  const isFirstHistory = history.isLoading && !history.error;
  // Asked for along with the balance: an invitation that came later would push the pay button away.
  useBnplEligibilityPrefetch();
  const isInvitationLoading = useBriefWait(useSelector(selectIsFlexEligibilityLoading));
  const isAutopayLoading = useAutopayOfHome();
  const isLoading = areNoticesLoading || isFirstHistory || isInvitationLoading || isAutopayLoading;
  if (hasLedger ? isLoading : !error) return <BalanceLoading />;
  return (
    <>
      {hasLedger ? (
        <>
          <Card testID="rent-balance" layout="dense">
            <PaymentDetailBlockRedesignV2 />
            <PaymentSettingsInn />
          </Card>
          <LivbleServicingBlock />
        </>
      ) : (
        <BalanceUnknown />
      )}
      <RecentPayments />
    </>
  );
}
