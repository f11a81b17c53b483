import { isVisitMatched } from '@core/features/dining/rules';
import { CheckStatus, type DiningVisitWithChecks, VisitStatus } from '@core/features/dining/types';
import { formatCents } from '@core/services/format/money';
import { hasPaidByNumber } from './paid-by-number';

export const isOpen = ({ visit }: DiningVisitWithChecks) => visit.status === VisitStatus.InProgress;

/** Whether the member has paid a part of the check, also by its number. */
export const hasPaidShare = ({ visit, checks }: DiningVisitWithChecks): boolean =>
  Boolean(visit.paidAmountCents) || checks.some(({ id }) => hasPaidByNumber(id));

export function describeOpenVisit(found: DiningVisitWithChecks): string {
  const { visit, checks } = found;
  const [check] = checks;
  if (!isVisitMatched(visit)) return 'Enter your table number to pay';
  if (!check) return 'Your check isn’t ready yet';
  if (check.checkState !== CheckStatus.OPEN) return 'Your check is paid';
  if (hasPaidShare(found)) return 'You’ve paid your share';
  // Before the first order.
  if (check.dueAmountCents === 0) return 'Your check is open';
  return `Your check is open · ${formatCents(check.dueAmountCents)}`;
}
