import type { MortgageLoan, PaymentHome } from '@core/features/bill-pay/types';
import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { getKnownKinds } from '@core/features/bill-pay/use-current-payment-home';
import { useState } from 'react';
import { buildTabOptions, LOAN_TAB_PREFIX } from './rules';

interface Loans {
  claimedLoans: MortgageLoan[];
}

export function usePaymentMethodTabs(loansData?: Loans) {
  const { checkoutSettings } = useCheckoutSettings();
  return buildTabOptions(getKnownKinds(checkoutSettings?.paymentMethods), loansData?.claimedLoans ?? []);
}

interface Selection {
  currentPaymentHome?: PaymentHome;
  loansData?: Loans;
  onPaymentHomeChange: (kind: PaymentHome) => void;
}

export function useRPPSLoanSelection({ currentPaymentHome, loansData, onPaymentHomeChange }: Selection) {
  const [selectedLoanId, setSelectedLoanId] = useState<string>();
  const loans = loansData?.claimedLoans ?? [];

  // A loan that was just connected comes to the front, as any new way to pay does. Those of another home are all new.
  const ids = loansData?.claimedLoans.map(({ id }) => id);
  const [knownIds, setKnownIds] = useState(ids);
  if (ids && String(ids) !== String(knownIds)) {
    setKnownIds(ids);
    const added = knownIds?.every((id) => ids.includes(id)) && ids.find((id) => !knownIds.includes(id));
    if (added) setSelectedLoanId(added);
  }

  const activeLoanId = currentPaymentHome === 'RPPS' ? (selectedLoanId ?? loans[0]?.id) : undefined;
  return {
    activeLoanId,
    activeLoan: loans.find(({ id }) => id === activeLoanId),
    activeTabId: activeLoanId ? LOAN_TAB_PREFIX + activeLoanId : currentPaymentHome,
    handleTabSelect(tabId: string) {
      const isLoan = tabId.startsWith(LOAN_TAB_PREFIX);
      setSelectedLoanId(isLoan ? tabId.slice(LOAN_TAB_PREFIX.length) : undefined);
      onPaymentHomeChange(isLoan ? 'RPPS' : (tabId as PaymentHome));
    },
  };
}
