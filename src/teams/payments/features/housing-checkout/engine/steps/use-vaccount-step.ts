import { type PaymentPartyType, useLazyGetVirtualAccountQuery } from '@core/features/virtual-account/requests';
import { whileAwake } from '@core/services/submission/sent-requests';
import type { CheckoutStep } from '../run-checkout';
import { useUpdateVirtualAccountRTKQ } from '../use-update-virtual-account';

export interface PaymentParty {
  paymentPartyId: number | string;
  paymentPartyType: PaymentPartyType;
  /** Counts for the program's card alone. Without it, the account's setting stays. */
  useZelkCash?: boolean;
}

/** Lets the virtual account draw on what the member pays with; opens one where the flow may. */
export function useVAccountStep(mode?: 'create' | 'check') {
  const [readAccount] = useLazyGetVirtualAccountQuery();
  const { fundPayment } = useUpdateVirtualAccountRTKQ();

  const createStep =
    ({ paymentPartyId, paymentPartyType, useZelkCash }: PaymentParty): CheckoutStep =>
    async () => {
      const account = await whileAwake(() => readAccount().unwrap());
      if (!account && mode === 'check') return undefined;
      const cashSetting = paymentPartyType === 'ZELK_CARD' && useZelkCash !== undefined ? { useZelkCash } : undefined;
      const isSameParty =
        String(account?.paymentPartyId) === String(paymentPartyId) && account?.paymentPartyType === paymentPartyType;
      const isSameCash = !cashSetting || (account?.useZelkCash ?? false) === cashSetting.useZelkCash;
      if (!isSameParty || !isSameCash) {
        await fundPayment(account, { paymentPartyId, paymentPartyType, ...cashSetting });
      }
      return undefined;
    };

  return { createStep };
}
