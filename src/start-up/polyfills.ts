/** What our code relies on and some phones' or browsers' engines lack. */
export function applyPolyfills() {
  globalThis.requestIdleCallback ??= (callback) => {
    const start = performance.now();
    const deadline = { didTimeout: false, timeRemaining: () => Math.max(0, 50 - (performance.now() - start)) };
    return setTimeout(() => callback(deadline), 1) as unknown as number;
  };
  globalThis.cancelIdleCallback ??= (handle) => clearTimeout(handle);
  if (!('toSorted' in Array.prototype)) {
    // Defined so that loops over an array's keys don't meet it.
    Object.defineProperty(Array.prototype, 'toSorted', {
      configurable: true,
      writable: true,
      value<Item>(this: Item[], compare?: (one: Item, other: Item) => number) {
        return [...this].sort(compare);
      },
    });
  }
}
