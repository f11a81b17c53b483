import type { PropertyFee } from '@core/features/lease-management/types';
import { useState } from 'react';

/** Units taken, by fee id. */
export type FeeCounts = Record<string, number>;

const getFeeAmount = (fee: PropertyFee) => Number.parseFloat(fee.amount.replaceAll(',', '')) || 0;
const centsOf = (fee: PropertyFee, counts: FeeCounts) => Math.round(getFeeAmount(fee) * 100) * (counts[fee.feeId] ?? 0);

/** What the optional fees add, in dollars. */
export function useGetFeeValues(fees: PropertyFee[], counts: FeeCounts) {
  const sum = (frequency: string) =>
    fees
      .filter((fee) => !fee.isRequired && fee.frequencyCode === frequency)
      .reduce((total, fee) => total + centsOf(fee, counts), 0);
  const [monthly, once] = [sum('monthly'), sum('once')];
  return { totalMonthly: monthly / 100, totalOneTime: once / 100, grandTotal: (monthly + once) / 100, getFeeAmount };
}

export function usePropertyFees({
  fees,
  currentRentCents = 0,
  totalRentWithFeesCents = 0,
}: {
  fees: PropertyFee[];
  currentRentCents?: number;
  totalRentWithFeesCents?: number;
}) {
  // The property may add a fee while the member reads.
  const [chosen, setVirtualFeeCounts] = useState<FeeCounts>({});
  const virtualFeeCounts = Object.fromEntries(
    fees.map(({ feeId, isRequired }) => [feeId, chosen[feeId] ?? (isRequired ? 1 : 0)]),
  );
  const { grandTotal } = useGetFeeValues(fees, virtualFeeCounts);
  const updatedFees = fees.map((fee) => {
    const amountCents = centsOf(fee, virtualFeeCounts);
    return { ...fee, amountCents, amount: (amountCents / 100).toFixed(2) };
  });
  return {
    virtualFeeCounts,
    setVirtualFeeCounts,
    grandTotal,
    currentRentInDollars: currentRentCents / 100,
    totalRentWithFees: totalRentWithFeesCents / 100 + grandTotal,
    updatedFees,
    updatedFeesFiltered: updatedFees.filter(({ amountCents }) => amountCents > 0),
  };
}
