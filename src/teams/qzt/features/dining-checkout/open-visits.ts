import { isVisitMatched } from '@core/features/dining/rules';
import { CheckStatus, type DiningVisitWithChecks, VisitStatus } from '@core/features/dining/types';
import { formatCents } from '@core/services/format/money';

export const isOpen = ({ visit }: DiningVisitWithChecks) => visit.status === VisitStatus.InProgress;

export function describeOpenVisit({ visit, checks: [check] }: DiningVisitWithChecks): string {
  if (!isVisitMatched(visit)) return 'Enter your table number to pay';
  if (!check) return 'Your check isn’t ready yet';
  if (check.checkState !== CheckStatus.OPEN) return 'Your check is paid';
  if (visit.paidAmountCents) return 'You’ve paid your share';
  // Before the first order.
  if (check.dueAmountCents === 0) return 'Your check is open';
  return `Your check is open · ${formatCents(check.dueAmountCents)}`;
}
