import { useHousingInvoices } from '@core/features/invoices/requests';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { FailedPaymentsBanner } from './FailedPaymentsBanner';
import { PaymentOverdueBlock } from './PaymentOverdueBlock';

/** Until then, a page holds back the buttons below: a notice that came later would push them away. */
export function useAreNoticesLoading(): boolean {
  const history = useGetPaymentHistoryQuery({});
  const invoices = useHousingInvoices();
  return (history.isLoading && !history.error) || (invoices.isLoading && !invoices.error);
}

/** Earlier payments that need the member, whatever kind of home they have now. */
export function PaymentNotices() {
  if (useAreNoticesLoading()) return null;
  return (
    <>
      <FailedPaymentsBanner />
      <PaymentOverdueBlock />
    </>
  );
}
