import { type ReactNode, useEffect, useState } from 'react';

const tickers = new Map<number, { subscribers: Set<() => void>; timer: ReturnType<typeof setInterval> }>();

/** All subscribers of one interval share a timer. Returns the operation that unsubscribes. */
export function subscribe(intervalMs: number, callback: () => void): () => void {
  const ticker = tickers.get(intervalMs) ?? {
    subscribers: new Set<() => void>(),
    timer: setInterval(() => {
      for (const subscriber of ticker.subscribers) subscriber();
    }, intervalMs),
  };
  tickers.set(intervalMs, ticker);
  ticker.subscribers.add(callback);
  return () => {
    ticker.subscribers.delete(callback);
    if (ticker.subscribers.size > 0 || tickers.get(intervalMs) !== ticker) return;
    clearInterval(ticker.timer);
    tickers.delete(intervalMs);
  };
}

export function RefreshOnInterval({ intervalMs, render }: { intervalMs: number; render: (now: Date) => ReactNode }) {
  const [now, setNow] = useState(() => new Date());
  useEffect(() => subscribe(intervalMs, () => setNow(new Date())), [intervalMs]);
  return render(now);
}
