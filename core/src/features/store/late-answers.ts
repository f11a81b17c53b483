import { logoutUser } from '@core/features/auth/actions';
import type { Middleware } from '@reduxjs/toolkit';
import { ownerOf } from './registry';

interface AsyncAction {
  type: string;
  meta?: { requestId?: string; requestStatus?: 'pending' | 'fulfilled' | 'rejected' };
}

/** Device slices whose requests are nevertheless made for the member. */
const WITH_MEMBER_REQUESTS = new Set(['auth', 'location']);

/** A request belongs to the slice that its type starts with, as in `appConfig/fetch`; by default, to the member. */
function isDeviceRequest(type: string) {
  const [sliceName = ''] = type.split('/', 1);
  return ownerOf(sliceName) === 'device' && !WITH_MEMBER_REQUESTS.has(sliceName);
}

/** Drops the responses to requests that were in flight at logout, so they can't reach the next member. */
export const dropLateAnswers: Middleware = () => {
  const inFlight = new Set<string>();
  const late = new Set<string>();

  return (next) => (action) => {
    const { type, meta } = action as AsyncAction;
    const { requestId, requestStatus } = meta ?? {};
    if (requestId && requestStatus === 'pending' && !isDeviceRequest(type)) inFlight.add(requestId);
    if (requestId && requestStatus && requestStatus !== 'pending') {
      inFlight.delete(requestId);
      if (late.delete(requestId)) return action;
    }
    const result = next(action);
    if (logoutUser.fulfilled.match(action)) {
      for (const id of inFlight) late.add(id);
      inFlight.clear();
    }
    return result;
  };
};
