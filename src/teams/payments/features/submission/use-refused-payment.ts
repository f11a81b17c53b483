import { useDuplicatePaymentDetection } from '@app/teams/payments/features/amounts/use-duplicate-payment-detection';
import { trackPaymentEvent } from '@app/teams/payments/features/analytics/track-payment-event';
import { useGuardedFlag } from '@app/teams/payments/features/checkout-engine/use-guarded-flag';
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { RentPaymentEvents } from '@core/constants/analytics-events/payments-housing-events';
import { selectRefusedPayment } from '@core/features/payment/state';
import { inNetworkSelector, selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSelector } from 'react-redux';
import { PendingPaymentExistsError } from './errors';
import { executeV2Payment } from './execute-payment';
import { handlePaymentError } from './handle-payment-error';
import { navigateAndResetToPaymentConfirmation } from './leave-checkout';

/** The payment that an account had too little money for, and the way to pay it from another one. */
export function useRefusedPayment({ openWarningSheet }: { openWarningSheet: () => void }) {
  const dispatch = useAppDispatch();
  const { navigateTo, navigation } = useZelkNavigation();
  const refused = useSelector(selectRefusedPayment);
  const isInNetwork = useSelector(inNetworkSelector);
  const desiredUnitUuid = useSelector(selectUnitUuid);
  const busy = useGuardedFlag();
  const duplicates = useDuplicatePaymentDetection({
    openWarningSheet,
    setSubmitting: (isSubmitting) => void (isSubmitting ? busy.raise() : busy.lower()),
  });

  async function payFrom(account: WalletBankAccount): Promise<void> {
    if (!refused || !busy.raise()) return;
    const { amount, points } = refused;
    const forcePaymentInitiation = duplicates.consumeForcePaymentInitiation();
    try {
      const paid = await executeV2Payment({
        amount,
        accountId: account.id,
        payWithPoints: points > 0,
        usedPoints: points,
        seonFingerprint: isInNetwork ? await getSeonFingerprint() : undefined,
        paymentMethodType: 'BANK_ACCOUNT',
        selectedPaymentMethod: account,
        isZelkCardV2Selected: false,
        zelkCashEnabled: false,
        desiredUnitUuid,
        forcePaymentInitiation,
      });
      trackPaymentEvent(RentPaymentEvents.PAID_RENT);
      navigateAndResetToPaymentConfirmation({ netPaymentAmount: paid.amount, showV2: true });
    } catch (e) {
      if (e instanceof PendingPaymentExistsError) duplicates.handleDuplicatePaymentError(e);
      else handlePaymentError({ e, amount, account, pointAmount: points, navigateTo, navigation, dispatch });
    } finally {
      busy.lower();
    }
  }

  return { refused, isSubmitting: busy.isShown, payFrom, ...duplicates };
}
