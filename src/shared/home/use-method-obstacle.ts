import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import type { AutopayConfig } from '@core/features/autopay/types';
import { useAutopayAccount } from '@core/features/autopay/use-autopay-account';

/** Why an autopay can't draw on its account now, to follow "Autopay can’t pay". */
export function useMethodObstacle(config?: AutopayConfig): string | undefined {
  const { account, needsMethod } = useAutopayAccount(config);
  const isFrozen = useIsZelkCardFrozen(account);
  if (needsMethod) return 'until you choose another payment method';
  return isFrozen ? 'while your Zelk Card is frozen' : undefined;
}
