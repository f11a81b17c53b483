/** Phones list the tab bar's buttons by themselves. */
export const SkipLink = () => null;
