/** Starts the app's scripts again from the entry, on the first screen: the page's address may be what made it fail. */
export const restartApp = () => globalThis.location.replace('/');
