const isReduced = globalThis.matchMedia?.('(prefers-reduced-motion: reduce)').matches ?? false;

/** The browser's own setting, as it was when the page was opened. */
export const useReducedMotion = () => isReduced;
