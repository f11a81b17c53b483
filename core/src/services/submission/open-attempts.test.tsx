/*
 * Checks which open attempts a member gets back from storage after sign-outs and sign-ins, and
 * which of them screens still tell of. Both tests share one Redux store: `signIn` puts a token
 * with a member id into it, and attempts are then saved and read for that member. `signOut` also
 * fires the event on which the stored summaries are stripped.
 */
import { logoutUser } from '@core/features/auth/actions';
import { removeMemberKeys } from '@core/features/auth/member-keys';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { emit } from '../events/event-bus';
import { HOUR_MS } from '../time/durations';
import { closeAttempt, getOpenAttempts, saveAttempt, useOpenAttemptNames } from './open-attempts';

const store = createAppStore({ handleError: () => {} } as unknown as ThunkExtra);
setStore(store);

function signIn(zelkMemberId: string) {
  // Shaped like a JSON Web Token: the Base64 segment in the middle is the payload, and the outer
  // two are filler.
  const idToken = `h.${btoa(JSON.stringify({ zelkMemberId }))}.s`;
  store.dispatch(setAuthTokens({ idToken, accessToken: 'a' }));
}

function signOut() {
  removeMemberKeys();
  // On this event `summary` is dropped from what is stored, while the attempts themselves stay.
  emit('onSessionEnded', undefined);
  store.dispatch(logoutUser.fulfilled(undefined, '', undefined));
}

test('an open attempt outlives a sign-out for its member alone, and what was bought isn’t kept', () => {
  signIn('ada');
  const now = Date.now();
  // The service knows a repeated request by its key and an identical body.
  const pinned = { seonFingerprint: 'f' };
  const attempt = { name: 'gift-card', idempotencyKey: 'k', contentHash: 'h', pinned, openedAt: now, lastSentAt: now };
  saveAttempt({ ...attempt, summary: '$35 gift card' });

  signOut();
  expect(getOpenAttempts('gift-card')).toEqual([]);
  signIn('ben');
  expect(getOpenAttempts('gift-card')).toEqual([]);
  // Reads the raw string, since Ben's filtered list would be empty even if the summary were still
  // stored.
  expect(zelkStorage.getString('submission.openAttempts')).not.toContain('$35');

  signOut();
  signIn('ada');
  expect(getOpenAttempts('gift-card')).toMatchObject([attempt]);

  // A response that arrives after the sign-out proves the outcome all the same.
  signOut();
  // Nobody is signed in at this point, which works because the attempt is matched by its key
  // alone.
  closeAttempt('k');
  signIn('ada');
  expect(getOpenAttempts('gift-card')).toEqual([]);
});

test('screens tell of an attempt for a day after its last try, not after its first, until its success is found', () => {
  signIn('cora');
  const hoursAgo = (hours: number) => Date.now() - hours * HOUR_MS;
  const attempt = { contentHash: 'h', openedAt: hoursAgo(30) };
  saveAttempt({ ...attempt, name: 'rent', idempotencyKey: 'r', lastSentAt: hoursAgo(1) });
  // Opened when the rent was, but also last sent 30 hours ago, so its 24 hours are over.
  saveAttempt({ ...attempt, name: 'mortgage', idempotencyKey: 'm', lastSentAt: hoursAgo(30) });
  saveAttempt({ ...attempt, name: 'cabin', idempotencyKey: 'c', lastSentAt: hoursAgo(1), wasAnnounced: true });
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  expect(renderHook(useOpenAttemptNames, { wrapper }).result.current).toEqual(['rent']);
});
