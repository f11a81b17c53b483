import { Button } from '@kit/controls/buttons/Button';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import type { Ref } from 'react';
import { DUPE_SHEET_CANCEL_LABEL, DUPE_SHEET_CONFIRM_LABEL, DUPE_SHEET_TITLE } from '../duplicate-payments';
import { getPaymentBottomSheetCopy, type UnusualPayment } from '../payment-bottom-sheet-copy';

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
    <TitledSheet
      ref={ref}
      title={sheetTitle}
      actions={
        <>
          <Button content={sheetBtnTxt} size="large" behavior="fill" onPress={confirm} />
          <Button content="Go back" size="large" behavior="fill" treatment="ghost" onPress={close} />
        </>
      }
    >
      {sheetBodyComponent}
    </TitledSheet>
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
  <TitledSheet
    ref={ref}
    title={DUPE_SHEET_TITLE}
    description={message ?? undefined}
    actions={
      <>
        <Button content={DUPE_SHEET_CONFIRM_LABEL} size="large" behavior="fill" onPress={confirm} />
        <Button content={DUPE_SHEET_CANCEL_LABEL} size="large" behavior="fill" treatment="ghost" onPress={cancel} />
      </>
    }
  />
);
