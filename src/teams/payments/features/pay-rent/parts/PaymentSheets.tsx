import {
  DUPE_SHEET_CANCEL_LABEL,
  DUPE_SHEET_CONFIRM_LABEL,
  DUPE_SHEET_TITLE,
} from '@app/teams/payments/features/pay-rent/duplicate-payments';
import {
  getPaymentBottomSheetCopy,
  type UnusualPayment,
} from '@app/teams/payments/features/payment-method/payment-bottom-sheet-copy';
import type { SheetHandle } from '@kit/sheets/core/types';
import { CoreSheet } from '@kit/sheets/older/CoreSheet';
import type { Ref } from 'react';

interface ConfirmationProps {
  ref: Ref<SheetHandle>;
  payment: UnusualPayment;
  confirm: () => void;
  close: () => void;
}

/** Asks once more before an unusual payment. */
export function ConfirmationSheet({ ref, payment, confirm, close }: ConfirmationProps) {
  const { sheetTitle, sheetBodyComponent, sheetBtnTxt } = getPaymentBottomSheetCopy(payment);
  return (
    <CoreSheet
      ref={ref}
      title={sheetTitle}
      primaryBtnProps={{ label: sheetBtnTxt, onPress: confirm }}
      tertiaryBtnProps={{ label: 'Go back', onPress: close }}
    >
      {sheetBodyComponent}
    </CoreSheet>
  );
}

interface DuplicateProps {
  ref: Ref<SheetHandle>;
  message: string | null;
  confirm: () => void;
  cancel: () => void;
}

/** The service knows of a like payment: only the member can say whether they want another. */
export const DuplicatePaymentSheet = ({ ref, message, confirm, cancel }: DuplicateProps) => (
  <CoreSheet
    ref={ref}
    title={DUPE_SHEET_TITLE}
    description={message ?? undefined}
    primaryBtnProps={{ label: DUPE_SHEET_CONFIRM_LABEL, onPress: confirm }}
    tertiaryBtnProps={{ label: DUPE_SHEET_CANCEL_LABEL, onPress: cancel }}
  />
);
