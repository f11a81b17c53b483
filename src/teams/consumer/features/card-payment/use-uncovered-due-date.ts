import type { CardAccount } from '@core/features/zelk-card/types';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import { useUnavailableAccounts } from './parts/bank-accounts';
import { cardPaymentApi } from './requests';
import { getUncoveredDueDate, isBillPaid } from './rules';
import type { CardScheduledPayment } from './types';

/** Whether a listed autopay payment will take nothing. */
export function useIsAutopaidBillPaid({ paymentType, cardId, amountType, scheduledAt }: CardScheduledPayment) {
  const isAutopay = paymentType === 'AUTOPAY';
  const { currentData: account } = useCardAccount(isAutopay ? cardId : undefined);
  return isAutopay && isBillPaid(account, amountType, scheduledAt);
}

/**
 * The due date of a bill that autopay leaves to the member. A scheduled payment whose bank account is gone doesn't cover it,
 * and what autopay has just taken may not have reached the account yet.
 */
export function useUncoveredDueDate(
  cardId: string,
  account: CardAccount | undefined,
  autopay: Parameters<typeof getUncoveredDueDate>[1],
  scheduled: CardScheduledPayment[] = [],
) {
  const checkIsUnavailable = useUnavailableAccounts();
  const payable = scheduled.filter(({ bankAccountId }) => !checkIsUnavailable(bankAccountId));
  const dueDate = getUncoveredDueDate(account, autopay, payable);
  const { currentData, isError } = cardPaymentApi.useGetCardIncompletePaymentsQuery(
    { cardId },
    { skip: !dueDate, refetchOnMountOrArgChange: true },
  );
  const isProcessing = currentData ? currentData.some(({ paymentType }) => paymentType === 'AUTOPAY') : !isError;
  return isProcessing ? undefined : dueDate;
}
