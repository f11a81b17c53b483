import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import type { WalletAccount } from '@core/features/wallet/types';
import { createContext, type ReactNode, useContext } from 'react';
import { benefitsOf, type ItemBenefits, usePaymentSelectorBenefits } from '../benefits';

const ItemBenefitsContext = createContext<ItemBenefits>({ header: '', description: '' });

/** Supplies a row with what its account earns. */
export function BenefitsItemProviderV2({ account, children }: { account: WalletAccount; children: ReactNode }) {
  const { benefits } = usePaymentSelectorBenefits();
  const { isTierCard } = useIsTierCard(account);
  return <ItemBenefitsContext value={benefitsOf(account, benefits, isTierCard)}>{children}</ItemBenefitsContext>;
}

export const useItemBenefits = () => useContext(ItemBenefitsContext);
