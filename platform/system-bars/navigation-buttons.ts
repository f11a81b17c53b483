/** Only Android has them. */
export const setNavigationButtons = (_style: 'light' | 'dark') => {};
