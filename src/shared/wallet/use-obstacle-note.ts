import { needsRelink } from '@core/features/wallet/bank-accounts';
import type { WalletAccount } from '@core/features/wallet/types';
import { useZelkCardObstacle } from './delinquency';

/**
 * What keeps the chosen way to pay from paying, for its row, in place of what it costs or earns. In a list, `VerifyLink`
 * below a bank account says so, with the way to mend it.
 */
export function useObstacleNote(method?: WalletAccount) {
  const cardObstacle = useZelkCardObstacle(method);
  return cardObstacle?.note ?? (needsRelink(method) ? 'Relink required' : undefined);
}
