/** The query library comes with the first query, not with the first screen. */
export const loadQueryLibrary = () => import('urql');
