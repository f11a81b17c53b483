import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import { useLoanAutopay } from '@core/features/mortgage/autopay';
import { isGoodStanding, REDIRECTION_INTENT_MAP, type RedirectionIntent } from '@core/features/mortgage/constants';
import {
  useGetLoanBalanceDueQuery,
  useGetLoanDetailsQuery,
  useLazyGetSsoStartQuery,
} from '@core/features/mortgage/requests';
import type { MortgageLoanBalance, MortgageLoanDetails } from '@core/features/mortgage/types';
import { useUpcomingPayments } from '@core/features/mortgage/use-upcoming-payments';
import { selectMortgageLoanUuid } from '@core/features/residence/selectors';
import { useHomeQuery } from '@core/features/residence/use-home-query';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { openExternalLink, openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showToast } from '@kit/toasts/show-toast';
import { useSelector } from 'react-redux';
import { findByAccountId, useIsMethodGone } from '../payment-method/payment-account-id';
import { isClosedLoan } from './rules';
import { getUwmPhoneUrl } from './texts';

export interface LoanInfo {
  loanId: string;
  details: MortgageLoanDetails;
  /** Absent for a closed loan, and where it couldn't be loaded. */
  balance?: MortgageLoanBalance;
}

export type Loan = Required<LoanInfo>;

export const hasAmountDue = (loan: LoanInfo): loan is Loan => loan.balance !== undefined;

/** The loan can be paid here, but its amount due hasn't loaded. */
export const lacksAmountDue = ({ balance, details }: LoanInfo) => !balance && isGoodStanding(details.status);

export const useLoanId = () => useSelector(selectMortgageLoanUuid) ?? '';

/** The current home's loan, in the shape that `QueryView` reads. */
export function useLoan({ isFresh = false } = {}) {
  const loanId = useLoanId();
  const options = { skip: !loanId, refetchOnMountOrArgChange: isFresh };
  const balance = useGetLoanBalanceDueQuery({ loanId }, options);
  const details = useGetLoanDetailsQuery({ loanId }, options);
  // What was due before the loan was closed is no longer.
  const isClosed = details.currentData !== undefined && isClosedLoan(details.currentData.status);
  const due = isClosed ? undefined : balance.currentData;
  const loan: LoanInfo | undefined =
    details.currentData && (due || isClosed || balance.error)
      ? { loanId, balance: due, details: details.currentData }
      : undefined;
  return useHomeQuery(loanId, {
    currentData: loan,
    isError: balance.isError || details.isError,
    error: balance.error ?? details.error,
    isFetching: balance.isFetching || details.isFetching,
    refetch: (): unknown => loanId && Promise.all([balance.refetch(), details.refetch()]),
  });
}

/**
 * Until it is known what is already being paid, here or by autopay, the loan isn't shown: the member would be asked to
 * pay again, or warned of a late fee, for a moment.
 */
export function useArePaymentsLoading(): boolean {
  const loanId = useLoanId();
  const upcoming = useUpcomingPayments(loanId);
  const autopay = useLoanAutopay({ loanId });
  return upcoming.isLoading || autopay.isLoading;
}

/** A loan whose details aren't known counts as payable. */
export function useLoanPayableStatus() {
  const loanId = useLoanId();
  const { currentData: details } = useGetLoanDetailsQuery({ loanId }, { skip: !loanId });
  return {
    isLoanNotPayable: details !== undefined && !isGoodStanding(details.status),
    isLoanClosed: details !== undefined && isClosedLoan(details.status),
  };
}

export function useWalletAccount(paymentAccountId: string | undefined) {
  const { allCreditCards, bankAccounts } = useWallet();
  return findByAccountId([...allCreditCards, ...bankAccounts], paymentAccountId);
}

/**
 * Whether the account has left the wallet. Autopay may draw on a co-borrower's, which this wallet never had: that one the
 * servicer describes.
 */
export function useIsLoanMethodGone(paymentAccountId: string | undefined) {
  const config = useLoanAutopay({ loanId: useLoanId() }).autopay?.autopaymentConfig;
  const isKnownToServicer = config?.paymentAccount !== undefined && config.paymentAccountId === paymentAccountId;
  return useIsMethodGone(isKnownToServicer ? undefined : paymentAccountId);
}

/** Whether a payment from the account would fail now: it has left the wallet, or is a frozen Zelk Card. */
export function useIsMethodBlocked(paymentAccountId: string | undefined) {
  const isGone = useIsLoanMethodGone(paymentAccountId);
  const isFrozen = useIsZelkCardFrozen(useWalletAccount(paymentAccountId));
  return isGone || isFrozen;
}

/** Opens a page of the servicer's site with the member signed in. */
export function useOpenServicerPage() {
  const { navigation } = useZelkNavigation();
  const [start, { isFetching }] = useLazyGetSsoStartQuery();
  async function openServicerPage(intent: RedirectionIntent) {
    if (isFetching) return;
    const { data, isError, error } = await start({ redirectionPage: REDIRECTION_INTENT_MAP[intent] });
    if (!navigation.isFocused()) return;
    if (data && !isError) return openLink(data.url);
    const title = getErrorMessage(error, 'We couldn’t open that page. Please try again.');
    showToast({ title, type: 'negative', animationType: 'TOP' });
  }
  return { openServicerPage, isOpening: isFetching };
}

export const callServicer = () => void openExternalLink(getUwmPhoneUrl());
