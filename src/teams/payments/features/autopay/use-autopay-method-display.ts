import { displayMethod } from '@app/shared/wallet/method-display';
import type { AutopayConfig } from '@core/features/autopay/types';
import { useAutopayAccount } from '@core/features/autopay/use-autopay-account';

/** Names the account that an autopay draws on. */
export function useAutopayMethodDisplay(config?: AutopayConfig) {
  const { account, needsMethod } = useAutopayAccount(config);
  if (account) return { account, needsMethod, ...displayMethod(account) };
  return {
    account,
    needsMethod,
    icon: 'wallet-regular',
    title: needsMethod ? 'No longer in your wallet' : 'Your saved method',
  };
}
