import type { MortgagePaymentRecord } from '@core/features/mortgage/types';
import { useUpcomingPayments } from '@core/features/mortgage/use-upcoming-payments';
import { useState } from 'react';
import { PaymentNotice } from '../../payment-block/block-states';
import { getPaymentNotificationConfig } from '../../payment-block/rules';
import { lastFailureOf } from '../rules';
import type { Loan } from '../use-loan';
import PaymentInformationSheet from './PaymentInformationSheet';

/** The loan's last payment, if it failed and the member may still have to make up for it. */
export function useFailedPayment({ loanId, balance }: Pick<Loan, 'loanId' | 'balance'>) {
  const { all, sinceLastMonth } = useUpcomingPayments(loanId);
  const last = lastFailureOf(sinceLastMonth);
  // One of weeks ago is why its month still reads as unpaid.
  return last && (all.includes(last) || last.dueDate === balance.dueDate) ? last : undefined;
}

/** Keep it mounted: its sheet outlives the notice. */
export function FailedPaymentNotice({ payment }: { payment?: MortgagePaymentRecord }) {
  const [opened, setOpened] = useState<MortgagePaymentRecord>();
  const notice = getPaymentNotificationConfig({
    payment: payment && { status: 'FAILED' },
    onPress: () => setOpened(payment),
  });
  return (
    <>
      {notice && <PaymentNotice config={notice} />}
      <PaymentInformationSheet payment={opened} onClose={() => setOpened(undefined)} />
    </>
  );
}
