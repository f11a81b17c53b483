import type { MortgageLoan, PaymentHome } from '@core/features/bill-pay/types';
import { maskLastFour } from '@core/services/format/account-number';
import { TAB_LABELS } from './texts';

export const LOAN_TAB_PREFIX = 'RPPS:';

export interface TabOption {
  /** A payment kind, or the prefix and a loan's id. */
  id: string;
  label: string;
}

/** One tab for each kind; a lender's loans each get their own. */
export function buildTabOptions(kinds: PaymentHome[], loans: MortgageLoan[]): TabOption[] {
  return kinds.flatMap((kind): TabOption[] => {
    if (kind !== 'RPPS' || loans.length === 0) return [{ id: kind, label: TAB_LABELS[kind] }];
    return loans.map(({ id, loanNumberLastFour }, index) => ({
      id: LOAN_TAB_PREFIX + id,
      label: loans.length > 1 ? `Loan ${maskLastFour(loanNumberLastFour) || index + 1}` : TAB_LABELS.RPPS,
    }));
  });
}
