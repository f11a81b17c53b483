import type { Answer, Refusal } from './types.ts';

const answers = new WeakSet<object>();

/** An answer with a status, headers or cookies of its own; a handler that needs none returns the plain value. */
export function answer(parts: Answer): Answer {
  answers.add(parts);
  return parts;
}

export const isAnswer = (value: unknown): value is Answer =>
  typeof value === 'object' && value !== null && answers.has(value);

export class RefusalError extends Error {
  constructor(readonly refusal: Refusal) {
    super(refusal.message ?? refusal.code);
  }
}

/** Whether `work` was carried out. False if it was refused, as by a declined card; any other error is thrown. */
export function isAccepted(work: () => void): boolean {
  try {
    work();
    return true;
  } catch (error) {
    if (error instanceof RefusalError) return false;
    throw error;
  }
}

/** Ends a request with the program's error body. `throw refuse({ status: 409, code: 'ALLOCATION_CHANGED' })` */
export const refuse = (refusal: Refusal) => new RefusalError(refusal);

/** Ends a request with an error whose message the app shows to the member as it is. */
export const decline = (code: string, message: string, status = 422) =>
  refuse({ status, code, message, humanReadableMessage: true });
