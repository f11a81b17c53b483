import type { LenderAutopayConfig } from '@core/features/bill-pay/types';
import { isAbortError } from '@core/services/errors/error-checks';
import { getZelkError } from '@core/services/errors/readers';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { useChangeCheck } from '@core/services/submission/use-change-check';
import { HAS_CHANGED, UNCONFIRMED } from '../autopay/use-save-autopay';
import { useCreateLenderAutopayMutation, useLazyGetLenderAutopayQuery } from './requests';
import { autopayFailureText, isSavedAs, type OonRppsAutopayRequest } from './rules';

/** A lost response must not read as a failure while the loan is in fact being paid, so the autopay is then read back. */
export function useSaveLenderAutopay() {
  const [create] = useCreateLenderAutopayMutation();
  const [readBack] = useLazyGetLenderAutopayQuery();
  const hasAutopayChanged = useChangeCheck(isSavedAs);
  /** `shown`: the autopay that the member changes, as the form began with it. */
  return async (
    request: OonRppsAutopayRequest,
    shown: LenderAutopayConfig | undefined,
  ): Promise<{ config?: LenderAutopayConfig; failure: string }> => {
    const current = await readBack(request.contextId);
    if (current.error) return { failure: autopayFailureText(current.error) };
    if (hasAutopayChanged({ stored: current.data?.config, shown, terms: request })) {
      return { failure: HAS_CHANGED };
    }
    const { data, error } = await create(request);
    const { status, code } = getZelkError(error);
    const failure = autopayFailureText(error);
    if (data || isAbortError(error) || isPlainRefusal(status, code)) return { config: data, failure };
    const stored = await readBack(request.contextId);
    const config = stored.data?.config;
    if (config && isSavedAs(config, request)) return { config, failure };
    // An autopay that differs may be the former one, or this one with a part of its record missing.
    return { failure: config || stored.isError ? UNCONFIRMED : failure };
  };
}
