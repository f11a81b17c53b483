import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { extraLines } from '@core/features/mortgage/amounts';
import { usePaymentMethodDetails } from '@core/features/mortgage/autopay';
import { getAutopayDueDateMessage, getPaymentDateMessageBody } from '@core/features/mortgage/dates';
import { formatMortgageApiDateEtLabel, useTodayInET } from '@core/features/mortgage/eastern-time';
import type { ExternalAutopayConfig } from '@core/features/mortgage/types';
import { useUpcomingPayments } from '@core/features/mortgage/use-upcoming-payments';
import { isPaymentSourceAutopay } from '@core/features/wallet/payment-labels';
import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { addMonths } from 'date-fns/addMonths';
import { useState } from 'react';
import { OtherAutopays } from '../../autopay/parts/OtherAutopays';
import { AutopayErrorContent } from '../../mortgage/parts/AutopayMessageSheets';
import { graceEndOf, isDueOnItsWay, isMonthly, isOneTime, isScheduled, lateFeeReason } from '../../mortgage/rules';
import { formatMonthDay } from '../../mortgage/texts';
import { ExtraAmountField } from '../../mortgage-pay/parts/extras';
import MortgagePaymentMethod, { NoPresetLimitSheet } from '../../mortgage-pay/parts/MortgagePaymentMethod';
import PaymentDateSection from '../../mortgage-pay/parts/PaymentDateSection';
import { PaymentSummarySection } from '../../mortgage-pay/parts/PaymentSummarySection';
import { type SetupInput, useAutopaySetup } from '../use-autopay-setup';

const TERMS =
  'I authorize UWM to draft my monthly payment, which may change with my escrow, from this account until I cancel.';

const TermsAndConditions = ({ checked, onChange }: { checked: boolean; onChange: (checked: boolean) => void }) => (
  <CheckboxRow isSelected={checked} accessibilityLabel={TERMS} onPress={() => onChange(!checked)}>
    <Secondary.Xs>{TERMS}</Secondary.Xs>
  </CheckboxRow>
);

interface EnrollProps {
  isEditing: boolean;
  isLoading: boolean;
  offReason?: string | false;
  buttonLabel?: string;
  onSubmit: () => void;
}

const EnrollInAutopaySection = ({ isEditing, buttonLabel, onSubmit, ...button }: EnrollProps) => (
  <Button
    {...button}
    content={buttonLabel ?? (isEditing ? 'Update your autopay' : 'Enroll in autopay')}
    size="medium"
    behavior="fill"
    onPress={onSubmit}
  />
);

function TransferNotice({ paymentAccount }: ExternalAutopayConfig) {
  const { label, details } = usePaymentMethodDetails({ paymentAccount, paymentAmount: 0 });
  const source = paymentAccount ? ` from your ${`${label} ${details}`.toLowerCase()}` : '';
  return (
    <NotificationBanner
      leftIconName="info-regular"
      description={`This replaces your UWM autopay${source}, so you won’t pay twice.`}
    />
  );
}

/** When autopay will first draw, and what that means for the payment that is due next. */
function StartNotes({ loan: { loanId, balance }, date }: Pick<SetupInput, 'loan'> & { date?: Date }) {
  const { all, onTheirWay, isLoading, isError } = useUpcomingPayments(loanId);
  const today = useTodayInET();
  const isUnpaid = !isLoading && !isError && !isDueOnItsWay(onTheirWay, balance);
  const scheduled = all.filter(
    (payment) => isScheduled(payment) && isMonthly(payment) && !isPaymentSourceAutopay(payment.paymentSource),
  );
  // Autopay is known to leave a month only to a payment that was made here.
  const isCovered = scheduled.some(isOneTime);
  const graceEnd = graceEndOf(balance);
  const isAfterGrace = date && graceEnd && date >= graceEnd;
  const skipsMonth = date && isCovered && !isAfterGrace;
  const first = skipsMonth ? addMonths(date, 1) : date;
  const due = formatMonthDay(balance.dueDate) || 'next';
  return (
    <>
      <Secondary.Xs>
        {balance.dueDate
          ? getAutopayDueDateMessage({
              dueDateOrdinal: formatMortgageApiDateEtLabel(balance.dueDate, 'Do'),
              firstPaymentDate: first && formatDate(first, 'MM/DD/YYYY'),
              firstPaymentDayOrdinal: first && formatDate(first, 'Do'),
            })
          : getPaymentDateMessageBody({ day: first, isAutopay: true })}
      </Secondary.Xs>
      {skipsMonth && (
        <NotificationBanner
          leftIconName="info-regular"
          description={`You’ve already scheduled your ${due} payment, so autopay will start a month later.`}
        />
      )}
      {isAfterGrace && scheduled.length === 0 && isUnpaid && (
        <NotificationBanner
          type="warning"
          description={`Autopay starts too late for your ${due} payment. Make that one yourself${lateFeeReason(balance, today)}.`}
        />
      )}
    </>
  );
}

export function MortgageAutopaySetupContent({ title, ...input }: SetupInput & { title: string }) {
  const { balance } = input.loan;
  const external = input.autopay.externalAutopaymentConfig;
  const setup = useAutopaySetup(input);
  const { picker, summary, limitFlow, dismissError } = setup;
  const [termsAccepted, setTermsAccepted] = useState(false);
  const offReason = setup.problem ?? (!termsAccepted && 'Check the box to agree');
  function retry() {
    dismissError();
    // What turns the button off may have come up since the refusal.
    if (!offReason) void limitFlow.handleProceedFromSheet();
  }
  return (
    <Page
      title={title}
      testID="mortgage-autopay-setup"
      action={<OtherAutopays />}
      footerNote={<TermsAndConditions checked={termsAccepted} onChange={setTermsAccepted} />}
      footer={
        <EnrollInAutopaySection
          isEditing={setup.mode === 'update'}
          isLoading={setup.isSubmitting || setup.zelkCash.isLoading}
          offReason={offReason}
          buttonLabel={external && 'Move autopay to Zelk'}
          onSubmit={limitFlow.handleSubmit}
        />
      }
    >
      {external && <TransferNotice {...external} />}
      <PaymentDateSection
        {...picker}
        title={setup.mode === 'update' ? 'Next payment' : 'First payment'}
        balance={balance}
      >
        <StartNotes loan={input.loan} date={picker.date} />
      </PaymentDateSection>
      <MortgagePaymentMethod
        isAutopay
        savedAccountId={input.autopay.autopaymentConfig?.paymentAccountId}
        method={setup.method}
        amount={summary.totalAmount}
        zelkCash={setup.zelkCash}
      />
      <Box gap="between-md">
        <SectionHeading title="Pay extra each month (optional)" />
        <ExtraAmountField
          label="Additional principal"
          value={summary.principalText}
          error={setup.principalError}
          onChangeText={summary.setPrincipalText}
        />
      </Box>
      <PaymentSummarySection
        lines={[
          ...summary.paymentItems,
          ...extraLines({ breakdown: { additionalPrincipal: setup.additionalPrincipal } }),
        ]}
        fees={setup.fees}
        totalLabel="Total each month"
        total={setup.paymentAmount}
        estimatedPoints={setup.estimatedPoints}
      />
      <NoPresetLimitSheet {...limitFlow} />
      <SheetDialog show={setup.error !== undefined} close={dismissError} accessibilityLabel="Autopay wasn’t saved">
        <AutopayErrorContent action={setup.mode} errorMessage={setup.error} onClose={dismissError} onRetry={retry} />
      </SheetDialog>
    </Page>
  );
}
