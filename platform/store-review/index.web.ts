/** A web page has no store. */
export const requestStoreReview = (): Promise<void> => Promise.reject(new Error('There is no store to review in'));
