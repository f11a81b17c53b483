import { asCents, type Cents } from '@core/services/format/money';
import { useState } from 'react';
import { textOf } from '../payment-amount/parts/AmountEntry';
import { amountError } from '../payment-amount/rules';

/** Outside the network any amount may be paid, whatever is due. */
const NO_LIMITS = { minimumAmount: 0, balanceDue: 0, underPaymentAllowed: true, overPaymentAllowed: true };

/** The props of an `AmountField`. `onValid` gets an amount that can be paid. */
export function useAmountEntry(onValid: (cents: Cents) => void, startCents = 0) {
  const [entry, setEntry] = useState<{ text: string; cents: number; error?: string }>({
    text: textOf(startCents),
    cents: startCents,
  });
  return {
    text: entry.text,
    error: entry.error,
    onChange: (text: string, cents: number) => setEntry({ text, cents }),
    onSubmit() {
      const error = amountError(entry.cents / 100, NO_LIMITS);
      if (error) setEntry({ ...entry, error });
      else onValid(asCents(entry.cents));
    },
  };
}
