import { logoutUser } from '@core/features/auth/actions';
import type { Middleware } from '@reduxjs/toolkit';

interface AsyncAction {
  type: string;
  meta?: { requestId?: string; requestStatus?: 'pending' | 'fulfilled' | 'rejected' };
}

/** Requests whose answers say nothing of the member. */
const ofTheDevice = /^(appConfig|permissions)\//;

/**
 * An answer that was asked for one member must not reach the next: what was still under way at logout is
 * dropped when it arrives.
 */
export const dropLateAnswers: Middleware = () => {
  const underWay = new Set<string>();
  const late = new Set<string>();

  return (next) => (action) => {
    const { type, meta } = action as AsyncAction;
    const { requestId, requestStatus } = meta ?? {};
    if (requestId && requestStatus === 'pending' && !ofTheDevice.test(type)) underWay.add(requestId);
    if (requestId && requestStatus && requestStatus !== 'pending') {
      underWay.delete(requestId);
      if (late.delete(requestId)) return action;
    }
    const result = next(action);
    if (logoutUser.fulfilled.match(action)) {
      for (const id of underWay) late.add(id);
      underWay.clear();
    }
    return result;
  };
};
