import { useState } from 'react';

/** Hands out a promise that an event handler settles later. A newer promise takes the place of a pending one. */
export function createResolvers<Value>() {
  let settle: { resolve?: (value: Value) => void; reject?: (reason: unknown) => void } = {};
  return {
    createPromise: () =>
      new Promise<Value>((resolve, reject) => {
        settle = { resolve, reject };
      }),
    resolve(value: Value) {
      settle.resolve?.(value);
      settle = {};
    },
    reject(reason: unknown) {
      settle.reject?.(reason);
      settle = {};
    },
  };
}

/** The same record for as long as the component lives. */
export function usePromiseWithResolvers<Value>() {
  const [resolvers] = useState(() => createResolvers<Value>());
  return resolvers;
}
