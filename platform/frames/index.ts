/** Runs work once what was just changed is on the screen. */
export const afterNextPaint = (work: () => void) => void requestAnimationFrame(work);
