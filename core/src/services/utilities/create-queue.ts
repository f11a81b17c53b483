/** Runs jobs one after another, in the order in which they were handed over. One that fails doesn't hold up the next. */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return function enqueue<Result>(job: () => Promise<Result>): Promise<Result> {
    const result = last.then(job);
    last = result.catch(() => {});
    return result;
  };
}
