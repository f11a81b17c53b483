import { FailedPaymentsBanner } from '../../failed-payments/parts/FailedPaymentsBanner';
import { PaymentOverdueBlock } from '../../invoices/parts/PaymentOverdueBlock';

/** Earlier payments that need the member, whatever kind of home they have now. */
export const PaymentNotices = () => (
  <>
    <FailedPaymentsBanner />
    <PaymentOverdueBlock />
  </>
);
