export const PAYMENT_SHEET_CLOSE_GUARD_MS = 500;

/** Lets a payment sheet slide away before the next screen comes. */
export const deferNavigationUntilSheetClosed = (action: () => void) => setTimeout(action, PAYMENT_SHEET_CLOSE_GUARD_MS);
