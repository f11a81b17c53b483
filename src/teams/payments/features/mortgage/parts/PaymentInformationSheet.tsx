/*
 * Shows a payment as a row in a list and, once opened, as a sheet with its notes, progress,
 * details and actions. Both views ask the same hook whether something stands in the way of a
 * scheduled payment, so they agree on the problem. From the sheet the member can leave to edit the
 * payment or start a cancellation, and each of these calls `onClose` first. The cancel sheets are
 * siblings of the details sheet, so they can stay open after it has closed.
 */
import { HelpRow } from '@app/shared/links/HelpRow';
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import { RelinkNotice } from '@app/shared/wallet/RelinkLink';
import type { MortgagePaymentRecord } from '@core/features/mortgage/types';
import { needsRelink } from '@core/features/wallet/bank-accounts';
import { isPaymentSourceAutopay, isPaymentSourceBiweekly } from '@core/features/wallet/payment-labels';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { AmountRow } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useEffect, useRef, useState } from 'react';
import { PaymentTimeline } from '../../payment-history/parts/PaymentTimeline';
import { amountPaidOf, isScheduled, paymentTitleOf, statusTextOf, usePaymentProgress } from '../rules';
import { BIWEEKLY_CONTACT_MESSAGE, formatDay, SCHEDULED_WITH_UWM_MESSAGE } from '../texts';
import { callServicer, useIsLoanMethodGone, useLoanPayableStatus, useWalletAccount } from '../use-loan';
import AutopayMessageSheets from './AutopayMessageSheets';
import CancelPaymentSheet from './CancelPaymentSheet';
import { useLastDefined } from './MessageSheet';
import { PaymentDetailsCard } from './PaymentDetailsCard';

interface PaymentProps {
  payment: MortgagePaymentRecord;
}

/** One that was scheduled with the servicer is changed there. */
export const canChange = (payment: MortgagePaymentRecord) =>
  isScheduled(payment) && payment.isZelk && !isPaymentSourceBiweekly(payment.paymentSource);

/**
 * `status` takes the place of the payment's status in the row, and `text` fills the warning in the
 * sheet. An entry without `text` makes `PaymentNotes` show `RelinkNotice` instead.
 */
const OBSTACLES = {
  gone: {
    status: 'Needs a payment method',
    text: 'Its payment method can’t be used anymore. Choose another one so this payment can be made.',
  },
  elsewhere: {
    status: 'Check payment method',
    text: 'This payment is from an account that isn’t in your wallet. If you removed that account, the payment can’t be made.',
  },
  lost: {
    status: 'Can’t be made',
    text: 'Its payment method can’t be used anymore, so this payment can’t be made.',
  },
  frozen: { status: 'Zelk Card is frozen', text: 'This payment can’t be made while your Zelk Card is frozen.' },
  /** `RelinkNotice` says the rest. */
  unlinked: { status: 'Relink required', text: undefined },
};

/** An autopay that lacks a payment method may be why the loan has fallen behind, so that can still be edited. */
function useCanEdit({ paymentSource }: MortgagePaymentRecord) {
  // Autopay can be edited unless the loan is closed; any other payment needs a loan that is
  // payable.
  const { isLoanNotPayable, isLoanClosed } = useLoanPayableStatus();
  return isPaymentSourceAutopay(paymentSource) ? !isLoanClosed : !isLoanNotPayable;
}

/** Why a scheduled payment will fail, or may, as things stand. */
function useObstacle(payment: MortgagePaymentRecord) {
  // All the hooks run before the first return, so that React sees them in the same order for every
  // payment.
  const isGone = useIsLoanMethodGone(payment.paymentAccountId);
  const account = useWalletAccount(payment.paymentAccountId);
  const isCardFrozen = useIsZelkCardFrozen(account);
  const canEdit = useCanEdit(payment);
  // A payment that can't be changed here reports no obstacle, even if its account is frozen or
  // gone.
  if (!canChange(payment)) return undefined;
  // A co-borrower may have scheduled it, whose accounts this wallet never had.
  if (isGone && !account && !isPaymentSourceAutopay(payment.paymentSource)) return OBSTACLES.elsewhere;
  // Reached for an autopay, or for a payment whose account is still in the wallet. A missing
  // method is reported before a frozen card or a relink, so with several problems at once the
  // member sees this one.
  if (isGone) return canEdit ? OBSTACLES.gone : OBSTACLES.lost;
  if (isCardFrozen) return OBSTACLES.frozen;
  return needsRelink(account) ? OBSTACLES.unlinked : undefined;
}

/**
 * An obstacle outranks the payment's own status: one that is 'Scheduled' on a frozen card reads
 * 'Zelk Card is frozen' in the error color.
 */
export function MortgagePaymentRow({ payment, onPress }: PaymentProps & { onPress: () => void }) {
  const obstacle = useObstacle(payment);
  const isWrong = obstacle || payment.paymentStatus.badge === 'error';
  return (
    <AmountRow
      title={paymentTitleOf(payment)}
      note={formatDay(payment.paymentDate)}
      amount={toCurrencyString(amountPaidOf(payment))}
      amountNote={obstacle?.status ?? statusTextOf(payment)}
      amountNoteColor={isWrong ? 'validation/foreground/content/error' : undefined}
      onPress={onPress}
    />
  );
}

function MortgagePaymentTracker({ paymentStatus, paymentDate }: { paymentStatus: string; paymentDate?: string }) {
  // A status that isn't known gives no steps, which hides the timeline and leaves the heading. The
  // date belongs to the first step alone.
  const steps = usePaymentProgress(paymentStatus, paymentDate);
  return (
    <Box gap="between-md">
      <Heading.Xxs>Payment status</Heading.Xxs>
      {steps.length > 0 && <PaymentTimeline steps={steps} formatTimestamp={formatDay} />}
    </Box>
  );
}

interface ButtonsProps extends PaymentProps {
  handleCancelPayment: () => void;
  handleEditPayment: () => void;
}

/**
 * Rendered only where `canChange` holds. Canceling is offered even when editing is not, so a
 * payment that can no longer be edited can still be called off.
 */
function ActionButtonsFooter({ payment, handleCancelPayment, handleEditPayment }: ButtonsProps) {
  const isAutopay = isPaymentSourceAutopay(payment.paymentSource);
  const noun = isAutopay ? 'autopay' : 'payment';
  const canEdit = useCanEdit(payment);
  return (
    <ButtonRow>
      <Button
        content={`Cancel ${noun}`}
        color="destructive"
        treatment="outline"
        size="medium"
        behavior="fill"
        onPress={handleCancelPayment}
      />
      {canEdit && (
        <Button content={`Edit ${noun}`} color="secondary" size="medium" behavior="fill" onPress={handleEditPayment} />
      )}
    </ButtonRow>
  );
}

/**
 * Shows at most one note; the first condition that applies wins.
 */
function PaymentNotes({ payment }: PaymentProps) {
  const obstacle = useObstacle(payment);
  const account = useWalletAccount(payment.paymentAccountId);
  const isBiweekly = isPaymentSourceBiweekly(payment.paymentSource);
  // These are the payments that are changed by phone. `canChange` is false for both kinds, so
  // `useObstacle` has nothing to say about them and no warning is lost by returning here.
  if (isBiweekly || (isScheduled(payment) && !payment.isZelk)) {
    return (
      <NotificationBanner description={isBiweekly ? BIWEEKLY_CONTACT_MESSAGE : SCHEDULED_WITH_UWM_MESSAGE}>
        <ButtonLink content="Call Customer Care" size="small" onPress={callServicer} />
      </NotificationBanner>
    );
  }
  if (obstacle?.text) return <NotificationBanner type="warning" description={obstacle.text} />;
  // Only an obstacle without `text` gets this far, which is the relink case.
  if (obstacle) return <RelinkNotice account={account} />;
  // Comes before the canceled note, so a canceled payment that has a message shows the message
  // alone.
  if (payment.statusMessage) return <NotificationBanner type="negative" description={payment.statusMessage} />;
  if (statusTextOf(payment) !== 'Canceled') return null;
  return <NotificationBanner description="This payment was canceled. You weren’t charged." />;
}

/** Open while `payment` is set. Keep it mounted: its cancel sheets outlive it. */
export default function PaymentInformationSheet({
  payment: opened,
  onClose,
}: Partial<PaymentProps> & { onClose: () => void }) {
  const { navigateTo } = useZelkNavigation();
  const sheet = useRef<SheetHandle>(null);
  // The content and the cancel sheet read this value and not `opened`, which may be cleared while
  // they are still on screen.
  const payment = useLastDefined(opened);
  // A new key gives each cancellation a fresh sheet.
  const [cancellation, setCancellation] = useState({ key: 0, show: false });
  // The sheet is opened and closed through its handle, so this has to wait until the ref is set.
  // While nothing has been rendered yet the ref is null and the call does nothing.
  useEffect(() => {
    if (opened) sheet.current?.open();
    else sheet.current?.close();
  }, [opened]);
  // Has to stay below the hooks, since returning earlier would change how many of them run.
  if (!payment) return null;

  const isAutopay = isPaymentSourceAutopay(payment.paymentSource);
  // Closing keeps the key, so the sheet is hidden without being mounted anew.
  const cancelProps = { show: cancellation.show, onClose: () => setCancellation({ ...cancellation, show: false }) };
  // Setup needs no id because a loan has only one autopay; a one-time payment is named by its id.
  const edit = () => {
    onClose();
    if (isAutopay) navigateTo('MortgageAutopaySetup');
    else navigateTo('MortgageOneTimePayment', { editPaymentId: payment.id });
  };
  // The first cancellation goes from key 0 to 1. React then mounts a new sheet with `show` already
  // true, and whatever state the previous one held is gone.
  const cancel = () => {
    onClose();
    setCancellation({ key: cancellation.key + 1, show: true });
  };

  return (
    <>
      <SheetPartial ref={sheet} accessibilityLabel="Payment details" enableScroll onClosed={onClose}>
        <Box gap="between-xl">
          <Heading.Md>{paymentTitleOf(payment)}</Heading.Md>
          <PaymentNotes payment={payment} />
          <MortgagePaymentTracker paymentStatus={payment.paymentStatus.value} paymentDate={payment.paymentDate} />
          <PaymentDetailsCard payment={payment} />
          {payment.isZelk && <HelpRow subject="payment" onLeave={onClose} />}
          {canChange(payment) && (
            <ActionButtonsFooter payment={payment} handleCancelPayment={cancel} handleEditPayment={edit} />
          )}
        </Box>
      </SheetPartial>
      {isAutopay ? (
        <AutopayMessageSheets key={cancellation.key} {...cancelProps} />
      ) : (
        <CancelPaymentSheet key={cancellation.key} payment={payment} {...cancelProps} />
      )}
    </>
  );
}
