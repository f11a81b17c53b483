import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { ThunkAction, UnknownAction } from '@reduxjs/toolkit';
import { resolveAuthPromise, type StepUpResult } from './auth-promise';

/** The member proved it by a way that ends outside the step-up screen: the request that waits goes on. */
export const handleStepUpCompletion =
  (tokens: StepUpResult): ThunkAction<void, unknown, ThunkExtra, UnknownAction> =>
  () =>
    resolveAuthPromise(tokens);
