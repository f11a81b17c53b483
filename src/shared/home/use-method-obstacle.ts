import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import type { AutopayConfig } from '@core/features/autopay/types';
import { useAutopayAccount } from '@core/features/autopay/use-autopay-account';
import { selectIsPaymentBlocked } from '@core/features/pay-rent/selectors';
import { inNetworkSelector, selectPropertyStatus } from '@core/features/residence/selectors';
import { needsRelink } from '@core/features/wallet/bank-accounts';
import { useWalletConstraint } from '@core/features/wallet/use-wallet-constraints';
import { useSelector } from 'react-redux';

/** What keeps an autopay from drawing on its account now, or may: the member has to choose another one, unfreeze or relink it. */
export function useMethodTrouble(config?: AutopayConfig) {
  const { account, needsMethod } = useAutopayAccount(config);
  const isFrozen = useIsZelkCardFrozen(account);
  // A property in the network may have stopped taking it since.
  const { disabledPaymentMethods } = useWalletConstraint('rent');
  const isRefused = useSelector(inNetworkSelector) && disabledPaymentMethods.some((refused) => refused === account);
  return { needsMethod: needsMethod || isRefused, isFrozen, isRelinkDue: needsRelink(account) };
}

/** The same, to follow "Autopay can’t pay". */
export function useMethodObstacle(config?: AutopayConfig): string | undefined {
  const { needsMethod, isFrozen } = useMethodTrouble(config);
  if (needsMethod) return 'until you choose another payment method';
  return isFrozen ? 'while your Zelk Card is frozen' : undefined;
}

/** The same for the current home's autopay, which a property in the network can hold up, too. */
export function useAutopayObstacle(config?: AutopayConfig): string | undefined {
  const methodObstacle = useMethodObstacle(config);
  const isBlocked = useSelector(selectIsPaymentBlocked);
  const hasLeft = useSelector(selectPropertyStatus) === 'OFFBOARDED';
  const isPaused = useSelector(inNetworkSelector) && (isBlocked || hasLeft);
  return isPaused ? 'while payments are paused' : methodObstacle;
}
