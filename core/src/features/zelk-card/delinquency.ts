import type { CardAccount } from './types';

export interface DelinquencyConfig {
  bannerVariant: 'overdue' | 'frozen' | 'being-restored' | null;
  cardOverlay: 'frozen' | 'being-restored' | null;
  showOverduePayment: boolean;
  showDueDateOverdue: boolean;
  disableViewCardNumber: boolean;
}

export function getDelinquencyConfig(status: string | undefined, overdueAmount = 0): DelinquencyConfig {
  const isDelinquent = status === 'DELINQUENT';
  const isOverdue = overdueAmount > 0 && (isDelinquent || status === 'ACTIVE');
  const restriction = isOverdue ? 'frozen' : 'being-restored';
  const cardOverlay = isDelinquent ? restriction : null;
  return {
    bannerVariant: cardOverlay ?? (isOverdue ? 'overdue' : null),
    cardOverlay,
    showOverduePayment: isOverdue,
    showDueDateOverdue: isOverdue,
    disableViewCardNumber: isDelinquent,
  };
}

/** A delinquent account owes at least its minimum payment, whether or not the service names what is overdue. */
export const overdueOf = ({ accountStatus, overdueAmount, minimumPaymentDue }: CardAccount) =>
  overdueAmount?.amount ?? (accountStatus === 'DELINQUENT' ? minimumPaymentDue.amount : 0);

export const delinquencyOf = (account?: CardAccount) =>
  getDelinquencyConfig(account?.accountStatus, account && overdueOf(account));

/** The day by which a payment must be made. None once the minimum is paid, whatever is left on the statement. */
export const dueDateOf = (account?: CardAccount) =>
  account && account.minimumPaymentDue.amount > 0 ? account.paymentDueDate : undefined;
