/** Rejects when the work has not ended in time; what it still gives later is dropped. */
export function withTimeout<T>(work: Promise<T>, ms: number): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('Request timed out')), ms);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
