export const TOO_LATE = Symbol('too late');

/** The answer, or `TOO_LATE` when it takes longer than a member would wait. */
export async function withinTime<Answer>(answer: Promise<Answer>, ms: number): Promise<Answer | typeof TOO_LATE> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<typeof TOO_LATE>((resolve) => {
    timer = setTimeout(() => resolve(TOO_LATE), ms);
  });
  return Promise.race([answer, tooLate]).finally(() => clearTimeout(timer));
}
