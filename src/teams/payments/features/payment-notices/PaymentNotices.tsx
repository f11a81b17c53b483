import { useHousingInvoices } from '@core/features/invoices/requests';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { useLivbleAccount } from '../pay-over-time/eligibility';
import { OtherHomeLivbleNotice } from '../pay-over-time/livble/LivbleServicingBlock';
import { FailedPaymentsBanner } from './FailedPaymentsBanner';
import { PaymentOverdueBlock } from './PaymentOverdueBlock';

/** Meanwhile a page holds back the buttons below: a notice that came later would push them away. */
export function useAreNoticesLoading(): boolean {
  const history = useGetPaymentHistoryQuery({});
  const invoices = useHousingInvoices();
  const livble = useLivbleAccount();
  return useBriefWait([history, invoices, livble].some(({ isLoading, error }) => isLoading && !error));
}

/** Earlier payments that need the member, whatever kind of home they have now. */
export const PaymentNotices = () => (
  <>
    <FailedPaymentsBanner />
    <PaymentOverdueBlock />
    <OtherHomeLivbleNotice />
  </>
);
