import { useVenmoLinking } from '@app/shared/wallet/use-venmo-linking';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoUnlinkedPlaceholder, venmoUnlinkedPlaceholder } from '@core/features/wallet/venmo';
import { useEffect, useEffectEvent, useState } from 'react';
import { useVenmoMethod } from './use-venmo-method';

/**
 * Choosing Venmo in the selector. While an account is being connected the form holds a placeholder, which the linked
 * account then replaces; if none comes of it, the method that was chosen before is back.
 */
export function useVenmoConnect(chooseMethod: (method: WalletAccount) => void) {
  const { paymentMethod, setPaymentMethod } = usePaymentForm();
  const { method, needsRelink, retry, isFetching } = useVenmoMethod();
  const isUnlinked = !method && !needsRelink && !retry;
  const { link, isBusy } = useVenmoLinking();
  const [former, setFormer] = useState<WalletAccount>();

  const isOver =
    checkIsVenmoUnlinkedPlaceholder(paymentMethod) && !isBusy && !isFetching && (method !== undefined || isUnlinked);
  const finish = useEffectEvent(() => {
    if (method || !former) setPaymentMethod(method);
    else chooseMethod(former);
  });
  useEffect(() => {
    if (isOver) finish();
  }, [isOver]);

  return {
    isConnecting: isBusy,
    choose() {
      if (!checkIsVenmoUnlinkedPlaceholder(paymentMethod)) setFormer(paymentMethod);
      if (isUnlinked) void link();
      chooseMethod(method ?? venmoUnlinkedPlaceholder);
    },
  };
}
