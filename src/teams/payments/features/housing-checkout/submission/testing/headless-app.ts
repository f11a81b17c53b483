/*
 * Runs the rent payment flow from code by building a store whose network calls pass through
 * caller-supplied hooks. A caller signs in first, asks `review` for the arguments of a payment,
 * then hands them to `press`, which turns the outcome into a `PressResult`. Along the way the
 * hooks can delay or replace a rent response, fail the payment history and answer prompts. The
 * returned methods share the one store created at start.
 */
import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { setAuthTokens } from '@core/features/auth/state';
import { verifyAuthPwdPublic } from '@core/features/auth-mobile/actions';
import { deriveRentPaymentMethodArgs } from '@core/features/pay-rent/method-args';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import type { PaymentReceipt } from '@core/features/payment/state';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import { purchaseRentCredit } from '@core/features/rent-credits/requests';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletAccount } from '@core/features/wallet/types';
import type { FetcherRequest } from '@core/services/network/types';
import { resolveOpenAttempts } from '@core/services/submission/look-up';
import { answerPrompt, getPrompt, type SubmissionPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { isV2PaymentMayBeProcessingError, PaymentNotSentError, PendingPaymentExistsError } from '../errors';
import { type ExecutePaymentArguments, executeV2Payment } from '../execute-payment';
import { fetchRentPrice } from '../recheck';
import { getRentSubmission } from '../rent-submission';

/**
 * Only `paid` carries a receipt. `unknown` means the payment may still have gone through, so a
 * caller must not count it as a failure.
 */
export type PressResult =
  { kind: 'paid'; receipt: PaymentReceipt } | { kind: 'refused' | 'duplicate' | 'unknown' | 'not-sent' };

export interface Hooks {
  /** Wraps each rent request, to delay it or to replace its response. */
  onPayment?: (request: FetcherRequest, send: () => Promise<{ data: unknown }>) => Promise<{ data: unknown }>;
  /** While true, the payment history can't be loaded, so an open attempt can't be looked up. */
  isHistoryDown?: () => boolean;
  /** Returns whether the member continues. */
  onPrompt?: (prompt: SubmissionPrompt) => boolean;
}

/** The app's rent modules without screens, against the local service. Load this module afresh for each app start. */
export function startHeadlessApp(hooks: Hooks = {}) {
  // `send` is passed on uncalled, so the hook decides when the request goes out, and its return
  // value is what the app sees as the response. Only the exact rent URL is intercepted.
  const post = (request: FetcherRequest) => {
    const send = () => coreFetcher.post(request);
    return request.url === '/payment/rent' && hooks.onPayment ? hooks.onPayment(request, send) : send();
  };
  // The hook is asked on each history request, so an outage can begin or end while the app is
  // running.
  const get = (request: FetcherRequest) =>
    request.url.startsWith('/payment/history') && hooks.isHistoryDown?.()
      ? Promise.reject(new Error('The payment history is down'))
      : coreFetcher.get(request);
  const noop = () => {};
  // `get` and `post` must follow the spread, or the originals would replace the wrapped versions.
  const store = createAppStore({
    fetcher: { ...coreFetcher, get, post } as ThunkExtra['fetcher'],
    handleError: noop,
    trackEvent: noop,
    captureEvent: noop,
    devLog: noop,
    identifyUser: noop,
  });
  setStore(store);
  // Prompts are answered in code because there is no screen to do it. Without an `onPrompt` hook
  // the answer is false, so the member doesn't continue.
  subscribeToPrompts(() => {
    const prompt = getPrompt();
    if (prompt) answerPrompt(hooks.onPrompt?.(prompt) ?? false);
  });
  const { dispatch } = store;

  return {
    async signIn() {
      const ada = { loginId: 'ada@zelk.test', password: 'alder-court-48' };
      // `unwrap` throws when the sign-in fails, so no tokens are stored in that case.
      const tokens = await dispatch(verifyAuthPwdPublic(ada)).unwrap();
      tokenManager.storeTokens(tokens);
      dispatch(setAuthTokens(tokens));
      sessionManager.invalidate();
      await dispatch(getCurrentUnitAndDetails()).unwrap();
    },

    /** Opens the review screen: what pressing pay there would submit. */
    async review(amount: number, method: WalletAccount): Promise<ExecutePaymentArguments> {
      const order = { amount, usedPoints: 0, zelkCashEnabled: false, selectedPaymentMethod: method };
      const [price, ledger] = await Promise.all([fetchRentPrice(order), dispatch(tenantLedgerGet()).unwrap()]);
      const args = deriveRentPaymentMethodArgs(method);
      // `args` is spread after `order`, so its fields win where both have them. Missing ledger
      // figures count as zero: a total of 1500 with 200 pending gives a `balanceDue` of 1300.
      return {
        ...order,
        ...args,
        paymentMethodType: args?.paymentMethodType,
        payWithPoints: false,
        review: { ...price, balanceDue: (ledger.total ?? 0) - (ledger.pendingPaymentsTotal ?? 0) },
      };
    },

    async press(payment: ExecutePaymentArguments): Promise<PressResult> {
      try {
        // A real fingerprint differs between presses too.
        return { kind: 'paid', receipt: await executeV2Payment({ ...payment, seonFingerprint: `${Math.random()}` }) };
      } catch (error) {
        if (error instanceof PaymentNotSentError) return { kind: 'not-sent' };
        if (error instanceof PendingPaymentExistsError) return { kind: 'duplicate' };
        // Any error not recognised by these checks ends up as `refused`, including an unexpected
        // one, so `press` reports a failed payment as a result and doesn't reject.
        return { kind: isV2PaymentMayBeProcessingError(error) ? 'unknown' : 'refused' };
      }
    },

    openRentTab: () => resolveOpenAttempts(getRentSubmission(), () => true),
    buyRentCredit: () => dispatch(purchaseRentCredit({ points: 1000 })),
    cancelPayment: (id: string) => dispatch(paymentHistoryApi.endpoints.cancelRentPayment.initiate({ id })),
  };
}

export type HeadlessApp = ReturnType<typeof startHeadlessApp>;
