/*
 * Keeps the state behind a mortgage payment form and derives the lines and the total from it on
 * each render. The create and edit hooks differ only in the fixed part of the total that they hand
 * to one shared hook, which adds the selected fees, the typed extra amounts and a transaction fee.
 * Checkbox selection of fees is a hook of its own that stores keys and reports the selected fees
 * through a callback. Two hooks set state while rendering, and both rely on a condition that turns
 * false afterwards.
 */
import {
  type BreakdownLine,
  buildPaymentBreakdown,
  monthlyLines,
  sumDollars,
  sumFees,
} from '@core/features/mortgage/amounts';
import { checkIfFeePaymentPending, getFeeKey, getFeeLabel } from '@core/features/mortgage/restrictions';
import type { MortgageDateRestriction, MortgageLoanBalance, MortgageLoanFee } from '@core/features/mortgage/types';
import { fromCurrencyStringToNumber } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useEffect, useEffectEvent, useState } from 'react';

interface SavedValues {
  additionalPrincipal: number;
  additionalEscrow: number;
}

/**
 * Zero and negative amounts become an empty text, so that a field without an extra amount starts
 * blank.
 */
const toText = (amount: number) => (amount > 0 ? toCurrencyString(amount) : '');
/**
 * An empty text or one that doesn't parse to a number counts as 0, so the sums never see NaN.
 */
const toAmount = (text: string) => fromCurrencyStringToNumber(text) || 0;
const toRecord = (amount: number) => (amount > 0 ? { amount } : undefined);

/** The two extra amounts, as typed and as saved. An entry is saved as it is typed. */
export function useAdditionalPaymentHandlers(
  initialAdditionalPrincipal = 0,
  initialAdditionalEscrow = 0,
  onSavedValuesChange?: (values: SavedValues) => void,
) {
  const [texts, setTexts] = useState({
    principal: toText(initialAdditionalPrincipal),
    escrow: toText(initialAdditionalEscrow),
  });
  // The state keeps the text exactly as typed, and only the callback gets numbers. It runs on each
  // change but not on mount, so a caller already has to know the initial values.
  function save(next: typeof texts) {
    setTexts(next);
    onSavedValuesChange?.({ additionalPrincipal: toAmount(next.principal), additionalEscrow: toAmount(next.escrow) });
  }
  return {
    principalText: texts.principal,
    escrowText: texts.escrow,
    setPrincipalText: (principal: string) => save({ ...texts, principal }),
    setEscrowText: (escrow: string) => save({ ...texts, escrow }),
    savedAdditionalPrincipal: toRecord(toAmount(texts.principal)),
    savedAdditionalEscrow: toRecord(toAmount(texts.escrow)),
  };
}

/** Autopay gets one line, because its split into principal and interest changes every month. */
export function buildPaymentItems(
  loanBalance: MortgageLoanBalance | undefined,
  includeContractualPayment: boolean,
  isAutopay: boolean,
): BreakdownLine[] {
  if (!loanBalance || !includeContractualPayment) return [];
  const parts = isAutopay ? [] : monthlyLines(buildPaymentBreakdown(loanBalance));
  // A breakdown without lines falls back to the same single line that autopay gets, so a payment
  // that is included never shows as nothing.
  return parts.length > 0 ? parts : [{ label: 'Monthly payment', amount: loanBalance.total.amount }];
}

interface SummaryInput {
  loanBalance?: MortgageLoanBalance;
  includeContractualPayment: boolean;
  isAutopay?: boolean;
  initialAdditionalPrincipal?: number;
  initialAdditionalEscrow?: number;
  onSavedValuesChange?: (values: SavedValues) => void;
  transactionFee?: number;
}

/** `fixedAmount` is the part of the total that the member can't change. */
function usePaymentSummary(input: SummaryInput, fixedAmount: number, initialFees: MortgageLoanFee[] | undefined) {
  const { loanBalance, includeContractualPayment, isAutopay = false } = input;
  const handlers = useAdditionalPaymentHandlers(
    input.initialAdditionalPrincipal,
    input.initialAdditionalEscrow,
    input.onSavedValuesChange,
  );
  const [selectedFees, setSelectedFees] = useState(initialFees ?? []);
  // Compared by content, because a caller may pass a new but equal array on each render, which
  // must not undo what the member has selected.
  const initialKey = JSON.stringify(initialFees);
  const [appliedKey, setAppliedKey] = useState(initialKey);
  // Takes over fees that arrive or change after the first render. The key has to be stored along
  // with them, or the condition would stay true and rendering would never end. If the fees become
  // undefined again, the selection stays.
  if (initialFees && initialKey !== appliedKey) {
    setAppliedKey(initialKey);
    setSelectedFees(initialFees);
  }
  const totalSelectedFees = sumFees(selectedFees);
  const totalAmount = sumDollars(
    fixedAmount,
    totalSelectedFees,
    handlers.savedAdditionalPrincipal?.amount,
    handlers.savedAdditionalEscrow?.amount,
    input.transactionFee,
  );
  return {
    ...handlers,
    paymentItems: buildPaymentItems(loanBalance, includeContractualPayment, isAutopay),
    selectedFees,
    setSelectedFees,
    totalSelectedFees,
    totalAmount,
    totalAmountValue: toCurrencyString(totalAmount),
  };
}

export type PaymentSummary = ReturnType<typeof usePaymentSummary>;

export function useCreatePaymentSummary(input: SummaryInput & { initialSelectedFees?: MortgageLoanFee[] }) {
  // A balance that hasn't loaded counts as 0, so the total then consists of the fees and extras
  // alone.
  const monthly = input.includeContractualPayment ? (input.loanBalance?.total.amount ?? 0) : 0;
  return usePaymentSummary(input, monthly, input.initialSelectedFees);
}

/** `baseTotal`, plus only what has changed in the fees and extra amounts that it includes. */
export function useEditPaymentSummary(input: SummaryInput & { baseTotal: number; initialFees?: MortgageLoanFee[] }) {
  // With a base total of 2,300 that includes 50 in fees and 150 of extra principal, 2,100 stays
  // fixed. Raising the principal to 200 then gives 2,100 + 50 + 200 = 2,350.
  const initialExtras = sumDollars(
    sumFees(input.initialFees),
    input.initialAdditionalPrincipal,
    input.initialAdditionalEscrow,
  );
  return usePaymentSummary(input, sumDollars(input.baseTotal, -initialExtras), input.initialFees);
}

/** Fees are selected by key, so two fees with one key share a checkbox state. */
export function useFeeSelection(
  fees: MortgageLoanFee[],
  onSelectionChange?: (selected: MortgageLoanFee[]) => void,
  initialSelectedFees?: MortgageLoanFee[],
  restriction?: MortgageDateRestriction,
) {
  // Without an initial selection, all fees start out selected. The Set keeps a shared key from
  // being stored twice.
  const [storedKeys, setKeys] = useState(() => [...new Set((initialSelectedFees ?? fees).map(getFeeKey))]);
  // Also false for a key that is no longer in the list, so a fee that disappears loses its
  // selection.
  function isFree(key: string) {
    const fee = fees.find((candidate) => getFeeKey(candidate) === key);
    return fee !== undefined && !checkIfFeePaymentPending(fee, restriction);
  }
  const keys = storedKeys.filter(isFree);
  // Forgets the dropped keys for good: a fee that becomes payable again comes back unchecked. The
  // next render filters nothing more, which ends the repetition.
  if (keys.length < storedKeys.length) setKeys(keys);

  const selected = fees.filter((fee) => keys.includes(getFeeKey(fee)));
  // By value: callers build the list anew on each render.
  const selection = JSON.stringify(selected);
  // Reads the latest callback and fees without making them dependencies, so a new callback
  // function alone doesn't cause a report. The effect also runs on mount and thus reports the
  // initial selection.
  const report = useEffectEvent((_selection: string) => onSelectionChange?.(selected));
  useEffect(() => report(selection), [selection]);

  const totalSelectedFees = sumFees(selected);
  return {
    fees,
    checkedStates: fees.map((fee) => selected.includes(fee)),
    toggleFeeSelection(index: number, isSelected: boolean) {
      const fee = fees[index];
      if (!fee || checkIfFeePaymentPending(fee, restriction)) return;
      // The key is removed first in either case, so checking a fee that is already checked doesn't
      // store it twice.
      const others = keys.filter((key) => key !== getFeeKey(fee));
      setKeys(isSelected ? [...others, getFeeKey(fee)] : others);
    },
    getFeeLabel,
    totalSelectedFees,
    formattedTotalFees: toCurrencyString(totalSelectedFees),
    hasAnyFees: fees.length > 0,
  };
}
