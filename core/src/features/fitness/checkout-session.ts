import type { RootState } from '@core/features/store/slices';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import { useState } from 'react';
import { useStore } from 'react-redux';
import { DEFAULT_CLIENT_ERROR, DEFAULT_SERVER_ERROR, type FitnessError, getFitnessError } from './errors';
import { useCreateCheckoutSessionMutation } from './requests';
import { selectFitnessCartEntry } from './state';
import type { FitnessCartEntry, FitnessCheckoutSessionRequest } from './types';

export function getCreateSessionPayload(zelkClassId: string, cart?: FitnessCartEntry): FitnessCheckoutSessionRequest {
  const addOns = cart?.addOns?.map(({ id, quantity }) => ({ id, quantity }));
  return {
    zelkClassId,
    ...(cart?.spot && { seatId: cart.spot.id }),
    isVellora: cart?.spot?.velloraSpot ?? false,
    ...(addOns?.length && { addOns }),
  };
}

/** A failure without a status counts as the service's. */
export const resolveFitnessError = (code?: string, status = 500): FitnessError =>
  getFitnessError(code) ?? (status >= 500 ? DEFAULT_SERVER_ERROR : DEFAULT_CLIENT_ERROR);

/** The service's own reason, where the table has only a general text. */
export function withReason(error: FitnessError, failure: unknown): FitnessError {
  const reason = getErrorMessage(failure);
  return error === DEFAULT_CLIENT_ERROR && reason ? { ...error, body: `${reason} You haven’t been charged.` } : error;
}

/** Starts a server-driven checkout with what the member has chosen for a class. */
export function useCreateCheckoutSession() {
  const store = useStore<RootState>();
  const [createCheckoutSession, { isLoading }] = useCreateCheckoutSessionMutation();
  const [error, setError] = useState<FitnessError>();

  async function createSession(zelkClassId: string) {
    setError(undefined);
    try {
      // Read when pressed: the cart may have changed since the screen was drawn.
      const cart = selectFitnessCartEntry(zelkClassId)(store.getState());
      return await createCheckoutSession(getCreateSessionPayload(zelkClassId, cart)).unwrap();
    } catch (failure) {
      const { code, status } = format(failure);
      setError(withReason(resolveFitnessError(code, status), failure));
      return undefined;
    }
  }

  return { createSession, isLoading, error, clearError: () => setError(undefined) };
}
