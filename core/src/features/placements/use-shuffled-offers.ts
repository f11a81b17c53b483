import { MINUTE_MS } from '@core/services/time/durations';
import { onAppStateChange } from '@platform/app-state';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { AppStateStatus } from 'react-native';

const LAST_SHUFFLE_KEY = '@plx_card_suggestion_shuffle_timestamp';
const VISIT_COUNT_KEY = '@plx_hard_refresh_count';
const RESHUFFLE_INTERVAL_MS = 15 * MINUTE_MS;

/** Fisher-Yates, driven by a linear congruential generator: the same seed gives the same order. */
export function seededShuffle<Item>(items: readonly Item[], seed: number): Item[] {
  const shuffled = [...items];
  let state = seed;
  for (let i = shuffled.length - 1; i > 0; i--) {
    // A plain product would pass 2^53 and lose the low bits, which are the ones kept.
    state = (Math.imul(state, 1103515245) + 12345) & 0x7fffffff;
    const j = state % (i + 1);
    [shuffled[i], shuffled[j]] = [shuffled[j] as Item, shuffled[i] as Item];
  }
  return shuffled;
}

const readNumber = (key: string) => Number.parseInt(zelkStorage.getString(key) ?? '', 10) || 0;

/** The seed to shuffle with, or null to keep the order. Every second visit shuffles, and any after 15 minutes. */
function decideSeed(isNewVisit: boolean): number | null {
  const now = Date.now();
  const isDue = now - readNumber(LAST_SHUFFLE_KEY) >= RESHUFFLE_INTERVAL_MS;
  const visits = readNumber(VISIT_COUNT_KEY) + (isNewVisit ? 1 : 0);
  if (isNewVisit) zelkStorage.setString(VISIT_COUNT_KEY, String(visits));
  if (!isDue && visits % 2 !== 1) return null;
  zelkStorage.setString(LAST_SHUFFLE_KEY, String(now));
  return now;
}

/** Gives suggestions a fresh order when the screen opens or the app returns, and the same order on every render. */
export function useShuffledOffers<Offer>(offers: Offer[], enabled = true): Offer[] {
  const [seed, setSeed] = useState<number | null>(null);
  const hasCounted = useRef(false);
  const lastAppState = useRef<AppStateStatus>(undefined);

  // Before the first paint, so that the cards don't visibly swap places.
  useLayoutEffect(() => {
    if (!enabled) return;
    function decide(isReturn: boolean) {
      const isNewVisit = isReturn || !hasCounted.current;
      try {
        setSeed(decideSeed(isNewVisit));
        hasCounted.current = true;
      } catch (error) {
        if (__DEV__) console.warn('[useShuffledOffers] Storage error:', error);
      }
    }
    const stopListening = onAppStateChange((state) => {
      const wasInBackground = lastAppState.current === 'background';
      lastAppState.current = state;
      if (state === 'active') decide(wasInBackground);
    });
    decide(false);
    return stopListening;
  }, [enabled]);

  return useMemo(
    () => (enabled && seed !== null && offers.length > 1 ? seededShuffle(offers, seed) : offers),
    [offers, enabled, seed],
  );
}
