import type { createSelector as libraryCreateSelector } from '@reduxjs/toolkit';

type Part = (...values: unknown[]) => unknown;
interface Options {
  memoizeOptions?: { resultEqualityCheck?: (one: unknown, other: unknown) => boolean };
}

function makeSelector(...given: (Part | Part[] | Options)[]) {
  const parts = given.flat();
  const options = typeof parts.at(-1) === 'object' ? (parts.pop() as Options) : undefined;
  const combine = parts.pop() as Part;
  const inputsOf = parts as Part[];
  let last: { inputs: unknown[]; result: unknown } | undefined;
  return (...values: unknown[]) => {
    const inputs = inputsOf.map((inputOf) => inputOf(...values));
    if (last?.inputs.every((input, index) => input === inputs[index])) return last.result;
    const result = combine(...inputs);
    const isSame = last !== undefined && options?.memoizeOptions?.resultEqualityCheck?.(result, last.result);
    last = { inputs, result: isSame ? last?.result : result };
    return last.result;
  };
}

/**
 * For the query services alone. Each component with a query makes two selectors of its own, which are only ever asked
 * for the latest state. The library's remember a result for every state, and take ten times the memory.
 */
export const createSelector = makeSelector as unknown as typeof libraryCreateSelector;
