/** One list for all that have nothing yet, so that nothing is drawn again because of it. */
export const EMPTY_LIST: never[] = [];
