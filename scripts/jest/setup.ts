/** What browsers have and jsdom lacks. */
if (typeof window !== 'undefined') {
  window.matchMedia ??= (query: string) =>
    ({
      matches: false,
      media: query,
      addEventListener() {},
      removeEventListener() {},
      addListener() {},
      removeListener() {},
    }) as unknown as MediaQueryList;
  globalThis.ResizeObserver ??= class {
    observe() {}
    unobserve() {}
    disconnect() {}
  } as unknown as typeof ResizeObserver;
  globalThis.IntersectionObserver ??= class {
    observe() {}
    disconnect() {}
  } as unknown as typeof IntersectionObserver;
}

/** What the newest versions of Node have and the oldest that the project supports lacks. */
Promise.withResolvers ??= <Value>() => {
  const settlers = {} as PromiseWithResolvers<Value>;
  const promise = new Promise<Value>((resolve, reject) => Object.assign(settlers, { resolve, reject }));
  return Object.assign(settlers, { promise });
};
