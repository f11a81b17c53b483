import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import { RelinkNotice } from '@app/shared/wallet/RelinkLink';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { Notice } from '../../autopay/parts/Notice';
import { useVirtualAccountQuery } from '../use-virtual-account';

/** Whoever holds the account's numbers can draw nothing once its method has left the wallet, or while it is frozen. */
export function FundingNotice({ method }: { method?: WalletAccount }) {
  const { hasVAccount } = useVirtualAccountQuery();
  const { loadingWallet, isIncomplete } = useWallet();
  const isFrozen = useIsZelkCardFrozen(method);
  const isGone = !method && !loadingWallet && !isIncomplete;
  if (!hasVAccount) return null;
  if (!isFrozen && !isGone) return <RelinkNotice account={method} />;
  const text = isFrozen
    ? 'Payments from this account can’t go through while your Zelk Card is frozen.'
    : 'Choose a new payment method so payments from this account can go through.';
  return <Notice tone="warning" lines={[text]} />;
}
