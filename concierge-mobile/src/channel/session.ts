import '../listeners';
import { onAppStateChange } from '@platform/app-state';
import { onConnectivityChange } from '@platform/connectivity';
import type { Dispatch } from '@reduxjs/toolkit';
import type { ConciergeDispatch } from '../service/api';
import { recoverFromCentrifugoRecoveryFailure } from '../service/conversation-sync';
import { watchSession } from '../service/memory';
import { connectionStateChanged } from '../state';
import { captureException } from '../tracing';
import type { ConciergeAuth } from '../types';
import { CentrifugoWebSocket } from './centrifugo-web-socket';
import { parseJwtSub, withTokenRefreshFallback } from './protocol';
import { receivePublication } from './publications';

/** The protocol client retries a lost transport without end. A gap longer than this is worth telling the member. */
const OUTAGE_NOTICE_MS = 5000;

const CONNECTION_LOST = { type: 'connection_lost', message: 'Connection lost' } as const;
const AUTH_EXPIRED = { type: 'auth_expired', message: 'Your session has expired' } as const;

export const createUnrecoverableErrorHandler = (dispatch: Dispatch) => (error: Error, details: { reason: string }) => {
  const { reason } = details;
  const failure = reason === 'auth_expired' ? AUTH_EXPIRED : CONNECTION_LOST;
  dispatch(connectionStateChanged({ isConnected: false, error: failure }));
  captureException(error, {
    tags: { 'concierge.component': 'provider', 'concierge.action': 'unrecoverable_error', 'concierge.reason': reason },
  });
};

/** Connects the member's channel to the store. */
export function openChannel(dispatch: ConciergeDispatch, auth: ConciergeAuth) {
  const isSameSession = watchSession();
  const received = new Set<string>();
  let token = auth.accessToken;
  let isClosed = false;
  let outageTimer: ReturnType<typeof setTimeout> | undefined;

  // The screen learns of a logout a moment after the store does.
  const report = ((action: never) => !isClosed && isSameSession() && dispatch(action)) as ConciergeDispatch;
  const onUnrecoverableError = createUnrecoverableErrorHandler(report);
  const catchUp = () => report(recoverFromCentrifugoRecoveryFailure());

  const socket = new CentrifugoWebSocket({
    auth,
    getToken: withTokenRefreshFallback(auth.getAccessToken ?? (async () => token), updateToken, () => token),
    onPublication: (data) => report(receivePublication(data, received)),
    // A message sent before the first subscription may have been answered already.
    onOpen: ({ wasRecovering }) => wasRecovering || catchUp(),
    onRecoveryFailed: catchUp,
    onSubscriptionStateChange(state) {
      const isConnected = state === 'subscribed';
      if (isConnected || !outageTimer) report(connectionStateChanged({ isConnected }));
      if (isConnected) {
        clearTimeout(outageTimer);
        outageTimer = undefined;
        return;
      }
      const notice = connectionStateChanged({ isConnected, error: CONNECTION_LOST });
      outageTimer ??= setTimeout(() => report(notice), OUTAGE_NOTICE_MS);
    },
    onError: (error) => onUnrecoverableError(error, { reason: 'client_error' }),
    onUnrecoverableError(error, details) {
      clearTimeout(outageTimer);
      onUnrecoverableError(error, details);
    },
  });

  function updateToken(next: string) {
    token = next;
    socket.updateToken(next);
  }

  // `connect` does nothing to a live channel, and gives one that has given up another try.
  const stopAppState = onAppStateChange((state) => state === 'active' && socket.connect());
  const stopConnectivity = onConnectivityChange((isOnline) => isOnline && socket.connect());
  socket.connect();

  return {
    updateToken,
    reconnect: () => socket.connect(),
    isCurrent: () => !isClosed && isSameSession(),
    close() {
      stopAppState();
      stopConnectivity();
      socket.disconnect();
      clearTimeout(outageTimer);
      report(connectionStateChanged({ isConnected: false }));
      isClosed = true;
    },
  };
}

let shared: { channel: ReturnType<typeof openChannel>; memberKey: string; users: number } | undefined;

export const memberKeyOf = (auth: ConciergeAuth) =>
  `${auth.merchantGroupCatalogId ?? ''}#${auth.zelkMemberId ?? parseJwtSub(auth.accessToken)}`;

/** Every provider on screen shares one channel, which closes when the last of them lets go. */
export function retainChannel(dispatch: ConciergeDispatch, auth: ConciergeAuth): () => void {
  const memberKey = memberKeyOf(auth);
  if (shared?.memberKey === memberKey && shared.channel.isCurrent()) {
    shared.channel.reconnect();
  } else {
    shared?.channel.close();
    shared = { channel: openChannel(dispatch, auth), memberKey, users: 0 };
  }
  const held = shared;
  held.users += 1;
  return () => {
    held.users -= 1;
    if (held.users > 0 || held !== shared) return;
    held.channel.close();
    shared = undefined;
  };
}

export const updateChannelToken = (token: string) => shared?.channel.updateToken(token);
