/**
 * Runs work once what was just changed is on the screen. A browser calls back right before it draws a frame; the
 * change is seen only when the next one comes.
 */
export const afterNextPaint = (work: () => void) => void requestAnimationFrame(() => requestAnimationFrame(work));
