import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { buildPaymentBreakdown, sumFees, usePaymentBreakdownLineItems } from '@core/features/mortgage/amounts';
import { useLoanAutopay } from '@core/features/mortgage/autopay';
import { LOAN_STATUS_MESSAGES } from '@core/features/mortgage/constants';
import { toEasternDay, useTodayInET } from '@core/features/mortgage/eastern-time';
import { getFeeKey, getFeeLabel } from '@core/features/mortgage/restrictions';
import type { MortgageLoanBalance, MortgagePaymentRecord } from '@core/features/mortgage/types';
import { useHasBiweeklyPayment, useUpcomingPayments } from '@core/features/mortgage/use-upcoming-payments';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { AmountRow, Rows, ValueLine } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Amount } from '@kit/typography/Amount';
import { Label } from '@kit/typography/families';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { InnMortgageEvents, trackInnMortgageClick } from '../events';
import {
  autopayRowOf,
  isAutopayInTime,
  isDueOnItsWay,
  isMonthly,
  isScheduled,
  loanNoticeOf,
  sheetBeforePaying,
} from '../rules';
import { formatDay, formatMonthDay } from '../texts';
import {
  hasAmountDue,
  type Loan,
  type LoanInfo,
  lacksAmountDue,
  useArePaymentsLoading,
  useIsMethodBlocked,
  useLoan,
  useOpenServicerPage,
} from '../use-loan';
import { useAutopayMessageSheet } from './AutopayMessageSheet';
import { BreakdownLines } from './details';
import { FailedPaymentNotice, useFailedPayment } from './FailedPaymentNotice';
import { MessageSheet } from './MessageSheet';
import { MortgageBalanceFooter } from './MortgageBalanceFooter';
import { ErrorContent, LoanStatusNotice, MortgageOutageBanner } from './notices';
import PaymentInformationSheet, { MortgagePaymentRow } from './PaymentInformationSheet';

export const MortgageBalanceCardLoader = () => (
  <Skeleton height={320} borderRadius={16} duration={1500} enableTranslate={false} />
);

const isPastDue = ({ dueDate }: MortgageLoanBalance, today: Date) =>
  dueDate !== undefined && toEasternDay(dueDate) < today;

function PaymentBreakdownSheet({
  balance,
  ...sheet
}: {
  balance: MortgageLoanBalance;
  show: boolean;
  close: () => void;
}) {
  const lines = usePaymentBreakdownLineItems({ breakdown: buildPaymentBreakdown(balance) });
  return (
    <MessageSheet
      {...sheet}
      title="Payment breakdown"
      text={balance.dueDate && `For the payment due ${formatMonthDay(balance.dueDate)}`}
      actions={[{ label: 'Got it', onPress: sheet.close }]}
    >
      <Box gap="between-xs">
        <BreakdownLines lines={lines} />
        <Divider />
        <ValueLine label="Monthly payment" value={toCurrencyString(balance.total.amount)} />
        {balance.fees?.map((fee) => (
          <ValueLine key={getFeeKey(fee)} label={getFeeLabel(fee)} value={toCurrencyString(sumFees([fee]))} />
        ))}
      </Box>
    </MessageSheet>
  );
}

/** `isOnItsWay`: it has been paid, and the servicer hasn't counted that yet. */
function AmountDue({ balance, isOnItsWay }: { balance: MortgageLoanBalance; isOnItsWay: boolean }) {
  const [isOpen, setOpen] = useState(false);
  const fees = sumFees(balance.fees);
  const due = formatMonthDay(balance.dueDate);
  const today = useTodayInET();
  return (
    <View>
      <Box flexDirection="row" flexWrap="wrap" justifyContent="space-between" gap="between-md">
        <Label.Sm role="heading" color={SECONDARY_COLOR}>
          Next payment
        </Label.Sm>
        {isPastDue(balance, today) && !isOnItsWay ? (
          <Label.Sm color="validation/foreground/content/error">{`Was due ${due}`}</Label.Sm>
        ) : (
          <Label.Sm color={SECONDARY_COLOR}>{due && `Due ${due}`}</Label.Sm>
        )}
      </Box>
      <Amount>{toCurrencyString(balance.total.amount)}</Amount>
      {fees > 0 && <Secondary.Xs>{`Plus ${toCurrencyString(fees)} in loan fees`}</Secondary.Xs>}
      <ButtonLink content="View breakdown" size="small" onPress={() => setOpen(true)} />
      <PaymentBreakdownSheet balance={balance} show={isOpen} close={() => setOpen(false)} />
    </View>
  );
}

/** What will still be drawn for the loan. `children` are further rows. */
function UpcomingPayments({ loanId, children }: { loanId: string; children?: ReactNode }) {
  const { listed, isError } = useUpcomingPayments(loanId);
  const [opened, setOpened] = useState<MortgagePaymentRecord>();
  return (
    <>
      {isError && (
        <MortgageOutageBanner message="We couldn’t load your upcoming payments. Check your payment history before you pay." />
      )}
      {(listed.length > 0 || children) && (
        <View>
          <Label.Sm role="heading" color={SECONDARY_COLOR}>
            Upcoming payments
          </Label.Sm>
          <Rows>
            {listed.map((payment) => (
              <MortgagePaymentRow key={payment.id} payment={payment} onPress={() => setOpened(payment)} />
            ))}
            {children}
          </Rows>
        </View>
      )}
      <PaymentInformationSheet payment={opened} onClose={() => setOpened(undefined)} />
    </>
  );
}

function MortgageBalanceHeader({ loanId, balance, details }: Loan) {
  const { navigateTo } = useZelkNavigation();
  const { onTheirWay } = useUpcomingPayments(loanId);
  const { autopay, isError: hasAutopayFailed } = useLoanAutopay({ loanId });
  const message = useAutopayMessageSheet();
  const failed = useFailedPayment({ loanId, balance });
  const { hasBiweeklyPayment } = useHasBiweeklyPayment(loanId);
  const external = autopay?.externalAutopaymentConfig;
  const { sheet: obstacle } = autopay ? autopayRowOf(autopay, hasBiweeklyPayment) : {};
  const advice = obstacle ? 'Managed by UWM' : 'Move it to Zelk to earn points';
  return (
    <Box gap="between-md">
      {details.outageMessage && <MortgageOutageBanner message={details.outageMessage} />}
      <FailedPaymentNotice payment={failed} />
      <AmountDue balance={balance} isOnItsWay={isDueOnItsWay(onTheirWay, balance)} />
      {!autopay && hasAutopayFailed && (
        <MortgageOutageBanner message="We couldn’t check your autopay. If it’s on, your next payment still goes out as scheduled." />
      )}
      <UpcomingPayments loanId={loanId}>
        {external && (
          <AmountRow
            title="Autopay with UWM"
            note={[external.nextPaymentDate && formatDay(external.nextPaymentDate), advice].filter(Boolean).join(' · ')}
            amount={external.amount ? toCurrencyString(external.amount.amount) : ''}
            onPress={() => (obstacle ? message.open(obstacle) : navigateTo('MortgageAutopaySetup'))}
          />
        )}
      </UpcomingPayments>
      {message.sheet}
    </Box>
  );
}

/** Warns of a late fee unless the monthly payment is scheduled in time, here or with the servicer. */
function MortgageContractualPaymentBanner({ loanId, balance }: Loan) {
  const { all, onTheirWay } = useUpcomingPayments(loanId);
  const today = useTodayInET();
  const { autopay } = useLoanAutopay({ loanId });
  const [scheduled] = all
    .filter((payment) => isMonthly(payment) && isScheduled(payment))
    .sort((a, b) => a.paymentDate.localeCompare(b.paymentDate));
  const isMethodBlocked = useIsMethodBlocked(scheduled?.isZelk ? scheduled.paymentAccountId : undefined);
  const { lateDate, lateFee } = balance;
  if (!isPastDue(balance, today) || !lateDate || isDueOnItsWay(onTheirWay, balance)) return null;
  const dates = [
    isMethodBlocked ? undefined : scheduled?.paymentDate,
    autopay?.externalAutopaymentConfig?.nextPaymentDate,
  ];
  if (dates.some((date) => date && date < lateDate)) return null;
  const fee = lateFee ? `a late fee of ${toCurrencyString(lateFee.amount)}` : 'a late fee';
  return toEasternDay(lateDate) > today ? (
    <NotificationBanner type="warning" description={`Pay before ${formatMonthDay(lateDate)} to avoid ${fee}.`} />
  ) : (
    <NotificationBanner
      type="negative"
      description="Your monthly payment is late. Pay now to keep your loan in good standing."
    />
  );
}

function PaymentActions({ loanId, balance }: Loan) {
  const { navigateTo } = useZelkNavigation();
  const hasSheets = useFeatureFlag('appMortgageAutopaySheets');
  const { all, onTheirWay } = useUpcomingPayments(loanId);
  const { autopay, isActiveForLoan } = useLoanAutopay({ loanId });
  const isMethodBlocked = useIsMethodBlocked(autopay?.autopaymentConfig?.paymentAccountId);
  const message = useAutopayMessageSheet();
  const canAutopayPay = !isMethodBlocked && isAutopayInTime(autopay, balance);
  function makePayment() {
    trackInnMortgageClick(InnMortgageEvents.CLICK_MAKE_PAYMENT, {
      source: 'balance-block',
      hasScheduledPaymentOrAutopay:
        isActiveForLoan || Boolean(autopay?.externalAutopaymentConfig) || all.some(isScheduled),
    });
    const variant = hasSheets && sheetBeforePaying(autopay, all, isDueOnItsWay(onTheirWay, balance), canAutopayPay);
    if (variant) message.open(variant);
    else navigateTo('MortgageOneTimePayment');
  }
  return (
    <>
      <Button content="Make a payment" size="large" behavior="fill" onPress={makePayment} />
      {message.sheet}
    </>
  );
}

function LoanContent(loan: LoanInfo) {
  const { openServicerPage, isOpening } = useOpenServicerPage();
  const notice = loanNoticeOf(loan.details.status);
  if (notice) {
    return (
      <Box gap="between-md">
        <LoanStatusNotice
          message={LOAN_STATUS_MESSAGES[notice]}
          buttonLabel="View Details"
          shouldShowPhoneNumber={notice === 'inactive'}
          isLoading={isOpening}
          onViewDetails={() => openServicerPage(notice === 'notInGoodStanding' ? 'home' : 'documents')}
        />
        {/* Scheduled earlier, they go out all the same. Whoever now pays elsewhere must know. */}
        <UpcomingPayments loanId={loan.loanId} />
      </Box>
    );
  }
  if (!hasAmountDue(loan)) return null;
  return (
    <Box gap="between-md">
      <MortgageBalanceHeader {...loan} />
      <MortgageContractualPaymentBanner {...loan} />
      <PaymentActions {...loan} />
    </Box>
  );
}

export function MortgageBalanceBlock() {
  const { currentData: loan, isError, isFetching, refetch } = useLoan();
  const arePaymentsLoading = useArePaymentsLoading();
  if (isError && (!loan || lacksAmountDue(loan))) {
    return (
      <ErrorContent
        heading="We couldn’t load your loan"
        message="Try again, or call UWM Customer Care at"
        showPhoneNumber
      >
        <RetryButton size="small" isLoading={isFetching} onRetry={refetch} />
      </ErrorContent>
    );
  }
  if (!loan || lacksAmountDue(loan) || arePaymentsLoading) return <MortgageBalanceCardLoader />;
  return (
    <Card testID="mortgage-balance" layout="dense">
      <LoanContent {...loan} />
      <MortgageBalanceFooter />
    </Card>
  );
}
