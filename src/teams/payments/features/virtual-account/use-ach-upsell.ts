import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useCard } from '@core/features/zelk-card/use-card';
import { useZelkBoolean, zelkStorage } from '@platform/key-value/zelk-storage';
import { toDisplayText, usePaymentSelectorBenefits, zelkCardRewardsLabel } from '../payment-method/benefits';
import { useHousingMethods } from '../payment-method/housing-sheet/use-housing-methods';

const DISMISSED = 'zelk:achUpsellToZelkCard:dismissed';

export const hasAchUpsellBeenDismissed = () => zelkStorage.getBoolean(DISMISSED) === true;
export const dismissAchUpsellForever = () => zelkStorage.setBoolean(DISMISSED, true);

/** How a bank account compares with the member's Zelk Card, and whether to suggest the card. */
export function useAchUpsellData(paymentMethod?: WalletAccount) {
  const { zelkOwnerCard } = useWallet();
  const { usableAccounts } = useHousingMethods('bill-pay');
  const { benefits } = usePaymentSelectorBenefits();
  const { isTierCard } = useIsTierCard(zelkOwnerCard);
  const { isCardholder } = useCard();
  // Followed in the store, so that a dismissal hides the upsell at once.
  const [isDismissed = hasAchUpsellBeenDismissed()] = useZelkBoolean(DISMISSED);
  const selectedBankAccount = checkIsBankAccount(paymentMethod) ? paymentMethod : undefined;
  return {
    selectedBankAccount,
    zelkOwnerCard,
    achRewardsLabel: toDisplayText(benefits.bankAccount?.headerWithoutPaymentAmount) || undefined,
    achFeeLabel: selectedBankAccount && '$1.95 fee',
    zelkCardRewardsLabel: zelkCardRewardsLabel(isTierCard),
    zelkCardFeeLabel: 'No fee',
    isAchUpsellEligible:
      Boolean(selectedBankAccount && zelkOwnerCard && usableAccounts.includes(zelkOwnerCard)) &&
      isCardholder &&
      !isDismissed,
  };
}
