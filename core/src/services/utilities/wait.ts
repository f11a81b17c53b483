/** Resolves after a delay or, as the losing side of a race against other work, rejects after it. */
export const wait = (ms: number, shouldReject = false): Promise<void> =>
  new Promise((resolve, reject) => {
    setTimeout(() => (shouldReject ? reject(new Error('Request timed out')) : resolve()), ms);
  });
