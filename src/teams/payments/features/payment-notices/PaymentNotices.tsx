import { FailedPaymentsBanner } from './FailedPaymentsBanner';
import { PaymentOverdueBlock } from './PaymentOverdueBlock';

/** Earlier payments that need the member, whatever kind of home they have now. */
export const PaymentNotices = () => (
  <>
    <FailedPaymentsBanner />
    <PaymentOverdueBlock />
  </>
);
