import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { keyOfMethod } from '@app/shared/wallet/use-added-method';
import {
  VAccountEvents,
  VAccountProvisioningFailureReason,
  VAccountVerificationBranch,
} from '@core/constants/analytics-events/payments-housing-events';
import { OTHER_HOME } from '@core/features/residence/recheck-home';
import { selectUnitUuid } from '@core/features/residence/selectors';
import type { LandlordAddress } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import {
  type ProvisionAnswer,
  type ProvisionRequest,
  provisioningApi,
} from '@core/features/virtual-account/provisioning-requests';
import { virtualAccountApi } from '@core/features/virtual-account/requests';
import { selectPendingcardId, selectPendingcardType, setPendingCard } from '@core/features/virtual-account/state';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { ZelkEventObjectType, ZelkEventType } from '@core/services/analytics/product-analytics';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { useGuardedFlag } from '@core/services/utilities/use-guarded-flag';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { SELECT_METHOD_TOAST } from '../bill-pay-checkout/rules';
import {
  dismissFundingNotice,
  useUpdateVirtualAccountRTKQ,
} from '../housing-checkout/engine/use-update-virtual-account';
import { useHousingMethods } from '../payment-method/housing-sheet/use-housing-methods';
import { buildVAccountParams, findPaymentParty, getVAccountEditParams } from './rules';

export function useVirtualAccountQuery() {
  const query = virtualAccountApi.useGetVirtualAccountQuery(undefined, { refetchOnFocus: true });
  const { currentData: account } = query;
  return {
    query,
    account,
    /** A checkout can open the account; it gets its numbers only once the member is verified. */
    hasVAccount: Boolean(account?.accountNumber),
    vAccountRouting: account?.routingNumber,
    vAccountAccount: account?.accountNumber,
    vAccountZelkCashEnabled: account?.useZelkCash === true,
    loadingAccount: query.isFetching && account === undefined,
  };
}

function useWalletAccounts(): WalletAccount[] {
  const { bankAccounts, creditCards } = useWallet();
  return [...bankAccounts, ...creditCards];
}

/** The wallet account that the virtual account draws on. */
export function useVaccountFundingMethod() {
  const { account } = useVirtualAccountQuery();
  return findPaymentParty(useWalletAccounts(), account?.paymentPartyId, account?.paymentPartyType);
}

/**
 * The method to offer first: the one that funds the account, else the default bank account, else any that can pay. The list
 * of methods offers it too.
 */
export function usePreferredFundingMethod(): WalletAccount | undefined {
  const { usableAccounts } = useHousingMethods('bill-pay');
  const { defaultBankAccount } = useWallet();
  const funding = useVaccountFundingMethod();
  const preferred = [funding, defaultBankAccount].find((method) => method && usableAccounts.includes(method));
  return preferred ?? usableAccounts[0];
}

/** Changes what the account draws on. The choice shows at once and is taken back if it can't be saved. */
export function useChangeFundingMethod() {
  const dispatch = useAppDispatch();
  const { updateVaccount } = useUpdateVirtualAccountRTKQ();
  const pending = findPaymentParty(
    useWalletAccounts(),
    useSelector(selectPendingcardId),
    useSelector(selectPendingcardType),
  );
  const saved = useVaccountFundingMethod();
  const { vAccountZelkCashEnabled } = useVirtualAccountQuery();
  const [pendingZelkCash, setPendingZelkCash] = useState<boolean>();

  async function changeFunding(method: WalletAccount, useZelkCash = vAccountZelkCashEnabled): Promise<boolean> {
    const change = getVAccountEditParams({
      // An update opens the account where there is none yet.
      hasVAccount: true,
      currentPaymentMethod: method,
      currentZelkCashEnabled: useZelkCash,
      vAccountPaymentMethod: saved,
      vAccountZelkCashEnabled,
    });
    if (!change) return true;
    dispatch(setPendingCard(buildVAccountParams(method)));
    setPendingZelkCash(useZelkCash);
    return updateVaccount(change)
      .then(
        () => {
          dismissFundingNotice();
          return true;
        },
        (error: unknown) => {
          showErrorBanner(getErrorMessage(error, 'Failed to update payment method'));
          return false;
        },
      )
      .finally(() => {
        dispatch(setPendingCard(undefined));
        setPendingZelkCash(undefined);
      });
  }

  return {
    fundingMethod: pending ?? saved,
    isZelkCashOn: pendingZelkCash ?? vAccountZelkCashEnabled,
    changeFunding,
    /** Until the account has been read again, a further choice would be compared with the former one. */
    isSaving: pending !== undefined,
  };
}

export function useProvisionVAccount() {
  const dispatch = useAppDispatch();
  const [isLoading, setIsLoading] = useState(false);

  /**
   * A failed request reads as a refusal without a reason, unless the account is there and only the response was lost. After
   * a success its numbers are in the cache.
   */
  async function provisionVaccount(request: ProvisionRequest): Promise<ProvisionAnswer & { message?: string }> {
    const { provisionVaccount: provision, getVirtualAccount } = provisioningApi.endpoints;
    setIsLoading(true);
    try {
      const { data, error } = await dispatch(provision.initiate(request, { track: false }));
      if (data?.success === false) return data;
      // What can be read by now is the account of the other home.
      if (checkIsSameErrorCode(error, OTHER_HOME)) return { success: false, message: getErrorMessage(error) };
      const account = await dispatch(getVirtualAccount.initiate(undefined, { forceRefetch: true, subscribe: false }));
      return data ?? { success: Boolean(account.data?.accountNumber) };
    } finally {
      setIsLoading(false);
    }
  }

  return { provisionVaccount, isLoading };
}

const NOT_VERIFIED = 'We couldn’t verify your identity with that. Check it and try again.';

export type Verification = { alloyToken: string } | { needsSsn: true } | { fraudAssessmentFailed: true };

export interface VerifiedDetails {
  encryptedSsn?: string;
  updatedAddress?: LandlordAddress;
}

function verificationFor({ alloyToken, kycAssessmentNeeded, fraudAssessmentFailed }: ProvisionAnswer) {
  if (alloyToken) return { verification: { alloyToken }, branch: VAccountVerificationBranch.ALLOY };
  if (kycAssessmentNeeded) return { verification: { needsSsn: true as const }, branch: VAccountVerificationBranch.SSN };
  if (!fraudAssessmentFailed) return undefined;
  const branch = VAccountVerificationBranch.FRAUD_CARD_CONFIRMATION;
  return { verification: { fraudAssessmentFailed: true as const }, branch };
}

export const kindOf = (verification: Verification) => Object.keys(verification)[0];

export const trackProvisioningFailure = (reason: string) =>
  trackPaymentEvent(ZelkEventType.ERROR, { code: VAccountEvents.VACCOUNT_PROVISIONING_FAILED, metadata: { reason } });

/** Opens the account, through as many checks as the service asks for. Pass `sheetProps` to the verification sheet. */
export function useVAccountSetup(method: WalletAccount | undefined, onOpened?: () => unknown) {
  const { provisionVaccount, isLoading } = useProvisionVAccount();
  const { hasVAccount } = useVirtualAccountQuery();
  const [verification, setVerification] = useState<Verification>();
  const { error, setError } = useCheckoutError(undefined, {
    cardId: method && keyOfMethod(method),
    details: useSelector(selectUnitUuid),
  });
  const running = useGuardedFlag();

  function refuse(reason: string): string {
    setError(reason);
    showErrorBanner(reason);
    return reason;
  }

  /** Resolves to why the account wasn’t opened, unless there is another check to pass. */
  async function provision({ encryptedSsn, updatedAddress: address }: VerifiedDetails = {}) {
    if (!method) return refuse(SELECT_METHOD_TOAST);
    if (!running.raise()) return undefined;
    setError(undefined);
    const answer = await provisionVaccount({ ...buildVAccountParams(method), encryptedSsn, address }).finally(
      running.lower,
    );
    const next = answer.success ? undefined : verificationFor(answer);
    setVerification(next?.verification);
    if (answer.success) {
      await onOpened?.();
      return undefined;
    }
    if (next) {
      const code = VAccountEvents.VACCOUNT_VERIFICATION_SHEET_OPENED;
      const metadata = { branch: next.branch };
      trackPaymentEvent(ZelkEventType.OBJECT_VIEW, { code, objectType: ZelkEventObjectType.MODAL, metadata });
      // The sheet stays as it is, so nothing else would say that the check didn't count.
      const isSameCheck = verification && kindOf(verification) === kindOf(next.verification);
      return isSameCheck ? refuse(NOT_VERIFIED) : undefined;
    }
    trackProvisioningFailure(VAccountProvisioningFailureReason.GENERIC_ERROR);
    return refuse(answer.message ?? "We couldn't fetch your account details, please try again.");
  }

  return {
    provision: () => provision(),
    isProvisioning: isLoading,
    /** Why the last try failed. If only the response was lost, the account is there in the end. */
    error: hasVAccount ? undefined : error,
    sheetProps: { verification, method, onComplete: provision, onClose: () => setVerification(undefined) },
  };
}
