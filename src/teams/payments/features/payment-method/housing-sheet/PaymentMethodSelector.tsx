/*
 * Shows the current payment method as a row and mounts the sheet that changes it. The wallet's
 * state and the selection decide together what the row says: loading, failed, nothing chosen, or
 * the method with its note. The selection belongs to the caller, and the two variants at the end
 * differ only in where they get it or the constraint from.
 */
import { displayMethod } from '@app/shared/wallet/method-display';
import { useObstacleNote } from '@app/shared/wallet/use-obstacle-note';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Caret, ItemRow } from '@kit/screen/rows';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { useDrawnFee } from '../../fees/use-fee-rules';
import { PAYMENT_SELECTOR_FLOW_CONFIG } from './flows';
import type { MethodChoice } from './HousingMethodList';
import HousingPaymentMethodSheet from './HousingPaymentMethodSheet';

interface Props extends MethodChoice {
  /** Replaces the row's content for a selected account. */
  onRenderPaymentSelector?: (account: WalletAccount) => ReactNode;
  /** While the last choice is being saved. */
  isDisabled?: boolean;
}

/** A row that shows the chosen method and opens the sheet to change it. */
export function PaymentMethodSelector({ onRenderPaymentSelector, isDisabled, ...choice }: Props) {
  const { validPaymentAccounts, loadingWallet, walletError, refetchZelkWallet } = useWallet(choice.constraint);
  const sheet = useZelkSheet();
  const selected = choice.selectedPaymentMethod;
  const obstacleNote = useObstacleNote(selected);
  const drawnFeeOf = useDrawnFee(choice.constraint);
  // Counts only accounts that meet the constraint; the sheet also lists the disabled ones.
  const hasMethods = validPaymentAccounts.length > 0;
  const caret = hasMethods ? <Caret /> : undefined;

  // A plain function, so the hooks it relies on run above, before its early returns. The order
  // matters: the skeleton and the error appear only while there are no methods to show, so a
  // refetch in the background doesn't blank a row that already has content.
  function row() {
    if (loadingWallet && !hasMethods) return <Skeleton height={50} borderRadius={8} />;
    // A selected account is still worth showing after a failed load, so the error gives way to it.
    if (walletError && !hasMethods && !selected) {
      return (
        <ItemRow
          title="We couldn’t load your payment methods"
          trailing={<RetryButton size="small" color="secondary" onRetry={refetchZelkWallet} />}
        />
      );
    }
    // The row opens the sheet even when no method is available, because the sheet is also where
    // one can be added.
    if (!selected) {
      const text = hasMethods ? 'Select a payment method' : 'No payment method available';
      return (
        <InteractiveRow
          middle={<Label.Md color="validation/foreground/content/warning">{text}</Label.Md>}
          trailing={caret}
          onPress={sheet.open}
        />
      );
    }
    // The caller draws the whole middle part here, so the notes about obstacles and fees are left
    // to it.
    if (onRenderPaymentSelector)
      return <InteractiveRow middle={onRenderPaymentSelector(selected)} onPress={sheet.open} />;
    // The first note that exists wins: an obstacle, then the fee, then the kind of account.
    const { icon, title, kind } = displayMethod(selected);
    return (
      <ItemRow
        icon={icon}
        title={title}
        note={obstacleNote ?? drawnFeeOf(selected) ?? kind}
        trailing={caret}
        isDisabled={isDisabled}
        onPress={sheet.open}
      />
    );
  }

  return (
    <>
      {row()}
      <HousingPaymentMethodSheet ref={sheet.ref} {...choice} />
    </>
  );
}

/** For a one-time payment: the choice is the payment form's method. */
export function PaymentMethodSelectorOTP(props: Pick<Props, 'constraint' | 'onRenderPaymentSelector'>) {
  const { paymentMethod, setPaymentMethod } = usePaymentForm();
  return (
    <PaymentMethodSelector {...props} selectedPaymentMethod={paymentMethod} onSelectPaymentMethod={setPaymentMethod} />
  );
}

/** For the account that a virtual account draws on; the kind of home decides which ones may. */
export function PaymentMethodSelectorVAccount({
  unitType,
  ...props
}: Omit<Props, 'constraint'> & { unitType: 'RENT' | 'MORTGAGE' }) {
  // 'RENT' leads to the constraint 'bill-pay' and 'MORTGAGE' to 'oon-mortgage'. Both come from the
  // flow table, so the selector offers the same accounts as the flow that uses the choice.
  const { walletConstraint } =
    PAYMENT_SELECTOR_FLOW_CONFIG[unitType === 'RENT' ? 'rent-vaccount' : 'mortgage-vaccount'];
  return <PaymentMethodSelector {...props} constraint={walletConstraint} />;
}
