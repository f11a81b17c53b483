/** Starts the app's scripts again from the entry. */
export const restartApp = () => globalThis.location.reload();
