import { displayMethod } from '@app/shared/wallet/method-display';
import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import {
  useLazyGetVirtualAccountConfigQuery,
  useLazyGetVirtualAccountQuery,
  useUpdateVirtualAccountMutation,
  type VirtualAccount,
} from '@core/features/virtual-account/requests';
import { selectWallet } from '@core/features/wallet/selectors';
import { isAbortError } from '@core/services/errors/error-checks';
import { getZelkError } from '@core/services/errors/readers';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { whileAwake } from '@core/services/submission/sent-requests';
import { toastPresenter } from '@kit/toasts/presenter';
import { showToast } from '@kit/toasts/show-toast';
import { useSelector } from 'react-redux';
import { findPaymentParty } from '../../virtual-account/rules';

/** What the record may leave out. */
const OFF: VirtualAccount = { useZelkCash: false, payWithPointsStrategy: 'DISABLED' };

/** Of the toast that tells what the account numbers draw on since a payment. It stays until the member closes it. */
const FUNDING_NOTICE = 'account-numbers-funding';

/** For a later change, which the notice would deny. */
export const dismissFundingNotice = () => toastPresenter.dismiss(FUNDING_NOTICE);

function holds(account: VirtualAccount, settings: VirtualAccount): boolean {
  const held = { ...OFF, ...account };
  return (Object.keys(settings) as (keyof VirtualAccount)[]).every(
    (name) => settings[name] === undefined || String(settings[name]) === String(held[name]),
  );
}

/**
 * Changes the member's virtual account and reads it again. Fails with the service's error record, but not for a lost
 * response to a change that was made: the account then draws on what the member chose.
 */
export function useUpdateVirtualAccountRTKQ() {
  const [update, { isLoading }] = useUpdateVirtualAccountMutation();
  const [readAccount] = useLazyGetVirtualAccountQuery();
  const [readConfig] = useLazyGetVirtualAccountConfigQuery();
  const { bankAccounts, creditCards } = useSelector(selectWallet);
  const kinds = useCheckoutSettings().checkoutSettings?.paymentMethods ?? [];
  // A portal is paid through the account, too, but the member never gets its numbers.
  const isForPortalOnly = kinds.includes('AI') && !kinds.includes('VACCOUNT');

  async function updateVaccount(settings: VirtualAccount): Promise<void> {
    const { error } = await update(settings);
    const { status, code } = getZelkError(error);
    if (error && (isAbortError(error) || isPlainRefusal(status, code))) throw error;
    const [read] = await Promise.allSettled([readAccount(), readConfig()]);
    const account = read.status === 'fulfilled' && !read.value.isError ? read.value.data : undefined;
    if (error && !(account && holds(account, settings))) throw error;
  }

  /** What follows from the change for whoever collects by the account's numbers. */
  function describeChange(account: VirtualAccount, settings: VirtualAccount): string | undefined {
    const { paymentPartyId, paymentPartyType, useZelkCash } = settings;
    if (paymentPartyId && !holds(account, { paymentPartyId, paymentPartyType })) {
      const method = findPaymentParty([...bankAccounts, ...creditCards], paymentPartyId, paymentPartyType);
      return `now use ${method ? displayMethod(method).title : 'this payment method'}, too`;
    }
    if (holds(account, { useZelkCash })) return undefined;
    return useZelkCash ? 'now use Zelk Cash, too' : 'no longer use Zelk Cash';
  }

  return {
    isLoading,
    updateVaccount,
    /**
     * For a payment that brings its own method and choice of Zelk Cash along. Whoever collects by the account's numbers is
     * paid that way from then on, so the member is told.
     */
    fundPayment: (account: VirtualAccount | null | undefined, settings: VirtualAccount): Promise<void> =>
      whileAwake(async () => {
        await updateVaccount(settings);
        const change = account?.accountNumber && !isForPortalOnly && describeChange(account, settings);
        if (!change) return;
        const title = `Bills paid with your Zelk account numbers ${change}.`;
        showToast({ id: FUNDING_NOTICE, title, requireDismiss: true });
      }),
  };
}
