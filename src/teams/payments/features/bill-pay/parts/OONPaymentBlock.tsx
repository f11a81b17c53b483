import { FAQBlock, FAQNameEnum } from '@app/teams/platform/features/content/FAQBlock';
import type { MortgageLoan, PaymentHome } from '@core/features/bill-pay/types';
import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { useMortgageLoans } from '@core/features/bill-pay/use-mortgage-loans';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { Deferred } from '@kit/layout/Deferred';
import { QueryView } from '@kit/screen/QueryView';
import { Box } from '@kit/styles/Box';
import { Suspense, useEffect, useEffectEvent } from 'react';
import RentBenefitsBlock from '../../../parts/RentBenefitsBlock';
import { AIPaymentBlock } from '../../bill-pay-portal/parts/AIPaymentBlock';
import { PaymentBlockContainer, PaymentBlockLoader } from '../../payment-block/block-states';
import { RecentPayments } from '../../payment-history/parts/RecentPayments';
import { PaymentNotices, useAreNoticesLoading } from '../../payment-notices/PaymentNotices';
import { VAccountPaymentBlock } from '../../virtual-account/parts/VAccountPaymentBlock';
import { useIsWayLoading } from '../use-is-way-loading';
import { usePaymentMethodTabs, useRPPSLoanSelection } from '../use-payment-tabs';
import { CheckPaymentBlock, MortgagePaymentBlock, VenmoPaymentBlock } from './kind-blocks';
import { PaymentStart } from './PaymentStart';
import { PaymentTabs } from './PaymentTabs';

const NeighborhoodMapArea = lazyPart(
  () => import('@app/teams/local-merchants/features/neighborhood-map/NeighborhoodMapArea'),
);

interface ContentProps {
  paymentMethod?: PaymentHome;
  activeLoan?: MortgageLoan;
  isLoadingLoans: boolean;
}

export function PaymentContent({ paymentMethod, activeLoan, isLoadingLoans }: ContentProps) {
  switch (paymentMethod) {
    case 'CHECK':
      return <CheckPaymentBlock />;
    case 'VACCOUNT':
      return <VAccountPaymentBlock />;
    case 'VENMO':
      return <VenmoPaymentBlock />;
    case 'AI':
      return <AIPaymentBlock />;
    case 'RPPS':
      // The key closes an open "Disconnect?" with its loan: a yes meant for one must not remove the next.
      return <MortgagePaymentBlock key={activeLoan?.id} loan={activeLoan} isLoading={isLoadingLoans} />;
    default:
      return null;
  }
}

const FAQS: Partial<Record<PaymentHome, FAQNameEnum>> = {
  AI: FAQNameEnum.BILL_PAY_AI,
  VACCOUNT: FAQNameEnum.VACCOUNT,
  CHECK: FAQNameEnum.PAYMENT_FEES,
  VENMO: FAQNameEnum.PAYMENT_FEES,
  RPPS: FAQNameEnum.PAYMENT_FEES,
};

/** The Rent tab of a home outside the network: one tab for each way to pay that it has set up. */
export default function OONPaymentBlock() {
  const areNoticesLoading = useAreNoticesLoading();
  const isWayLoading = useIsWayLoading();
  const { settingsQuery } = useCheckoutSettings();
  const { currentPaymentHome, setCurrentPaymentHome } = useCurrentPaymentHome();
  const { loansData, isLoadingLoans } = useMortgageLoans();
  const options = usePaymentMethodTabs(loansData);
  const { activeLoan, activeTabId, handleTabSelect } = useRPPSLoanSelection({
    currentPaymentHome,
    loansData,
    onPaymentHomeChange: setCurrentPaymentHome,
  });
  const faq = currentPaymentHome && FAQS[currentPaymentHome];

  // The selected loan may just have been disconnected.
  const isLoanGone = currentPaymentHome === 'RPPS' && !activeLoan && Boolean(loansData?.claimedLoans.length);
  const showFirstLoan = useEffectEvent(() => handleTabSelect('RPPS'));
  useEffect(() => {
    if (isLoanGone) showFirstLoan();
  }, [isLoanGone]);

  const loading = (
    <PaymentBlockContainer>
      <PaymentBlockLoader />
    </PaymentBlockContainer>
  );
  // The block of a way to pay is taller than its placeholder, and would push away the payments below.
  if (areNoticesLoading || isWayLoading || (!settingsQuery.currentData && !settingsQuery.isError)) return loading;
  return (
    <>
      <PaymentNotices />
      <QueryView
        query={settingsQuery}
        errorTitle="We couldn’t load your ways to pay"
        loading={loading}
        isEmpty={() => options.length === 0}
        empty={<PaymentStart />}
      >
        {() => (
          <Box gap="between-md">
            {options.length > 1 && (
              <PaymentTabs options={options} selectedId={activeTabId} onSelect={handleTabSelect} />
            )}
            <PaymentContent
              paymentMethod={currentPaymentHome}
              activeLoan={activeLoan}
              isLoadingLoans={isLoadingLoans}
            />
          </Box>
        )}
      </QueryView>
      <RecentPayments />
      <Deferred>
        <RentBenefitsBlock />
        {faq && <FAQBlock name={faq} title="Common questions" />}
        <Suspense>
          <NeighborhoodMapArea />
        </Suspense>
      </Deferred>
    </>
  );
}
