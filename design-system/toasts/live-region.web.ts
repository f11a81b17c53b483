/** In a browser a screen reader follows the place where toasts appear, and says what is added there. */
export const liveRegion = { 'aria-live': 'polite' } as const;

export function sayToast(_text: string) {}
