import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import { Button } from '@kit/controls/buttons/Button';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { type Ref, useState } from 'react';
import { useSelector } from 'react-redux';
import { useAmountEntry } from '../use-amount-entry';
import { textOf } from './AmountEntry';
import { AmountField } from './AmountField';

export function useCheckoutAmountSheet() {
  const { ref, open, close } = useZelkSheet();
  return { ref, open, close };
}

/** Mounted only while the sheet is open, so it always starts from the payment's amount. */
function AmountForm({ onSaved }: { onSaved: () => void }) {
  const startCents: number = useSelector(selectPaymentAmountInCents);
  const { error, clearError, confirm } = useAmountEntry({ isEditing: true });
  const [entry, setEntry] = useState({ text: textOf(startCents), cents: startCents });

  function enter(text: string, cents: number) {
    clearError();
    setEntry({ text, cents });
  }

  function save() {
    if (confirm(entry.cents)) onSaved();
  }

  return (
    <Box gap="between-lg">
      <AmountField text={entry.text} onChange={enter} onSubmit={save} error={error} autoFocus={false} />
      <Button content="Save amount" size="large" behavior="fill" onPress={save} />
    </Box>
  );
}

/** Changes the amount without leaving the step. The sheet itself rises with the keyboard. */
export const CheckoutAmountSheetV2 = ({ ref, onSaved }: { ref: Ref<SheetHandle>; onSaved: () => void }) => (
  <TitledSheet ref={ref} title="Change amount" description="Tap the amount to edit it.">
    <AmountForm onSaved={onSaved} />
  </TitledSheet>
);
