import * as StoreReview from 'expo-store-review';

/** Asks the system to ask for a review; it decides whether the member sees anything. */
export const requestStoreReview = (): Promise<void> => StoreReview.requestReview();
