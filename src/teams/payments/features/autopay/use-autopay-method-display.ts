import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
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

/** Why an autopay can't draw on its account now, to follow "Autopay can’t pay". */
export function useMethodObstacle(config?: AutopayConfig): string | undefined {
  const { account, needsMethod } = useAutopayAccount(config);
  const isFrozen = useIsZelkCardFrozen(account);
  if (needsMethod) return 'until you choose another payment method';
  return isFrozen ? 'while your Zelk Card is frozen' : undefined;
}
