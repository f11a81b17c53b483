import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { extraLines } from '@core/features/mortgage/amounts';
import { getPaymentDateMessage, getPaymentDateMessageBody } from '@core/features/mortgage/dates';
import { toEasternDay } from '@core/features/mortgage/eastern-time';
import { checkFeeRestriction, mergeFeesForEdit } from '@core/features/mortgage/restrictions';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { hasSameContent } from '@core/services/submission/content';
import { ErrorText } from '@kit/screen/ErrorText';
import { ConfirmButton, ReviewPage } from '@kit/screen/ReviewPage';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { type FormInput, usePaymentForm } from '../use-payment-form';
import { ExtraAmountField, FeesSection, PayWithPointsSection } from './extras';
import MortgagePaymentMethod, { NoPresetLimitSheet } from './MortgagePaymentMethod';
import PaymentAmountSection from './PaymentAmountSection';
import PaymentDateSection, { PaymentDateSectionLoader, SameDayPaymentNotice } from './PaymentDateSection';
import { PaymentSummarySection } from './PaymentSummarySection';

type Form = ReturnType<typeof usePaymentForm>;

function DateNotes({ loan: { balance }, choice }: FormInput) {
  const { date: day, paymentMode, isToday } = choice;
  if (!day) return null;
  if (choice.hasPassed) return <ErrorText>That day has ended in Eastern time. Choose a new date.</ErrorText>;
  const lateDate = balance.lateDate && toEasternDay(balance.lateDate);
  const isLate = paymentMode === 'contractual' && Boolean(lateDate && day >= lateDate);
  const chosen = { day, isAutopay: false, isLate };
  // From the late date on, the fee is among those that the loan carries, and no later day adds another.
  const canAvoidFee = Boolean(lateDate && lateDate > choice.minDate);
  const title = getPaymentDateMessage({ ...chosen, lateFee: canAvoidFee ? balance.lateFee?.amount : undefined });
  const body = getPaymentDateMessageBody(chosen);
  return (
    <>
      {isLate && <NotificationBanner type="negative" title={title} description={body} />}
      {isToday && <SameDayPaymentNotice />}
      {!isLate && !isToday && <Secondary.Xs role="status">{`${title}. ${body}`}</Secondary.Xs>}
    </>
  );
}

function Extras({ choice, summary, form: { extras, points } }: FormInput & { form: Form }) {
  // Once an amount is typed, changing the day no longer changes the kind of payment.
  const change = (setText: (text: string) => void) => (text: string) => {
    choice.setMode(choice.paymentMode);
    setText(text);
  };
  const showsPrincipal = extras.canShowAdditionalPrincipal || extras.principal > 0;
  const showsEscrow = extras.canShowAdditionalEscrow || extras.escrow > 0;
  if (!showsPrincipal && !showsEscrow) return null;
  return (
    <Box gap="between-md">
      <SectionHeading title={choice.paymentMode === 'contractual' ? 'Pay extra (optional)' : 'How much?'} />
      {showsPrincipal && (
        <ExtraAmountField
          label="Additional principal"
          value={summary.principalText}
          error={extras.principalError}
          onChangeText={change(summary.setPrincipalText)}
        />
      )}
      {showsEscrow && (
        <ExtraAmountField
          label="Additional escrow"
          value={summary.escrowText}
          error={extras.escrowError}
          onChangeText={change(summary.setEscrowText)}
        />
      )}
      {showsPrincipal && (extras.canShowZelkPoints || points.isWanted) && <PayWithPointsSection points={points} />}
    </Box>
  );
}

/** The fees that the payment can include, and those that are selected until the member chooses. */
function findFees({ loan, choice, edited }: FormInput, { extras }: Form) {
  const restriction = choice.isValid ? choice.restriction : undefined;
  const carried = edited?.fees;
  const fees = mergeFeesForEdit(carried, loan.balance.fees, restriction).filter(
    (fee) => extras.canShowFees && checkFeeRestriction(fee, restriction, choice.paymentMode, carried?.includes(fee)),
  );
  // A member who came to spend points on principal isn't signed up for the fees too.
  return { fees, offered: choice.isModeFixed ? (carried ?? []) : fees, restriction };
}

function buttonLabel({ choice, edited }: FormInput, { chargedAmount, points, isFullyPaidWithPoints }: Form) {
  const amount = isFullyPaidWithPoints ? `${formatNumber(points.points)} points` : toCurrencyString(chargedAmount);
  if (choice.isToday) return `Pay ${amount}`;
  return edited ? `Update to ${amount}` : `Schedule ${amount}`;
}

export function PaymentForm({ title, ...input }: FormInput & { title: string }) {
  const { loan, choice, summary } = input;
  const form = usePaymentForm(input);
  const { extras, points, limitFlow } = form;
  const { fees, offered, restriction } = findFees(input, form);
  const keep = () =>
    input.onLeave?.({
      day: choice.chosenDay,
      mode: choice.wantedMode,
      principal: extras.principal,
      escrow: extras.escrow,
      fees: hasSameContent(summary.selectedFees, offered) ? undefined : summary.selectedFees,
      points: points.wantedPoints,
      usesZelkCash: form.zelkCash.isOn,
    });
  // Back also leaves while the receipt is on its way.
  useKeptDraft(form.isPaid ? undefined : keep);
  const breakdown = { additionalPrincipal: extras.principal, additionalEscrow: extras.escrow };
  return (
    <ReviewPage
      title={title}
      testID="mortgage-payment"
      confirm={
        <ConfirmButton
          content={buttonLabel(input, form)}
          error={form.error}
          offReason={form.problem}
          isLoading={form.isSubmitting || choice.isAutoSelectPending || form.isAmountPending}
          onPress={limitFlow.handleSubmit}
        />
      }
    >
      {!choice.isModeFixed && (
        <PaymentAmountSection balance={loan.balance} choice={choice} selectedFees={summary.totalSelectedFees} />
      )}
      {choice.isAutoSelectPending ? (
        <PaymentDateSectionLoader />
      ) : (
        <PaymentDateSection
          title="Payment date"
          balance={loan.balance}
          rules={choice.rules}
          minDate={choice.minDate}
          date={choice.date}
          onChange={choice.setDate}
        >
          <DateNotes {...input} />
        </PaymentDateSection>
      )}
      <MortgagePaymentMethod
        savedAccountId={input.edited?.paymentAccountId}
        method={form.method}
        amount={form.cashAmount}
        zelkCash={form.zelkCash}
        isToday={choice.isToday}
        isNextYear={choice.isNextYear}
      />
      <Extras {...input} form={form} />
      <PaymentSummarySection
        lines={[
          ...summary.paymentItems,
          ...extraLines({ breakdown, pointsUsedCashValue: points.cashValue, zelkCashUsed: form.zelkCashUsed }),
        ]}
        fees={form.fees}
        totalLabel="Total"
        total={form.chargedAmount}
        estimatedPoints={form.estimatedPoints}
        isLoading={!points.isReady && !points.errorMessage}
      >
        <FeesSection
          fees={fees}
          initialSelectedFees={input.kept?.fees ?? offered}
          restriction={restriction}
          onSelectionChange={summary.setSelectedFees}
        />
      </PaymentSummarySection>
      <NoPresetLimitSheet {...limitFlow} />
    </ReviewPage>
  );
}
